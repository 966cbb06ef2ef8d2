using System.Runtime.InteropServices;
using Engine.Platform;

namespace Engine;

/// <summary>Draws what the cameras see into the stage, a picture as large as the drawing area. A window shows it between bars.</summary>
/// <remarks>A frame that equals the one before sends nothing to the graphics card and is not drawn again.</remarks>
public sealed class Renderer
{
    /// <summary>A camera may show a render texture that a later camera draws, which takes a second frame to arrive.</summary>
    private const int FramesToRest = 2;

    private readonly Painter? painter;
    private readonly MaskSheets masks;
    private readonly Recorder recorder;
    private readonly List<Camera> cameras = [];
    private RenderTexture stage = new(0, 0);
    private DrawList list = new();
    private DrawList previous = new();

    /// <param name="window">Without one the frames are worked out and counted, but no pixel is drawn.</param>
    public Renderer(Window? window)
    {
        painter = window?.Painter;
        masks = new MaskSheets(Textures);
        recorder = new Recorder(Textures, masks);
    }

    /// <summary>When off, only a capture draws: for runs that nobody watches.</summary>
    public bool DrawsEveryFrame { get; set; } = true;

    /// <summary>Those of the last frame.</summary>
    public DrawCounters Counters => list.Counters;

    /// <summary>For how many frames the picture has not changed.</summary>
    public int QuietFrames { get; private set; }

    internal TextureStore Textures { get; } = new();

    /// <summary>The screen without its bars, as an opaque picture.</summary>
    public Texture Capture()
    {
        Draw();
        var picture = new Texture(stage.Width, stage.Height, ReadPixels(stage), new PictureInfo(Scale: stage.Height / Canvas.Size.Y));
        picture.MakeOpaque();
        return picture;
    }

    /// <summary>What the cameras that aim at a render texture see now, with its alpha. No other camera draws for it.</summary>
    public Texture Capture(RenderTexture texture)
    {
        Draw(only: texture);
        return new Texture(texture.Width, texture.Height, ReadPixels(texture), texture.Info);
    }

    public void Draw() => Draw(only: null);

    private void Draw(RenderTexture? only)
    {
        (list, previous) = (previous, list);
        list.Clear();
        Textures.Sweep();
        FitStage();
        Record(only);
        Textures.SendAhead();

        var verticesAreNew = !list.HasVerticesOf(previous);
        QuietFrames = verticesAreNew || Textures.Uploads.Count > 0 || !list.HasCallsOf(previous) ? 0 : QuietFrames + 1;
        foreach (var upload in Textures.Uploads) list.Counters.UploadedBytes += upload.Pixels.Length;
        if (verticesAreNew) list.Counters.UploadedBytes += MemoryMarshal.AsBytes(list.Vertices).Length;

        painter?.Pages.Update(Textures);
        if (verticesAreNew) painter?.Send(list.Vertices);
        if (QuietFrames < FramesToRest) painter?.Paint(list, Textures.Place(stage).Page);
        Textures.EndFrame();
    }

    private void FitStage()
    {
        var (width, height) = ((int)Host.Current.ScreenSize.X, (int)Host.Current.ScreenSize.Y);
        if (stage.Width == width && stage.Height == height) return;
        Textures.Release(stage);
        stage = new RenderTexture(width, height);
        masks.Resize(width, height);
    }

    private void Record(RenderTexture? only)
    {
        if (only == null) list.Passes.Add(new Pass(Textures.Place(stage).Page, Color.Black, 0, 0));
        Host.Current.World.CamerasInOrder(cameras);
        foreach (var camera in cameras)
        {
            if (only == null || camera.Target == only) recorder.Record(camera, Textures.Place(camera.Target ?? stage).Page, list);
        }

        cameras.Clear();
    }

    private byte[] ReadPixels(RenderTexture texture) =>
        painter?.Read(Textures.Place(texture).Page) ?? new byte[texture.Width * texture.Height * 4];
}
