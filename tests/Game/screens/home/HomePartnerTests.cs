namespace Game.Tests;

public sealed class HomePartnerTests
{
    private const string Balloon = "Scenario/ScenarioText";

    [Test]
    public void The_partner_greets_and_answers_a_touch_but_not_one_beside_or_on_a_dialog()
    {
        using var game = TestGame.Start("S100_Home");
        var partner = game.Host.World.FindComponents<VeskCharacterController>().Single();
        Assert.That(game.WaitAndRead(Balloon), Is.EqualTo(LinesOf(partner, "greet_evening_normal").Single()));
        game.WaitUntil(() => game.Read(Balloon) == null);

        game.Click(250, 0);
        DialogManager.Instance.OpenNotReady();
        game.Pause(1);
        game.Click(-192, 0);
        Assert.That(game.Read(Balloon), Is.Null);
        DialogManager.Instance.Close();
        game.Pause(1);

        game.Click(-192, 100);
        Assert.That(LinesOf(partner, "chat"), Has.Member(game.Read(Balloon)));
        game.Click(-192, -150);
        Assert.That(LinesOf(partner, "tap_begin", "tap_more"), Has.Member(game.Read(Balloon)));
        game.WaitUntil(SoundManager.Instance.isPlayVoice);
        Assert.That(partner.faceAnimator!.isTalking);
        Assert.That(partner.autoMotionAdapter!.animator!.StateOf(0).Name, Is.AnyOf("st_motion_pos_00140", "st_motion_pos_00190"));
    }

    [Test]
    public void A_line_without_a_gesture_of_its_own_gets_a_nod()
    {
        using var game = TestGame.Start("S100_Home");
        var animator = game.Host.World.FindComponents<Animator>().Single();
        for (var touches = 0; touches < 20 && game.Read(Balloon)?.StartsWith("バス？") != true; touches++) game.Click(-192, 100);
        game.Step();

        Assert.That(game.Read(Balloon), Does.StartWith("バス？"));
        Assert.That(animator.StateOf(0).Name, Is.EqualTo("st_motion_pos_00140"));
    }

    [TestCase(12, 0.97, 1)]
    [TestCase(22, 0.7, 0.92)]
    public void The_partner_stands_in_the_light_of_the_room(int hour, double least, double most)
    {
        using var game = TestGame.Start(new TestGame.Setup { Scene = "S100_Home", Now = new DateTime(2026, 5, 13, hour, 0, 0) });
        var light = LayerManager.Instance.GetLight().Color;

        Assert.That(new[] { light.R, light.G, light.B }, Has.All.InRange(least, most));
    }

    [TestCase("S100_Home")]
    [TestCase("Figures")]
    public void A_screen_whose_figure_cannot_be_had_opens_with_the_place_empty(string screen)
    {
        using var game = TestGame.Start(new TestGame.Setup
        {
            Scene = screen,
            Server = options => options with { ArchiveFolder = options.GameDataFolder },
        });

        Assert.That(game.Logged, Has.Some.Contains("cannot be built"));
        Assert.That(game.Host.World.FindComponents<ModelRenderer>(), Is.Empty);
    }

    private static IEnumerable<string> LinesOf(VeskCharacterController speaker, params string[] tags) =>
        from row in TestGame.Sources.Table("content/world/lines.tsv")
        where row["id"] == $"{speaker.characterID}" && tags.Contains(row["tag"])
        select row["line"];
}
