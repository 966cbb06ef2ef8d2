using System.Runtime.CompilerServices;
using Engine.Platform;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

namespace Desktop;

/// <summary>The game did not do what a script or a test waited for.</summary>
public sealed class PlayException(string message) : Exception(message);

/// <summary>Plays the game as a person does, through the real pointer and keyboard. Scripts and tests share it.</summary>
public abstract class Driver
{
    private const float Patience = 90;
    private const float PatienceForTexts = 10;

    public Host Host { get; protected init; } = null!;

    /// <summary>Whoever derives closes it, after the host.</summary>
    protected Window? Window { get; set; }

    protected Vector2 WindowSize { get; init; } = Canvas.Size;

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++) RunFrame();
    }

    public void Pause(float seconds)
    {
        var end = Time.SinceStart + seconds - Host.StepSeconds / 2;
        while (Time.SinceStart < end) Step();
    }

    /// <returns>The frames that it took.</returns>
    public int WaitUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var start = Time.Frame;
        if (!ComesTrue(condition, Patience))
            throw Failure($"Waited in vain for {what}; the screen is {VeskGame.RunningScene ?? "not running"}.");
        return (int)(Time.Frame - start);
    }

    public int WaitForScene(string name) => WaitUntil(() => name.Equals(VeskGame.RunningScene, StringComparison.OrdinalIgnoreCase), name);

    /// <summary>Waits until a button or a tagged part is enabled, uncovered and at rest, and clicks it.</summary>
    /// <param name="index">Which of those of that name that can be pressed, such as the row among those in view.</param>
    /// <param name="id">Only a button with this id.</param>
    public void Press(string part, int index = 0, int? id = null)
    {
        var point = WaitForPart(part, index, id);
        Click(point.X, point.Y);
    }

    /// <summary>Drags a part as soon as it could be pressed.</summary>
    public void Pull(string part, int id, Vector2 to) => Drag(WaitForPart(part, index: 0, id), to, frames: 12);

    /// <summary>What a part that is switched on says, by its tag (<c>Text/Title</c>) or button name; null if there is none.</summary>
    public string? Read(string part) => TopmostFirst(part).Select(ShownParts.Read).FirstOrDefault();

    /// <summary>As <see cref="Read"/>, once there is such a part.</summary>
    public string WaitAndRead(string part) =>
        ComesTrue(() => Read(part) != null, PatienceForTexts) ? Read(part)! : throw Failure($"No part {part} is shown.");

    /// <summary>Waits until a part says something.</summary>
    public void Expect(string part, string text)
    {
        if (ComesTrue(() => Read(part) == text, PatienceForTexts)) return;
        throw Failure(Read(part) is { } shown ? $"{part} shows \"{shown}\"." : $"No part {part} is shown.");
    }

    /// <summary>A press and a release at a point in canvas units, and the frames that they take.</summary>
    public void Click(float x, float y) => Drag(new Vector2(x, y), new Vector2(x, y), frames: 0);

    public void Drag(Vector2 from, Vector2 to, int frames = 4)
    {
        Host.Input.Press(Canvas.ToPixels(from));
        Deliver();
        for (var i = 1; i <= frames; i++)
        {
            Host.Input.Move(Canvas.ToPixels(Vector2.Lerp(from, to, i / (float)frames)));
            Deliver();
        }

        Host.Input.Release(Canvas.ToPixels(to));
        Deliver();
    }

    /// <summary>Turns the wheel over a point; positive notches scroll down.</summary>
    public void Wheel(Vector2 at, float notches)
    {
        Host.Input.Move(Canvas.ToPixels(at));
        Host.Input.Turn(new Vector2(0, -notches));
        Deliver();
    }

    public void Type(string text)
    {
        Host.Input.Type(text);
        Deliver();
    }

    public void Hit(Key key)
    {
        Host.Input.Hit(key);
        Deliver();
    }

    /// <summary>Saves what the player sees as a PNG. A run without a window opens one that nobody sees.</summary>
    public void Shot(string file)
    {
        if (Path.GetFileName(file) == "" || Directory.Exists(file)) throw Failure($"A picture needs the name of a file; {file} is none.");
        if (Window == null)
        {
            Window = Window.Offscreen((int)WindowSize.X, (int)WindowSize.Y);
            Host.Renderer = new Renderer(Window) { DrawsEveryFrame = false };
        }

        Host.Renderer!.Draw();
        Host.Renderer.Draw();       // a render texture may be shown before it is drawn
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        File.WriteAllBytes(file, Window.Capture().ToPng());
    }

    /// <summary>One frame, after whatever waiting the run needs.</summary>
    protected abstract void RunFrame();

    /// <summary>One frame of stepped time, which stands still while a load or a call is in flight.</summary>
    protected void RunSteppedFrame(SteppedClock clock)
    {
        if (!Host.Workers.WaitUntilIdle(TimeSpan.FromSeconds(30))) throw Failure("A load or a call does not finish.");
        clock.Advance(TimeSpan.FromSeconds(Host.StepSeconds));
        Host.Step();
    }

    protected virtual PlayException Failure(string message) => new(message);

    /// <returns>Where the part can be pressed, in canvas units.</returns>
    private Vector2 WaitForPart(string part, int index, int? id)
    {
        Vector2? seen = null;
        WaitUntil(StandsStill, $"{part}{(id == null ? "" : $" {id}")} to be ready for a press");
        return Canvas.ToUnits(seen!.Value);

        // One that is still sliding in would be gone from under the pointer before the release.
        bool StandsStill()
        {
            var before = seen;
            seen = PixelsToPress(part, id).ElementAtOrDefault(index);
            return seen is { } now && before is { } then && Vector2.Distance(Canvas.ToUnits(now), Canvas.ToUnits(then)) < 2;
        }
    }

    /// <summary>By camera and canvas. Those of one canvas, such as the rows of a list, stay in their order.</summary>
    private static IEnumerable<GameObject> TopmostFirst(string part) =>
        from found in ShownParts.FindAll(part)
        let canvas = found.GetComponentAbove<Canvas>()
        orderby (canvas?.Camera?.Order, canvas?.Order) descending
        select found;

    private static IEnumerable<Vector2?> PixelsToPress(string part, int? id) =>
        from found in TopmostFirst(part)
        let button = found.GetComponent<EventTrigger>()
        where button is not { Enable: false } && found.GetComponent<Button>() is not { AcceptsInput: false }
        where (id == null || button?.ButtonID == id) && IsHeard(found)
        select HitTest.PixelOf(found) into pixel
        where pixel != null
        select pixel;

    /// <summary>A screen is deaf until it has come in. The dialogs above it are not.</summary>
    private static bool IsHeard(GameObject part) =>
        !EventManager.Instance.Disable
        && (VeskGame.RunningScene != null || part.IsBelow(LayerManager.Instance.GetCameraRoot(VeskDefine.CAMERA_TYPE.TOP)));

    private bool ComesTrue(Func<bool> condition, float seconds)
    {
        for (var end = Time.SinceStart + seconds; !condition(); Step())
        {
            if (Time.SinceStart > end) return false;
        }

        return true;
    }

    private void Deliver()
    {
        do Step();
        while (Host.Input.HasBacklog);
    }
}
