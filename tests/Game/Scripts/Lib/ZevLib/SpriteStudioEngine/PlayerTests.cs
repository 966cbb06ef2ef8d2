using ZevLib.SpriteStudioEngine;
using static ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayer;

namespace Game.Tests;

public class PlayerTests
{
    // A group with a picture in it, and in that an animated object of its own.
    private const string Tree = """
        object Root
          + SpriteStudioEnginePlayerManager _m_objectTable=[@Group @Picture]
            - _m_animTable animName=defalt frameMax=10 canvasSize=300x200 sprites=[{} {table=[$ring_1 $ui_card]}]
              - attrs _hideList=[{}]
              - attrs _hideList=[{}] _cellList=[{value=0}] _sizeXList=[{value=40}]
            - _m_animTable animName=in frameMax=4 sprites=[{} {}]
              - attrs _hideList=[{}] _opacityList=[{ipType=linear} {frame=4 value=1}] _posXList=[{ipType=linear} {frame=4 value=80}]
              - attrs _hideList=[{}] _opacityList=[{value=0.5}]
            - _m_animTable animName=blink frameMax=4 sprites=[{} {}]
              - attrs _hideList=[{} {frame=1.5 value=true}]
              - attrs _hideList=[{}] _eventDataList=[{frame=0 func=SetPlayAnime param=on} {frame=3.5 func=SetPlayAnime param=on}]
          object Group size=100x100
            + SpriteStudioEnginePlayer
            object Picture size=10x10
              + Image
              + SpriteStudioEnginePlayer
              object Nested
                + SpriteStudioEnginePlayerManager
                  - _m_animTable animName=on frameMax=100
                  - _m_animTable animName=in frameMax=100
        """;

    private TestGame game = null!;
    private GameObject template = null!;
    private SpriteStudioEnginePlayerManager manager = null!;
    private SpriteStudioEnginePlayerManager nested = null!;
    private SpriteStudioEnginePlayer group = null!;
    private SpriteStudioEnginePlayer picture = null!;

    [SetUp]
    public void Place()
    {
        game = TestGame.Start();
        template = (GameObject)TreeLoader.Load(TreeText.Parse(Tree, "test.tree"), game.Host.BuiltIn);
        var managers = template.Copy().GetComponentsBelow<SpriteStudioEnginePlayerManager>();
        (manager, nested) = (managers[0], managers[1]);
        (group, picture) = (manager._m_objectTable[0]!, manager._m_objectTable[1]!);
    }

    [TearDown]
    public void End() => game.Dispose();

    [TestCase("in", 3, false, 0.5f, 0.25f)]
    [TestCase("in", 9, false, 1, 0.5f)]
    [TestCase("in", 9, true, 0, 0)]
    [TestCase("blink", 2, false, 1, 1)]
    [TestCase("blink", 3, false, 0, 0)]
    public void Opacity_and_hiding_go_down_the_tree(string animation, int frames, bool invisible, float above, float below)
    {
        manager.Invisible = invisible;
        manager.PlayAnimation(animation, loop: false);
        game.Step(frames);
        Assert.That((group.Opacity, picture.Opacity), Is.EqualTo((above, below)));
    }

    [Test]
    public void A_cleared_attribute_is_left_to_code()
    {
        manager.PlayAnimation("in", loop: false);
        game.Step(2);
        group.SetAttar(ATTR.POS, false);
        game.Step(5);
        Assert.That((group.GameObject.LocalPosition.X, group.Opacity), Is.EqualTo((20f, 1f)));
    }

    [Test]
    public void A_forced_picture_wins_over_a_forced_cell_and_that_over_the_keys()
    {
        manager.PlayAnimation("default", loop: true);
        Assert.That(After(() => { }), Is.EqualTo(("ring_1", new Vector2(40, 128))), "keyed width, own height");
        Assert.That(After(() => picture.SetImage(1)), Is.EqualTo(("ui_card", new Vector2(40, 64))));
        Assert.That(After(() => picture.SetImage(game.Host.BuiltIn.Load<Sprite>("ui_dot"))).Name, Is.EqualTo("ui_dot"));
        Assert.That(After(() => picture.SetImage(null)).Name, Is.EqualTo("ui_card"));
        Assert.That(After(() => picture.SetImage(99)).Name, Is.EqualTo("ui_card"), "a cell that the set lacks");
        Assert.That(After(() => picture.SetSize(new Vector2(2, 0))).Size, Is.EqualTo(new Vector2(2, 0)));

        (string Name, Vector2 Size) After(Action change)
        {
            change();
            game.Step();
            return (picture.GetComponent<Image>()!.Sprite!.Texture.Name, picture.GameObject.Size);
        }
    }

    [Test]
    public void The_end_callback_comes_once_a_frame_after_the_end_and_may_set_another()
    {
        List<long> calls = [];
        var start = Time.Frame;
        manager.PlayAnimation("in", loop: false, () =>
        {
            calls.Add(Time.Frame - start);
            manager.PlayAnimation("in", loop: false, () => calls.Add(Time.Frame - start));
        });
        game.Step(20);
        Assert.That(calls, Is.EqualTo(new[] { 5, 9 }));
    }

    [TestCase(3, "defalt", false)]
    [TestCase(4, "in", true)]       // too late
    public void A_follow_up_takes_the_place_of_the_callback(int queuedAfter, string playing, bool isCalled)
    {
        var called = false;
        manager.PlayAnimation("in", loop: false, () => called = true);
        game.Step(queuedAfter);
        manager.SetNextAnimation("default");
        game.Step(20);
        Assert.That((manager.PlayAnimName, called, manager.PlayLoop), Is.EqualTo((playing, isCalled, !isCalled)));
    }

    [Test]
    public void A_missing_animation_ends_at_once_while_the_running_one_keeps_its_callback()
    {
        List<string> ended = [];
        manager.PlayAnimation("in", loop: false, () => ended.Add("in"));
        Assert.That(manager.PlayAnimation("out", loop: false, () => ended.Add("out"), child: true), Is.False);
        game.Step();
        Assert.That((string.Join(' ', ended), manager.PlayEnd), Is.EqualTo(("out", true)));
        game.Step(9);
        Assert.That(string.Join(' ', ended), Is.EqualTo("out in"));
        Assert.That(game.Logged.Where(line => line.Contains("no animation")), Is.EqualTo(new[] { "Root(Clone) has no animation out" }));

        manager.PlayAnimation("out", next: "default");
        game.Step();
        Assert.That(manager.PlayAnimName, Is.EqualTo("defalt"));
    }

    [TestCase(true, true, "in")]
    [TestCase(false, true, "")]
    [TestCase(true, false, "")]
    public void A_request_is_passed_on_to_active_objects_that_follow(bool follows, bool active, string playing)
    {
        nested.IsAutoAnim = follows;
        nested.GameObject.SetActive(active);
        manager.PlayAnimation("in", loop: false, child: true);
        Assert.That(nested.PlayAnimName, Is.EqualTo(playing));
    }

    [TestCase(false, "xx--x-")]
    [TestCase(true, "xx--xx")]      // the wrap skips the key at 3.5; frame 0 comes round again
    public void An_event_at_frame_0_fires_twice(bool loop, string fired)
    {
        manager.PlayAnimation("blink", loop);
        Assert.That(string.Concat(fired.Select(_ => Fires() ? 'x' : '-')), Is.EqualTo(fired));

        bool Fires()
        {
            nested.PlayAnimation("in", loop: true);
            game.Step();
            return nested.PlayAnimName == "on";
        }
    }

    [Test]
    public void Copies_share_their_animations_until_one_changes_them()
    {
        var other = template.Copy().GetComponent<SpriteStudioEnginePlayerManager>()!;
        Assert.That(other.GetAnimData()[0], Is.SameAs(manager.GetAnimData()[0]));
        manager.ResizeForce = new Vector2(7, 8);
        manager.PlayAnimation("default", loop: true);
        other.PlayAnimation("default", loop: true);
        game.Step();
        Assert.That((picture.GameObject.Size.X, other._m_objectTable[1]!.GameObject.Size.X), Is.EqualTo((7f, 40f)));
    }
}
