using Engine;

namespace Benchmarks;

/// <summary>The screens for dressing up and dyeing, with real drawing.</summary>
internal static class Dressing
{
    /// <summary>
    /// From letting go of a card until the frame with the new clothes is drawn, over building and drawing the same figure without the
    /// screen's help. Yukata and coat take turns, and their archives are cached.
    /// </summary>
    [Measures("dress.swap")]
    public static IEnumerable<Figure> Swap()
    {
        const int warmUp = 6;
        using var game = new DrawnGame(nameof(S802_1_CostumeChange));
        var figures = ViewCharacterManager.Instance;
        var wardrobe = WardrobeData.Of(VeskNetwork.Manager.ApiCaller.Instance.cache)!;
        var costumes = ModelCostume.CreateModel(wardrobe.Member, wardrobe.Costumes).ListItemCostume("");
        var friend = (int)wardrobe.Member.master_character.id;
        var times = Enumerable.Range(0, warmUp + 60).Select(round => 1 + round % 2).Select(card => (Drop(card), BuildAlone(card)));
        return [new("dress.swap", Measure.Ratio([.. times.ToList().Skip(warmUp)]), "x")];

        double Drop(int card)
        {
            var (before, onFriend) = (figures.GetCharaMain.Controller, Canvas.ToPixels(new Vector2(0, 120)));
            game.Host.Input.Press(Canvas.ToPixels(new Vector2(-316 + 188 * card, -210)));
            game.Step(2);
            game.Host.Input.Move(onFriend);
            game.Step(2);
            game.StepAndFinish();
            game.Host.Input.Release(onFriend);
            return Until(() => figures.IsSetup && figures.GetCharaMain.Controller != before);
        }

        // In place of the friend, so that both ways draw one figure.
        double BuildAlone(int card)
        {
            var (view, isShown) = (new ViewCharacterInstance(), false);
            var info = new ViewCharacterManager.TSetupInfo { _m_charaID = friend, _m_costumeID = costumes[card] };
            var seconds = Measure.Seconds(() => view.Setup(info, _ =>
            {
                (view.Position, figures.GetCharaMain.Active, isShown) = (figures.GetCharaMain.Position, false, true);
                view.Controller!.UpdateFade(1);
            })) + Until(() => isShown);
            view.Release();
            figures.ShowMain();
            return seconds;
        }

        double Until(Func<bool> isShown) => Measure.Seconds(() =>
        {
            var frames = 0;
            do
            {
                if (++frames > 100) throw new InvalidOperationException("The new clothes never came.");
                game.StepAndFinish();
            }
            while (!isShown());
        });
    }

    /// <summary>The most steps from letting go of a dye until the model's cloth has another tile, over one dye of each kind.</summary>
    [Measures("dye.drop")]
    public static IEnumerable<Figure> DyeDrop()
    {
        using var game = new DrawnGame(nameof(S901_4_DyeingEdit));
        game.Pause(1);
        var cloth = game.Host.World.FindComponents<VeskColorController>().Single().GetMaterial(1)![0]!;
        return [new("dye.drop", ((string[])["BtAppoint", "BtPattern", "BtRandom"]).Max(StepsOfDrop), "steps")];

        int StepsOfDrop(string kind)
        {
            var (before, onSlot) = (cloth.GetTexture("_Texture_R"), Canvas.ToPixels(new Vector2(-100, 150)));
            game.Press(kind);
            game.Step(5);
            game.Host.Input.Press(Canvas.ToPixels(new Vector2(-420, -210)));
            game.Step(2);
            game.Host.Input.Move(onSlot);
            game.Step(2);
            game.Host.Input.Release(onSlot);
            return game.WaitUntil(() => cloth.GetTexture("_Texture_R") != before);
        }
    }
}
