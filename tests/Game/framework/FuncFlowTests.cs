using ZevLib;

namespace Game.Tests;

public class FuncFlowTests
{
    // What step a does the first time it runs: n = NextFunc, s = SetFunc, each with a step or 0 for none.
    [TestCase("", "aaa")]
    [TestCase("nb", "abb")]
    [TestCase("nb nc", "acc")]
    [TestCase("nb n0", "a")]
    [TestCase("sb", "abb")]
    [TestCase("n0 nb", "abb")]
    public void A_step_hands_over_from_the_next_frame_on(string moves, string ran)
    {
        var (flow, log) = (new FuncFlow(), "");
        flow.NextFunc(Step('a'));
        for (var frame = 0; frame < 3; frame++) flow.Update();
        Assert.That((log, flow.Exist()), Is.EqualTo((ran, ran.Length == 3)));

        FuncFlow.Func? Step(char name) => name == '0' ? null : () =>
        {
            log += name;
            foreach (var move in log == "a" ? moves.Split(' ', StringSplitOptions.RemoveEmptyEntries) : [])
            {
                if (move[0] == 'n') flow.NextFunc(Step(move[1]));
                else flow.SetFunc(Step(move[1]));
            }
        };
    }
}
