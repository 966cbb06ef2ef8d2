using SDL;
using static SDL.SDL3;

namespace Engine.Platform;

/// <summary>A message in a small window of its own, in the game's letters and colours. It does without OpenGL 3.3.</summary>
internal sealed unsafe class MessageWindow(Font font, string text)
{
    private const int Width = 640;
    private const int Margin = 32;
    private const int LineHeight = 30;
    private const int LetterSize = 18;

    private static readonly Vector2 Button = new(160, 44);
    private static readonly Color32 Paper = new(0xFF, 0xF7, 0xEA);
    private static readonly Color32 Ink = new(0x35, 0x32, 0x4A);
    private static readonly Color32 Brick = new(0xC2, 0x41, 0x2D);

    private float scale = 1;

    /// <summary>Waits until the player has closed it.</summary>
    /// <returns>False where there is no screen.</returns>
    public bool Show(string title)
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)) return false;
        // Under X11 the window would close and open again to use OpenGL. Wayland has no other way.
        if (SDL_GetCurrentVideoDriver() == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        scale = MathF.Max(1, SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay()));
        LayOut(text);
        var height = font.Layout.Lines.Count * LineHeight + (int)Button.Y + 3 * Margin;
        var window = SDL_CreateWindow(title, Pixels(Width), Pixels(height), default);
        SDL_Event happened;

        // SDL_WaitEvent may send the window a message that comes after its end, and by that X11 ends the program.
        while (window != null)
        {
            if (!SDL_PollEvent(&happened)) SDL_Delay(10);
            else if (IsEnd(happened)) break;
            else if (happened.Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED) Paint(window, height);
        }

        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        return window != null;
    }

    private static bool IsEnd(in SDL_Event happened) =>
        happened.Type is SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
        || (happened.Type == SDL_EventType.SDL_EVENT_KEY_DOWN
            && happened.key.key is SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_SPACE);

    private int Pixels(float length) => (int)(length * scale);

    private void LayOut(string words)
    {
        font.Layout.Read(words, FontStyle.Normal, withTags: false);
        font.Layout.Break(Pixels(LetterSize), spacing: 0, Pixels(Width - 2 * Margin));
    }

    private void Paint(SDL_Window* window, int height)
    {
        var surface = SDL_GetWindowSurface(window);
        Fill(surface, null, Paper);
        LayOut(text);
        Write(surface, Margin, Margin, Ink);

        var (left, top) = ((Width - Button.X) / 2, height - Margin - Button.Y);
        var area = new SDL_Rect { x = Pixels(left), y = Pixels(top), w = Pixels(Button.X), h = Pixels(Button.Y) };
        Fill(surface, &area, Brick);
        LayOut("閉じる");
        Write(surface, (Width - font.Layout.Width / scale) / 2, top + (Button.Y - LineHeight) / 2, Paper);
        SDL_UpdateWindowSurface(window);
    }

    private static void Fill(SDL_Surface* surface, SDL_Rect* area, Color32 color) =>
        SDL_FillSurfaceRect(surface, area, SDL_MapSurfaceRGB(surface, color.R, color.G, color.B));

    private void Write(SDL_Surface* surface, float left, float top, Color32 color)
    {
        var baseline = Pixels(top + (LineHeight - LetterSize) / 2 + LetterSize * Font.Ascent);
        foreach (var line in font.Layout.Lines)
        {
            var pen = left * scale;
            foreach (var letter in font.Layout.Letters[line.Start..line.End])
            {
                var glyph = font.GetCharacterInfo(letter.Character, font.Layout.Size);
                if (glyph.Texture is { } picture) Stamp(surface, picture, (int)(pen + glyph.Area.X), baseline - (int)glyph.Area.Max.Y, color);
                pen += font.Layout.Advance(letter);
            }

            baseline += Pixels(LineHeight);
        }
    }

    private static void Stamp(SDL_Surface* surface, Texture picture, int left, int top, Color32 color)
    {
        fixed (byte* pixels = picture.Pixels)
        {
            var stamp = SDL_CreateSurfaceFrom(picture.Width, picture.Height, SDL_PIXELFORMAT_RGBA32, (nint)pixels, picture.Width * 4);
            SDL_SetSurfaceBlendMode(stamp, SDL_BlendMode.SDL_BLENDMODE_BLEND_PREMULTIPLIED);
            SDL_SetSurfaceColorMod(stamp, color.R, color.G, color.B);
            var place = new SDL_Rect { x = left, y = top };
            SDL_BlitSurface(stamp, null, surface, &place);
            SDL_DestroySurface(stamp);
        }
    }
}
