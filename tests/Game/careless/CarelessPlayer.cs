using ZevLib;

namespace Game.Tests;

/// <summary>Presses, double-clicks and drags at random, rather what it has seldom pressed. One seed always does the same.</summary>
internal sealed class CarelessPlayer(Random random)
{
    private const int RememberedInputs = 40;

    /// <summary>Buttons of one kind often differ by a number alone.</summary>
    private static readonly char[] Digits = [.. "0123456789"];

    private static readonly string[] WaysOut = ["Return", "BACK", "SIDE", "SideMenu"];

    private static readonly string[] Words = ["ひなた", "100000000", "とても長い名前を考えてきた転校生", "<b>", "😀", " "];

    private readonly Dictionary<string, int> tries = [];
    private readonly Queue<string> inputs = new();

    /// <summary>It changes when the player starts the program again.</summary>
    public TestGame Game { get; set; } = null!;

    /// <summary>Whether it has had enough, and only looks for the way home.</summary>
    public bool IsTired { get; set; }

    /// <summary>How many inputs each screen got.</summary>
    public SortedDictionary<string, int> Visits { get; } = [];

    public string LastInputs => string.Join('\n', inputs);

    private Vector2 SomePoint => (new Vector2(random.NextSingle(), random.NextSingle()) - new Vector2(0.5f)) * Canvas.Size;

    public void Note(string input)
    {
        inputs.Enqueue($"{SceneManager.Instance.ActiveSceneName}{(VeskGame.RunningScene == null ? ", not ready" : "")}: {input}");
        if (inputs.Count > RememberedInputs) inputs.Dequeue();
    }

    public void DoSomething()
    {
        // Mostly it has the patience to wait for the next screen.
        for (var frames = random.Next(100); frames > 0 && VeskGame.RunningScene == null && !DialogManager.Instance.GetActive(); frames--) Game.Step();

        var screen = SceneManager.Instance.ActiveSceneName ?? "";
        Visits[screen] = Visits.GetValueOrDefault(screen) + 1;
        if (Game.Host.Input.TextArea != null && random.Next(2) == 0) Write();

        var (name, point) = random.Next(10) == 0 ? (null, SomePoint) : SomeButton(screen);
        var what = $"{name} at {point:0}";
        switch (random.Next(20))
        {
            case < 13:
                Note($"presses {what}");
                Game.Click(point.X, point.Y);
                break;
            case < 15:
                Note($"double-clicks {what}");
                Game.Click(point.X, point.Y);
                Game.Click(point.X, point.Y);
                break;
            case < 17:
                var (target, end) = random.Next(2) == 0 ? (null, SomePoint) : SomeButton(screen);
                Note($"drags {what} to {target} at {end:0}");
                Game.Drag(point, end, frames: random.Next(1, 12));
                break;
            case 17:
                Note($"holds {what}");
                Game.Drag(point, point, frames: 12);
                break;
            case 18:
                Note($"turns the wheel over {what}");
                Game.Wheel(point, random.Next(-3, 4));
                break;
            default:
                var key = (Key)random.Next(1, (int)Key.Paste + 1);
                Note($"hits {key}");
                Game.Hit(key);
                break;
        }

        Game.Step(random.Next(15));
    }

    private void Write()
    {
        if (IsTired || random.Next(2) == 0) Game.Hit(Key.SelectAll);
        Game.Type(Words[IsTired ? 0 : random.Next(Words.Length)]);
    }

    /// <summary>One that can be reached; any point if there is none.</summary>
    private (string? Name, Vector2 Point) SomeButton(string screen)
    {
        var dialog = DialogManager.Instance.GetActive() ? "dialog" : "";
        var isBored = IsTired || random.Next(Visits[screen]) > 30;
        var byName = Game.Host.World.FindComponents<Component>()
            .Where(part => part is EventTrigger { Enable: true } or Control { AcceptsInput: true })
            .GroupBy(part => ((part as EventTrigger)?.ButtonName ?? part.GameObject.Name).TrimEnd(Digits))
            .OrderBy(group => Reluctance(group.Key) * random.NextSingle());
        foreach (var group in byName)
        {
            var key = $"{screen} {dialog} {group.Key}";
            tries[key] = tries.GetValueOrDefault(key) + 1;
            var button = group.ElementAt(random.Next(group.Count())).GameObject;
            if (HitTest.PixelOf(button) is { } pixel) return (group.Key, Canvas.ToUnits(pixel));
        }

        return (null, SomePoint);

        float Reluctance(string name)
        {
            var isWayOut = WaysOut.Any(name.Contains);
            var weariness = tries.GetValueOrDefault($"{screen} {dialog} {name}") + (isWayOut ? 5 : 0.01f);
            return isWayOut && isBored ? weariness / 100 : weariness;
        }
    }
}
