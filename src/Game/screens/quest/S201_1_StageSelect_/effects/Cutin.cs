/*
 * Plays the search cut-in through a UIBattleCutinManager that it adds to the owner. InitAsync
 * finishes when the manager calls back, and SearchAnimation finishes once the cut-in has gone out
 * again, so a caller can chain the battle scene to it.
 */
using static UIBattleCutinManager;

namespace StageSelect;

/// <summary>The call that goes before every battle.</summary>
public sealed class Cutin(GameObject owner) : IDisposable
{
    private const float InSeconds = 0.1f;
    private const float HoldSeconds = 1;
    private const float OutSeconds = 0.1f;

    private readonly UIBattleCutinManager cutin = owner.AddComponent<UIBattleCutinManager>();

    public Pending<bool> InitAsync()
    {
        var ready = new Pending<bool>();
        cutin.Init(new CutinSetun { _m_type = TYPE.SEARCH }, (_, _) => ready.Finish(true));
        return ready;
    }

    public Pending<bool> SearchAnimation()
    {
        var shown = new Pending<bool>();
        cutin.SetType(TYPE.SEARCH);
        cutin.StartTask(Show());
        return shown;

        IEnumerator Show()
        {
            cutin.AnimIn();
            // Counted from the start of AnimIn, so 0.1 + 1 = 1.1 seconds pass before AnimOut, and
            // 1.2 before the result finishes.
            yield return Wait.Seconds(InSeconds + HoldSeconds);
            cutin.AnimOut();
            yield return Wait.Seconds(OutSeconds);
            shown.Finish(true);
        }
    }

    public void Dispose() => cutin.Destroy();
}
