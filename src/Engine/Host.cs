namespace Engine;

/// <summary>What a host takes from the world outside. Tests hand in their own.</summary>
public sealed record HostOptions
{
    /// <summary>The built-in shelf, as the content builder writes it.</summary>
    public required string BuiltInFolder { get; init; }

    /// <summary>Where the player's files are kept.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Where photos go; none to keep them with the player's files.</summary>
    public string? PicturesFolder { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    public IAudioOutput Audio { get; init; } = new SilentAudio();

    public IDevice Device { get; init; } = new MemoryDevice();

    public int? Seed { get; init; }

    /// <summary>For a game that is hardly ever drawn: a picture is decoded when its pixels are wanted, and not while it loads.</summary>
    public bool DecodesOnDemand { get; init; }

    public IHttpTransport Transport { get; init; } = new WebTransport();
}

/// <summary>One running engine: its objects, its time and its ways to the outside. There is one at a time.</summary>
public sealed class Host : IDisposable
{
    /// <summary>Some movement is per frame, not per second, so the game never steps faster.</summary>
    public const int StepsPerSecond = 30;

    public const float StepSeconds = 1f / StepsPerSecond;

    public Host(HostOptions options)
    {
        Current = this;
        Options = options;
        Random = options.Seed is { } seed ? new Random(seed) : new Random();
        BuiltIn = Shelf.OfFolder(options.BuiltInFolder);
        Font = new Font(BuiltIn);
        Archives = new ArchiveCache(Path.Combine(options.DataFolder, "archives"), options.Device);
        Files = new PlayerFiles(options.DataFolder, Workers);
        Preferences = new Preferences(Files);
    }

    public static Host Current { get; private set; } = null!;

    public HostOptions Options { get; }

    public World World { get; } = new();

    public Workers Workers { get; } = new();

    public Input Input { get; } = new();

    public PointerRouter Pointer { get; } = new();

    public Font Font { get; }

    public Gui Gui { get; } = new();

    /// <summary>The assets that are installed with the game.</summary>
    public Shelf BuiltIn { get; }

    public ArchiveCache Archives { get; }

    public PlayerFiles Files { get; }

    public Preferences Preferences { get; }

    /// <summary>The drawing area without its bars, in pixels.</summary>
    public Vector2 ScreenSize { get; set; } = Canvas.Size;

    /// <summary>None in a run that draws nothing.</summary>
    public Renderer? Renderer { get; set; }

    internal TaskRunner Tasks { get; } = new();

    internal List<Tween> Tweens { get; } = [];

    internal Random Random { get; set; }

    internal FrameTime Time { get; set; }

    /// <summary>One frame of the game.</summary>
    /// <param name="isSeen">Otherwise all goes on but the drawing.</param>
    public void Step(float seconds = StepSeconds, bool isSeen = true)
    {
        Time = new FrameTime(Time.Frame + 1, seconds, Time.Total + seconds);
        Workers.HandOver();
        Input.BeginFrame();
        Font.FollowScreen();
        Pointer.Route(Input);

        World.Update();
        Tasks.Resume();
        Tween.StepAll(Tweens, seconds);
        World.LateUpdate();

        Gui.EndFrame();
        World.LayOut();
        if (isSeen && Renderer is { DrawsEveryFrame: true }) Renderer.Draw();

        Tasks.ResumeAtEndOfFrame();
        World.DestroyMarked();
        Preferences.EndFrame();
    }

    /// <summary>An opaque picture of the screen, or of a render texture. In a run that draws nothing it is black.</summary>
    public Texture Photograph(RenderTexture? source = null)
    {
        var (width, height) = (source?.Width ?? (int)ScreenSize.X, source?.Height ?? (int)ScreenSize.Y);
        var photo = (source == null ? Renderer?.Capture() : Renderer?.Capture(source))
            ?? new Texture(width, height, new byte[width * height * 4], new PictureInfo(Scale: 1));
        photo.MakeOpaque();
        return photo;
    }

    /// <summary>Frees the assets that nothing refers to; their room on the graphics card follows with the next frame.</summary>
    /// <remarks>It takes a moment, so a run that holds nothing on a graphics card leaves it to the garbage collector.</remarks>
    public void ReleaseUnusedAssets()
    {
        if (Renderer is { DrawsEveryFrame: true }) GC.Collect();
    }

    public void Dispose()
    {
        World.DestroyAll();
        Preferences.FlushIfChanged();
        Workers.Dispose();
    }
}
