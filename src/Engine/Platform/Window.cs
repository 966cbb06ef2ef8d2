using SDL;
using Silk.NET.OpenGL;
using static SDL.SDL3;

namespace Engine.Platform;

/// <summary>This machine gives no window, or none with OpenGL 3.3.</summary>
public sealed class NoWindowException(string message) : Exception(message);

/// <summary>The game's window and its OpenGL context. It belongs to the thread that opened it.</summary>
public sealed unsafe partial class Window : IDisposable
{
    /// <summary>About the height of a title bar on a screen that scales nothing.</summary>
    private const int TitleBar = 32;

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly WindowlessContext? windowless;
    private float scale = 1;
    private bool wasUncovered;

    private Window(string title, int width, int height, SDL_WindowFlags flags)
    {
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");      // KDE would switch off the effects of the whole desktop
        Require(SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO));
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);

        if (flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY))
            scale = ScaleOn(SDL_GetPrimaryDisplay(), new Vector2(width, height));
        if (!OperatingSystem.IsWindows()) scale = Math.Max(1, scale);       // elsewhere the system itself keeps the title bar in sight
        window = SDL_CreateWindow(title, (int)(width * scale), (int)(height * scale), flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        Require(window != null);
        context = SDL_GL_CreateContext(window);
        Require(context != null);
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));

        // Over a remote desktop or without a driver, Windows has OpenGL 1.1 alone, and SDL hands that out for any other.
        var version = 0;        // where it stays, since 1.1 does not know the question
        Gl.GetInteger(GLEnum.MajorVersion, &version);
        Require(version >= 3, $"the driver offers only {Gl.GetStringS(StringName.Version)}");

        SDL_SetWindowMinimumSize(window, 284, 160);
        SDL_GL_SetSwapInterval(1);      // a virtual screen refuses; the caller paces the frames either way
        SDL_AddEventWatch(&Watch, 0);
        Painter = new Painter(Gl);
        Measure();
    }

    private Window(WindowlessContext windowless, Vector2 size)
    {
        (this.windowless, Gl, PixelSize, Area) = (windowless, windowless.Gl, size, AreaIn(size));
        Painter = new Painter(Gl, windowless.Framebuffer);
    }

    /// <summary>The player has asked to close it, or the system to end the program.</summary>
    public bool IsClosing { get; private set; }

    /// <remarks>SDL also says when it is covered, but some desktops go on saying so once it shows again.</remarks>
    public bool IsMinimised => SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    /// <summary>The drawing area between the bars, in pixels from the lower left of the window.</summary>
    public Rect Area { get; private set; }

    internal GL Gl { get; }

    internal Painter Painter { get; }

    private Vector2 PixelSize { get; set; }

    /// <exception cref="NoWindowException"/>
    public static Window Open(string title, int width, int height) =>
        new(title, width, height, SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);

    /// <summary>A window that nobody sees, for pictures. On Linux and macOS it needs no screen.</summary>
    /// <exception cref="NoWindowException"/>
    public static Window Offscreen(int width, int height)
    {
        if (OperatingSystem.IsMacOS()) return new Window(new WindowlessContext(width, height), new Vector2(width, height));
        if (OperatingSystem.IsLinux()) SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "offscreen", SDL_HintPriority.SDL_HINT_OVERRIDE);
        return new Window("", width, height, SDL_WindowFlags.SDL_WINDOW_HIDDEN);
    }

    /// <summary>The largest rectangle of the canvas's shape in the middle of a window, in whole pixels.</summary>
    public static Rect AreaIn(Vector2 window)
    {
        var scale = Math.Min(window.X / Canvas.Size.X, window.Y / Canvas.Size.Y);
        var size = Vector2.Max(Vector2.Round(Canvas.Size * scale), Vector2.One);
        // 16:9 is a hair wider than the canvas. Nobody sees that much stretching, but everybody sees a bar of one pixel.
        if (Vector2.Distance(size, window) < window.X / 400) size = window;
        return new Rect(Vector2.Truncate((window - size) / 2), size);
    }

    /// <summary>The picture by which the desktop knows the window. Windows takes the program's own, which it has in every size.</summary>
    public void SetIcon(Texture picture)
    {
        if (OperatingSystem.IsWindows()) return;
        var png = picture.ToPng();
        fixed (byte* bytes = png)
        {
            var surface = SDL_LoadPNG_IO(SDL_IOFromConstMem((nint)bytes, (nuint)png.Length), closeio: true);
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }

    /// <summary>Shows the last frame, unless the window shows it already.</summary>
    public void Present()
    {
        if (!Painter.HasNewPicture && !wasUncovered) return;
        wasUncovered = false;
        Painter.Show(Area);
        SDL_GL_SwapWindow(window);
    }

    /// <summary>The last frame as the player sees it, with its bars.</summary>
    public Texture Capture()
    {
        var (width, height) = ((int)PixelSize.X, (int)PixelSize.Y);
        Painter.Show(Area);
        wasUncovered = true;
        return new Texture(width, height, Painter.ReadWindow(width, height), new PictureInfo(Scale: 1));
    }

    public void Dispose()
    {
        if (windowless != null)
        {
            windowless.Dispose();
            return;
        }

        SDL_RemoveEventWatch(&Watch, 0);
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>Some systems count a window in pixels however dense they are, and only say how much larger things should be.</summary>
    /// <returns>That, or less for a window that would not fit between the system's bars.</returns>
    private static float ScaleOn(SDL_DisplayID display, Vector2 size)
    {
        var room = RoomOn(display).Size / size;
        return Math.Min(ContentScale(display), Math.Min(room.X, room.Y));
    }

    /// <summary>Where a window may lie so that its title bar shows, too. SDL centres it without, so as much is left free below.</summary>
    private static Rect RoomOn(SDL_DisplayID display)
    {
        SDL_Rect free;
        if (!SDL_GetDisplayUsableBounds(display, &free) || free.w == 0) SDL_GetDisplayBounds(display, &free);    // some X11 desktops say 0
        var bar = TitleBar * ContentScale(display);
        return new Rect(free.x, free.y + bar, free.w, free.h - 2 * bar);
    }

    private static float ContentScale(SDL_DisplayID display) => Math.Max(1, SDL_GetDisplayContentScale(display));

    /// <summary>The window has come to a screen with another scale. There it stays as large to the eye.</summary>
    private void FollowScale()
    {
        const SDL_WindowFlags SizedBySystem =
            SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN;
        if ((SDL_GetWindowFlags(window) & SizedBySystem) != 0) return;

        int x, y, width, height;
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
        var display = SDL_GetDisplayForWindow(window);
        var unscaled = new Vector2(width, height) / scale;
        scale = ScaleOn(display, unscaled);
        var size = Vector2.Round(unscaled * scale);
        SDL_SetWindowSize(window, (int)size.X, (int)size.Y);

        // It has to lie on this screen alone: half on the other one, it could take that one's scale again, and so on for ever.
        var room = RoomOn(display);
        var corner = Vector2.Clamp(new Vector2(x, y), room.Min, room.Max - size);
        SDL_SetWindowPosition(window, (int)corner.X, (int)corner.Y);
    }

    private void Require(bool success, string? problem = null)
    {
        if (success) return;
        problem ??= SDL_GetError() ?? "";
        SDL_DestroyWindow(window);      // or it would stay open, empty, behind the message about it
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        throw new NoWindowException(problem);
    }

    private void Measure()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        PixelSize = new Vector2(width, height);
        Area = AreaIn(PixelSize);
        wasUncovered = true;
    }
}
