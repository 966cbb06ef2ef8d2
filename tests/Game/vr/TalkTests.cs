/*
 * Runs the talk room in single view and checks which talk is played, who stands where and what
 * happens when content is missing. SetUp starts a game before each test, with a talk chosen by the
 * director. The tests then steer the director through its state: BeginNextTalk waits for a talk to
 * play, forces END and waits for START. From there they follow the balloon by waiting until Line
 * shows or leaves a given text, and count the steps that took.
 */
using VeskNetwork.Manager;
using static VRTalkManager.E_EVENT_STATE;

namespace Game.Tests;

public class TalkTests : VrTest
{
    private VRTalkManager Director => Game.Host.World.FindComponent<VRTalkManager>()!;

    private VRClusterDataTalk.Contents[] Lines => Director.m_objCluster!.GetComponentBelow<VRClusterDataTalk>()!.contents;

    [SetUp]
    public void EnterRoom() => Start(nameof(S851_VRTalkRoom), VrModeManager.VR_TYPE.SINGLE);

    [Test]
    public void Every_talk_is_played_with_its_cast_in_place_and_each_line_long_enough_in_view()
    {
        var talks = Director.TalkList!.vr_talks;
        // ToList makes a copy, since the body clears the very list that is walked; a foreach over
        // the list itself would throw after the first talk.
        foreach (var talk in talks.ToList())
        {
            // With a single talk left in the list the next choice is certain, so each talk gets
            // its turn.
            talks.Clear();
            talks.Add(talk);
            BeginNextTalk();
            foreach (var line in Lines.Where(line => line.text != ""))
            {
                Game.WaitUntil(() => Line == line.text);
                var speaker = Figures.Single(figure => figure.characterID == line.m_nSpeakCharacter).GameObject;
                var place = Director.GetTransform(Director.GetCharaPositionID(line.m_nSpeakCharacter))!;
                // The errors in place and in direction share one tolerance: 0.005 in each passes
                // with 0.01, 0.015 in each fails with 0.03.
                Assert.That(Vector3.Distance(speaker.Position, place.Position) + Vector3.Distance(speaker.Forward, place.Forward), Is.LessThan(0.02f));
                Assert.That(speaker.GetComponent<AudioSource>()!.IsPlaying);

                var plate = Game.Host.World.FindComponent<VrBalloon>()!.plate;
                // Two opposite corners stand for the whole plate. Their distance on screen must
                // match the plate's size to a tenth of a pixel, so the text is drawn at its own
                // scale, neither shrunk nor enlarged.
                Vector2[] corners = [plate.Rect.Min, plate.Rect.Max];
                var pixels = Array.ConvertAll(corners, corner => Vr.GetCamera().WorldToScreen(plate.ToWorld(new Vector3(corner, 0))));
                Assert.That(pixels.All(Vr.GetCamera().Covers) && Vector2.Distance(pixels[1] - pixels[0], plate.Size) < 0.1f, line.text);
                // WaitUntil returns the steps it waited, and StepSeconds turns them into seconds:
                // a line of 20 characters must stay for more than 2.8 seconds.
                Assert.That(Game.WaitUntil(() => Line != line.text) * Host.StepSeconds, Is.GreaterThan(0.14f * line.text.Length), line.text);
            }

            // Figures searches the world anew at each read, so this list keeps hold of the cast of
            // this talk. When its first figure becomes inactive none may still be fading.
            var cast = Figures;
            Game.WaitUntil(() => cast.Exists(figure => !figure.IsActive));
            Assert.That(cast.Exists(figure => figure.IsFade()), Is.False);
        }

        Assert.That(Game.Errors, Is.Empty);
    }

    [Test]
    public void No_talk_is_chosen_twice_running_also_after_the_cache_has_lost_the_list()
    {
        ApiCaller.Instance.cache.responseHomeVrTalk = null;
        // In 100 choices all four talks must turn up. Zip pairs each choice with the one after it,
        // so A B B gives (A,B) and (B,B), and the second pair would fail the test.
        var chosen = Enumerable.Range(0, 100).Select(_ => Director.GetNextTalkAssetBundle()).ToList();

        Assert.That(chosen.Distinct().Count(), Is.EqualTo(4));
        Assert.That(chosen.Zip(chosen.Skip(1)).Where(pair => pair.First == pair.Second), Is.Empty);
    }

    [Test]
    public void Whoever_cannot_be_built_or_placed_is_left_out_and_the_others_talk_even_without_voices()
    {
        var speaker = Lines[0].m_nSpeakCharacter;
        foreach (var line in Lines) line.m_cAudioClip = null;
        (int Id, int Place)[] cast = [(speaker, 3), (speaker, 4), (77, 2), (101, 42), (102, 5)];
        // Only the first of these entries may lead to a figure. The speaker comes a second time at
        // place 4, 101 is given place 42, and 102 meets the refused requests below.
        Director.m_objCluster!.GetComponentBelow<VRClusterDataCharacter>()!.data =
            [.. cast.Select(member => new VRClusterDataCharacter.Data { m_nCharacterID = member.Id, m_nPositionID = member.Place })];
        // Must be set before SetCharacter, which asks for the figures; later it could miss their
        // requests.
        Wire.Intercept = request => (request.Url.AbsolutePath.Contains("_0102") ? Wire.Refuse : (Action<HttpRequest>)Wire.Deliver)(request);
        Director.SetCharacter();

        Game.WaitUntil(() => Line == Lines[0].text);
        Assert.That(Figures.Select(figure => figure.characterID), Is.EqualTo(new[] { speaker }));
        // There is no voice to set the length, yet the line has to stay for more than one second.
        Assert.That(Game.WaitUntil(() => Line != Lines[0].text), Is.GreaterThan(Host.StepsPerSecond));
    }

    [Test]
    public void A_taken_place_and_a_missing_archive_only_make_the_same_talk_go_on()
    {
        var talk = Director.m_objCluster;
        // The bystander occupies place 3. The nearest figure must end up about half a unit beside
        // it, which shows that it was moved aside and not left out.
        new GameObject("Bystander") { Position = Director.GetPosition(3) }.AddComponent(new NavigationAgent { Radius = 0.3f });
        // No entry leads to an archive that exists, so the next load fails whichever is chosen,
        // and the director has to keep the cluster it has.
        foreach (var listed in Director.TalkList!.vr_talks) listed.asset_id = "VRPrefab/Talk/gone";
        BeginNextTalk();

        Game.WaitUntil(() => Line == Lines[0].text);
        Assert.That(Director.m_objCluster, Is.SameAs(talk));
        Assert.That(Figures.Min(figure => Vector3.Distance(figure.GameObject.Position, Director.GetPosition(3))), Is.InRange(0.49f, 0.6f));
    }

    [Test]
    public void Without_any_talk_it_tries_again_every_five_seconds()
    {
        Director.TalkList!.vr_talks.Clear();
        Director.m_objCluster!.DestroyNow();
        Director.SetNextState(END);
        Game.WaitUntil(() => Director.m_eCurrentState == LOAD_NEXT);
        // Leaves the LOAD_NEXT just reached; otherwise the wait below could be met by the same
        // attempt instead of the next one.
        Game.Step();

        Assert.That(Game.WaitUntil(() => Director.m_eCurrentState == LOAD_NEXT), Is.EqualTo(5 * Host.StepsPerSecond).Within(2));
    }

    [Test]
    public void A_figure_that_is_finished_after_the_player_has_left_is_destroyed()
    {
        Director.m_objCluster!.GetComponentBelow<VRClusterDataCharacter>()!.data = [new() { m_nCharacterID = 102, m_nPositionID = 3 }];
        // The head's archive gets no answer for now, so the figure is still unfinished when the
        // player leaves.
        Wire.Disturb("chr3d_head_0102.bundle", Wire.Silence);
        Director.SetCharacter();
        var late = Figures.Single();
        Game.Click(-520, -270);
        Game.WaitForScene(nameof(S100_Home));
        Assert.That(late.IsDestroyed, Is.False);

        // The held request is answered only now, with the home scene already open; ^1 takes the
        // latest one sent for that archive.
        Wire.Deliver(Wire.SentTo("chr3d_head_0102.bundle")[^1]);
        Game.WaitUntil(() => late.IsDestroyed);
    }

    private void BeginNextTalk()
    {
        Game.WaitUntil(Director.isPlaying);
        Director.SetNextState(END);
        Game.WaitUntil(() => Director.m_eCurrentState == START);
    }
}
