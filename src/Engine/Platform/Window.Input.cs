using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Platform;

public sealed unsafe partial class Window
{
    /// <summary>Between what a Mac's mice need, whose wheel speeds up, and its touchpads, where SDL makes a notch of ten points.</summary>
    private static readonly float Notch = OperatingSystem.IsMacOS() ? 0.25f : 1;

    /// <summary>The window that is asking for events, unless it runs a frame meanwhile.</summary>
    private static Window? polling;

    private Rect? textArea;
    private ExceptionDispatchInfo? failure;

    /// <summary>
    /// Windows keeps the program inside <see cref="Feed"/> for as long as the player holds the title bar or an edge, and macOS while an
    /// edge is held. This is called again and again meanwhile, to run the frames that are due.
    /// </summary>
    public Action? WhileHeld { get; set; }

    /// <summary>Hands the host what the player has done since the last call, and the size of the drawing area.</summary>
    public void Feed(Host host)
    {
        SDL_Event happened;
        polling = this;
        while (SDL_PollEvent(&happened)) Take(happened, host.Input);
        polling = null;
        failure?.Throw();
        host.ScreenSize = Area.Size;
        FollowTextArea(host.Input.TextArea);
    }

    /// <summary>Hears of events as they happen. This one comes while a window is held, to ask for a picture.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint unused, SDL_Event* happened)
    {
        if (happened->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && happened->window.data1 == 1) polling?.GoOnWhileHeld();
        return true;
    }

    private static Key KeyOf(in SDL_KeyboardEvent stroke)
    {
        // AltGr arrives as Ctrl with Alt on some systems, and types letters.
        var isShortcut = (stroke.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0
            && (stroke.mod & SDL_Keymod.SDL_KMOD_ALT) == 0;
        // A MacBook has no keys for the ends of a line.
        var isToEnd = OperatingSystem.IsMacOS() && (stroke.mod & SDL_Keymod.SDL_KMOD_GUI) != 0;
        return stroke.key switch
        {
            SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
            SDL_Keycode.SDLK_DELETE => Key.Delete,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
            SDL_Keycode.SDLK_ESCAPE => Key.Escape,
            SDL_Keycode.SDLK_TAB => Key.Tab,
            SDL_Keycode.SDLK_LEFT => isToEnd ? Key.Home : Key.Left,
            SDL_Keycode.SDLK_RIGHT => isToEnd ? Key.End : Key.Right,
            SDL_Keycode.SDLK_UP => Key.Up,
            SDL_Keycode.SDLK_DOWN => Key.Down,
            SDL_Keycode.SDLK_HOME => Key.Home,
            SDL_Keycode.SDLK_END => Key.End,
            SDL_Keycode.SDLK_A when isShortcut => Key.SelectAll,
            SDL_Keycode.SDLK_C when isShortcut => Key.Copy,
            SDL_Keycode.SDLK_X when isShortcut => Key.Cut,
            SDL_Keycode.SDLK_V when isShortcut => Key.Paste,
            _ => Key.None,
        };
    }

    private void GoOnWhileHeld()
    {
        polling = null;      // a frame may call the system, which could ask for another one
        try
        {
            Measure();
            WhileHeld?.Invoke();
            polling = this;
        }
        catch (Exception error)
        {
            failure = ExceptionDispatchInfo.Capture(error);     // it cannot pass through SDL
        }
    }

    private void Take(in SDL_Event happened, Input input)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                IsClosing = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                Measure();
                break;
            // macOS and Wayland resize it themselves, and X11 has one scale for all screens.
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED when OperatingSystem.IsWindows():
                FollowScale();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                input.Move(ToArea(happened.motion.x, happened.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                input.Press(ToArea(happened.button.x, happened.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when happened.button.Button == SDLButton.SDL_BUTTON_LEFT:
                input.Release(ToArea(happened.button.x, happened.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                when happened.button.Button == SDLButton.SDL_BUTTON_RIGHT:
                input.HoldRight(happened.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.Turn(new Vector2(happened.wheel.x, happened.wheel.y) * Notch);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP
                when happened.key.key is SDL_Keycode.SDLK_LSHIFT or SDL_Keycode.SDLK_RSHIFT:
                input.Shift((happened.key.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when KeyOf(happened.key) is var key and not Key.None:
                input.Hit(key);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP
                when happened.key.key is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z:
                input.Hold(char.ToUpperInvariant((char)happened.key.key), happened.Type == SDL_EventType.SDL_EVENT_KEY_DOWN);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.Type(happened.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                input.Compose(happened.edit.GetText() ?? "");
                break;
        }
    }

    /// <summary>The system counts in points from the upper left of the window.</summary>
    private Vector2 ToArea(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window);
        return new Vector2(x * density, PixelSize.Y - y * density) - Area.Min;
    }

    private void FollowTextArea(Rect? wanted)
    {
        if (wanted == textArea) return;
        if (wanted is { } area)
        {
            var density = SDL_GetWindowPixelDensity(window);
            var corner = new Vector2(Area.X + area.X, PixelSize.Y - Area.Y - area.Max.Y) / density;
            var size = area.Size / density;
            var box = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
            SDL_SetTextInputArea(window, &box, 0);
        }

        if (textArea == null) SDL_StartTextInput(window);
        if (wanted == null) SDL_StopTextInput(window);
        textArea = wanted;
    }
}
