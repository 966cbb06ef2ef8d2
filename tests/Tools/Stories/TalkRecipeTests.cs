using ContentBuilder.Stories;
using CutSceneMaker;
using Engine;

namespace ContentBuilder.Tests;

public class TalkRecipeTests
{
    private static readonly Sources Sources = new(Sources.FindRoot());

    [Test]
    public void A_wait_belongs_to_the_next_line_and_a_gesture_goes_by_its_place_in_the_motion_list_and_ends_with_its_line()
    {
        var lines = Compile("stand すず 3|wait 2.4|say すず 110 nod \"あ\"|say すず 110 stand \"い\"").Children[0].Children[0].Children;

        Assert.That(
            lines.Select(line => (line.Field("m_fWait"), VisualEditorData.MotionID_Full[int.Parse(line.Field("m_nMotionID"))])),
            Is.EqualTo(new[] { ("2.4", "motion_pos_00140"), ("0", "motion_pos_00010"), ("0", "motion_pos_00010") }));
    }

    [TestCase("stand だれ 3", 2, "has no first だれ")]
    [TestCase("stand すず 7", 2, "no place 7")]
    [TestCase("stand すず 3|stand がく 3", 3, "one place for each")]
    [TestCase("stand すず 3|say がく 110 nod \"あ\"", 3, "does not stand here")]
    [TestCase("stand すず 3|say すず 110 dance \"あ\"", 3, "no movement dance")]
    public void A_mistake_is_refused_with_its_line(string lines, int line, string complaint) =>
        Assert.That(() => Compile(lines), Throws.TypeOf<InvalidDataException>().With.Message.StartsWith($"a.talk:{line}:").And.Message.Contains(complaint));

    private static TreeLine Compile(string lines) =>
        TalkRecipe.Talk(TreeText.Parse($"talk a|{lines}".Replace("|", "\n  "), "a.talk")[0], new Repertoire(Sources), new Voices(Sources));
}
