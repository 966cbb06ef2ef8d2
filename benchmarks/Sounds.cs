using System.Runtime.InteropServices;
using Desktop;
using Engine;
using Engine.Platform;
using ZevLib;
using static SDL.SDL3;
using static VeskSceneDefine;

namespace Benchmarks;

internal static class Sounds
{
    private const int ContestSeconds = 300;

    /// <summary>How much faster than real ones the contests pass, with the device that records them.</summary>
    private const int Haste = 5;

    /// <summary>
    /// Clicks in five minutes of contests as the device plays them, fought out and skipped in turn, with all volumes at their highest.
    /// Also the loudest sample: at 1 the device begins to cut off.
    /// </summary>
    [Measures("sound.clicks", "sound.peak")]
    public static IEnumerable<Figure> Contests()
    {
        var recording = Path.GetTempFileName();
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk");
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, recording);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_TIMESCALE, $"{1.0 / Haste}");
        SDL_SetHint(SDL_HINT_AUDIO_FORMAT, "S16");
        try
        {
            using (var audio = new SdlAudio())
            {
                using var game = new DrawnGame(nameof(S100_Home), audio: audio);
                game.Host.Renderer!.DrawsEveryFrame = false;
                game.Pace = new Pace(Haste);
                var sound = SoundManager.Instance;
                sound.BGMVolume = sound.SEVolume = sound.VoiceVolume = 1;
                for (var contest = 0; Time.SinceStart < ContestSeconds; contest++) Fight(game, isSkipped: contest % 2 == 1);
            }

            var heard = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(recording)).ToArray();
            return
            [
                new("sound.clicks", Clicks(heard), $"in {heard.Length / 2 / 44100} s"),
                new("sound.peak", heard.Max(sample => Math.Abs((int)sample)) / 32768.0, ""),
            ];
        }
        finally
        {
            File.Delete(recording);
        }
    }

    private static void Fight(DrawnGame game, bool isSkipped)
    {
        SceneManager.Instance.GetActiveScene<S100_Home>()!.Push(eSCENE.Battle, VeskSceneBase.Alone("battle_5_9"));
        game.WaitForScene(nameof(Battle));
        if (isSkipped)
        {
            game.Pause(12);
            game.Press("Skip");
        }

        game.Press("Next");
        game.WaitForScene(nameof(S100_Home));
        game.Pause(3);
    }

    /// <summary>A sample at which the left ear's wave jumps: it bends there and back at once, three times more sharply than nearby.</summary>
    private static int Clicks(short[] stereo)
    {
        const int Near = 24;
        const int Audible = 130;
        var bends = new int[stereo.Length / 2];
        for (var i = 2; i < bends.Length; i++) bends[i] = stereo[2 * i] - 2 * stereo[2 * i - 2] + stereo[2 * i - 4];

        var (clicks, last) = (0, -bends.Length);
        for (var i = Near; i < bends.Length - Near; i++)
        {
            var jump = Math.Min(Math.Abs(bends[i]), Math.Abs(bends[i + 1]));
            if (jump < Audible || bends[i] > 0 == bends[i + 1] > 0 || i - last < 2000) continue;
            var nearby = bends[(i - Near)..(i - 1)].Concat(bends[(i + 3)..(i + Near)]).Max(Math.Abs);
            if (jump > 3 * nearby) (clicks, last) = (clicks + 1, i);
        }

        return clicks;
    }
}
