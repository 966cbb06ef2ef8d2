/*
 * Checks what a figure's mesh shows while it talks, blinks and changes its expression. The tests
 * act on the figure or its face animator and let game time pass. Most then read the mesh through
 * Watch, which samples one blend shape once per frame, so counts of samples stand for time.
 */
namespace Game.Tests;

public sealed class FaceTests : CharacterTest
{
    [TestCase(1, 0, "lip_o", 10, 70, 10)]
    [TestCase(4, 0, "lip_o", 10, 50, 8.33f)]
    [TestCase(6, 0, "lip_o", 10, 40, 6.67f)]
    [TestCase(1, 110, "mouth_open", 5, 55, 20)]     // this face has its mouth open already
    public void Talking_swings_the_mouth_the_whole_way_and_then_lets_it_rest(int id, int face, string shape, int low, int high, float step)
    {
        var figure = Build(id);
        figure.SetFacial(face);
        figure.SetTalk("ちょうど十文字です。");
        Game.Pause(0.8f);
        // The ten-character line has to last through these 1.8 seconds: at face 0, a talk that
        // ended early would pull the minimum down to 0.
        var weights = Watch(figure, shape, seconds: 1);
        Assert.That(new[] { weights.Min(), weights.Max() }, Is.EqualTo(new[] { low, high }).Within(0.01));
        Assert.That(weights.Zip(weights.Skip(1), (a, b) => Math.Abs(a - b)).Max(), Is.EqualTo(step).Within(0.01));

        Game.Pause(0.5f);
        Assert.That(Watch(figure, shape, seconds: 0.3f), Has.All.EqualTo(face == 0 ? 0 : high));
    }

    [Test]
    public void The_lips_follow_a_voice_through_short_pauses_and_wait_out_long_ones()
    {
        var face = Build(1).faceAnimator!;
        face.SetTalk([0.3f, 1.2f, 0.2f, 0.8f, 0.6f, 0.5f]);
        // Each count starts where the one before ended. They fit 30 frames a second: the lips move
        // for 1.2 + 0.2 + 0.8 = 2.2 seconds (66 frames), bridging the 0.2 pause, then rest for 0.6
        // (18) and move for 0.5 (15).
        int[] frames = [Until(true), Until(false), Until(true), Until(false)];

        Assert.That(frames, Is.EqualTo(new[] { 1, 66, 18, 15 }).Within(1));

        int Until(bool talking) => Game.WaitUntil(() => face.isTalking == talking);
    }

    [Test]
    public void A_face_blinks_every_five_seconds_unless_it_is_frozen()
    {
        var figure = Build(1);
        Game.Pause(1);
        var lids = Watch(figure, "eye_close_all", seconds: 10);
        Assert.That(lids.Count(weight => weight == 100), Is.EqualTo(2));
        // Ten raised frames over two blinks make five a blink, one of them fully shut.
        Assert.That(lids.Count(weight => weight > 0.01), Is.EqualTo(10));

        // Six seconds outlast the blink interval, so a face that was not frozen would be caught.
        figure.PauseTalk();
        Assert.That(Watch(figure, "eye_close_all", seconds: 6), Has.All.Zero);
    }

    [Test]
    public void Only_the_last_face_is_shown_and_a_missing_one_changes_nothing()
    {
        var figure = Build(104);
        figure.SetFacial(130);
        figure.SetFacial(120);
        Assert.That(Watch(figure, "eyebrow_down", seconds: 1), Has.All.Zero);

        // This face has no data, so the expression of 120 has to stay at full weight.
        figure.SetFacial(3);
        Assert.That(Watch(figure, "eyebrow_angry", seconds: 1), Has.All.EqualTo(100));
        Assert.That(Game.Logged, Has.Some.Contains("facialdata_104_0003"));
    }

    /// <summary>The weight of a blend shape, frame by frame.</summary>
    private List<float> Watch(VeskCharacterController figure, string shape, float seconds)
    {
        var face = figure.GetFaceMeshRenderer()!;
        var index = Array.FindIndex(face.Mesh!.BlendShapes, each => each.Name == shape);
        List<float> weights = [];
        while (weights.Count < seconds * Host.StepsPerSecond)
        {
            Game.Step();
            weights.Add(face.ShapeWeights[index]);
        }

        return weights;
    }
}
