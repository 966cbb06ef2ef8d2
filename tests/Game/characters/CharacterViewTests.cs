/*
 * Checks figures and accessories that are released, set up again or changed while they load. Setup
 * returns before anything is shown and reports through its callback, so the tests step the game
 * and then count calls and objects. Characters is the shared manager, which holds one figure at
 * one place, while the other views belong to their test.
 */
using ZevLib;
using static ViewCharacterManager;

namespace Game.Tests;

public sealed class CharacterViewTests : CharacterTest
{
    /// <summary>
    /// A character whose figure cannot be built.
    /// </summary>
    private const int Missing = 50;

    private static ViewCharacterManager Characters => ViewCharacterManager.Instance;

    [Test]
    public void A_figure_that_comes_after_its_view_was_released_or_set_up_again_goes_and_calls_nobody()
    {
        var (released, reused) = (new ViewCharacterInstance(), new ViewCharacterInstance());
        List<string> called = [];
        released.Setup(Dressed(1), _ => called.Add("released"));
        // No frame passes between these calls, so the first two figures are given up before they
        // can arrive.
        released.Release();
        reused.Setup(Dressed(2), _ => called.Add("replaced"));
        reused.Setup(Dressed(3), _ => called.Add("wanted"));
        Game.Pause(1);

        Assert.That(called, Is.EqualTo(["wanted"]));
        Assert.That(Roots.Select(root => root.characterID), Is.EqualTo([3]));
        Assert.That(released.IsComplete, Is.False);
    }

    [TestCase(false)]
    [TestCase(true)]
    public void An_accessory_that_is_released_while_it_loads_is_never_shown(bool released)
    {
        var view = new ViewAccessoryInstance();
        var calls = 0;
        view.Setup(CharacterTables.AccessoryPath(1), _ => calls++);
        // One step begins the load but does not end it, or the released case would count a call.
        Game.Step();
        if (released) view.Release();
        Game.Pause(1);

        Assert.That((calls, Visible.Count), Is.EqualTo(released ? (0, 0) : (1, 1)));
        view.Release();
        Assert.That(ResourceManager.Instance.GetItem(CharacterTables.AccessoryPath(1)), Is.Null);
    }

    [Test]
    public void In_a_change_of_clothes_every_frame_shows_one_whole_figure_at_its_place()
    {
        Characters.Setup(Dressed(1));
        Game.Pause(1);
        Characters.SetCharaPosOne(0.3f, vertical: true);
        Characters.SetCharaPosOne(-1.2f, vertical: false);

        bool? failed = null;
        // Red, green and blue are the upper three bytes: 0x336699FF is read back below as 0x33,
        // 0x66 and 0x99.
        var clothes = Dressed(1, new() { color_2 = 0x336699FF, tex_1 = 9999 });
        Characters.ReloadChara(clothes, result => failed = result);
        Assert.That(Characters.IsSetup, Is.False);
        for (var frame = 0; frame < 20; frame++, Game.Step())
        {
            // Single throws for no body as well as for two, so neither a gap nor an overlap of old
            // and new gets through.
            var body = Visible.Single(part => part.GameObject.Name == "body");
            Assert.That((FadeOf(body), body.GameObject.Position), Is.EqualTo((1f, new Vector3(0.3f, -1.2f, 0))));
        }

        Assert.That((failed, Characters.IsSetup, Roots.Count), Is.EqualTo(((bool?)false, true, 1)));
        Assert.That((Color32)Part(Roots[0], "body").Materials[0].GetColor("_Color_G"), Is.EqualTo(new Color32(0x33, 0x66, 0x99)));
    }

    [Test]
    public void A_change_that_fails_says_so_and_leaves_the_place_empty()
    {
        Characters.Setup(Dressed(1));
        Game.Pause(1);
        bool? failed = null;
        Characters.ReloadChara(Dressed(Missing), result => failed = result);
        // After a failure IsSetup stays false, so only IsSettled can end this wait.
        Game.WaitUntil(() => Characters.IsSettled);

        Assert.That((failed, Characters.IsSetup, Roots.Count), Is.EqualTo(((bool?)true, false, 0)));
    }

    private static TSetupInfo Dressed(int id, Database.Costume? dye = null) => new()
    {
        _m_charaID = id,
        _m_costumeID = new() { master = new() { asset_id_model = CharacterTables.BodyPath(id), part1 = 1, part2 = 2 }, db = dye ?? new() },
    };
}
