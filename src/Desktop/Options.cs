/*
 * Turns the command line into one immutable record that the rest of the program reads. Parse takes
 * the arguments from a queue, copies the record with one change per switch, and hands values to
 * small converters that throw a FormatException with a message for the user. AreOfPlayer looks at
 * the raw arguments instead, so it still answers when Parse has failed. The converters marked
 * internal can serve other code of the program too.
 */
using System.Globalization;

namespace Desktop;

/// <summary>The program's switches.</summary>
public sealed record Options
{
    /// <summary>
    /// Has to be kept in step by hand with the switch in Parse, with the defaults below and with
    /// the limits in the converters.
    /// </summary>
    public const string Usage = """
        ./play [SWITCHES]     opens the game, with its own server inside
        ./play content …      runs the content builder alone; --help lists its commands

          --size WxH          size of the window (1136x640)
          --data DIR          folder for the player's data. Without it they are in the system's usual place,
                              where --server keeps its own apart from the player's own save
          --server ADDRESS    plays against that server instead of the built-in one
          --store-key FILE    that server's store.key, without which nothing can be bought (build/server-data/store.key)
          --dev               development paths of the server, test screens, and message bodies at --log info
          --scene NAME        starts at that screen with a ready account and home below it; implies --dev.
                              Without --data the account is new each time, and no help opens by itself
          --seconds N         ends after N seconds
          --screenshot FILE   saves the first settled frame as a PNG and ends
          --gallery DIR       saves a picture of every screen and dialog, always of the same day, without a window;
                              ./play content sheets DIR/screens DIR/dialogs lays them side by side
          --script FILE       plays like a person; ends with 0, or with 1 and the line that failed
          --headless          no window, no sound, and as fast as it goes
          --day YYYY-MM-DD    with --headless: the afternoon of that day, always with the same luck
          --ids               rebuilds the pictures with their names printed on them, until a start without it
          --log LEVEL         info, warning, error or exception (warning)
          --help              this text

        A script has one command a line. Points are canvas units from the centre, y up: x -568…568, y -320…320.

          wait SCENE              until that screen runs, at most 90 s
          press BUTTON [ID]       the topmost button of that name and id, as soon as it can be pressed;
                                  a standard button of the engine goes by its object's name, a tool's by its label
          click X Y
          drag X Y X Y
          pull BUTTON ID X Y      drags that button there, as soon as it can be pressed
          wheel X Y NOTCHES       positive ones scroll down
          shift on|off            holds Shift, with which a drag is two fingers
          type TEXT
          key NAME                Enter, Escape, Backspace, Delete, Tab, Left, Right, Up, Down, Home, End,
                                  SelectAll, Copy, Cut or Paste
          pause SECONDS
          text TYPE/NAME          prints what the part with that tag shows
          expect TYPE/NAME TEXT   fails unless it shows that within 10 s; \n stands for a line break
          shot FILE               saves a PNG
          # comment
        """;

    /// <summary>With any of these there may be nobody to close a message box.</summary>
    private static readonly string[] SwitchesOfScripts = ["--script", "--headless", "--screenshot", "--gallery", "--seconds"];

    /// <summary>
    /// In pixels. SizeOf holds each side to 16 to 8192; the default is the canvas size.
    /// </summary>
    public (int Width, int Height) Size { get; init; } = ((int)Canvas.Size.X, (int)Canvas.Size.Y);

    /// <summary>
    /// Null lets DataFolder.Open choose: a temporary folder if Scene is set, else the usual place.
    /// A folder given here wins over both.
    /// </summary>
    public string? Data { get; init; }

    /// <summary>
    /// Null means the built-in server. Ends with a slash, as AddressOf sees to; its authority names
    /// the data folder kept for that server.
    /// </summary>
    public Uri? Server { get; init; }

    public string? StoreKey { get; init; }

    /// <summary>
    /// Also set by --scene and --gallery, and no switch turns it off again.
    /// </summary>
    public bool Dev { get; init; }

    /// <summary>
    /// Kept as typed; Parse does not check that there is such a screen.
    /// </summary>
    public string? Scene { get; init; }

    /// <summary>
    /// Infinity stands for no limit. It can only be the default, as SecondsOf takes finite numbers
    /// alone.
    /// </summary>
    public float Seconds { get; init; } = float.PositiveInfinity;

    public string? Screenshot { get; init; }

    /// <summary>
    /// Comes with a scene, a day, Dev and Headless, which Parse sets along with it.
    /// </summary>
    public string? Gallery { get; init; }

    public string? Script { get; init; }

    /// <summary>
    /// Day is refused without this.
    /// </summary>
    public bool Headless { get; init; }

    /// <summary>The day to play, which then always has the same luck.</summary>
    public DateOnly? Day { get; init; }

    public LogLevel Log { get; init; } = LogLevel.Warning;

    /// <summary>
    /// Parsing goes on after --help, so a wrong switch behind it still throws.
    /// </summary>
    public bool Help { get; init; }

    /// <summary>Whether a person is likely to sit before the game, whatever else is wrong with the switches.</summary>
    public static bool AreOfPlayer(IEnumerable<string> arguments) => !arguments.Intersect(SwitchesOfScripts).Any();

    /// <exception cref="FormatException">Says which switch is wrong.</exception>
    public static Options Parse(IEnumerable<string> arguments)
    {
        // Starts from the defaults; a switch that is not given leaves its property alone.
        var options = new Options();
        var rest = new Queue<string>(arguments);
        while (rest.TryDequeue(out var name))
        {
            // The later switch wins, even over what an earlier one implied: a --day before
            // --gallery gives way to the gallery's fixed day, while one after it stays.
            options = name switch
            {
                "--size" => options with { Size = SizeOf(Value()) },
                "--data" => options with { Data = Value() },
                "--server" => options with { Server = AddressOf(Value()) },
                "--store-key" => options with { StoreKey = Value() },
                "--dev" => options with { Dev = true },
                "--scene" => options with { Scene = Value(), Dev = true },
                "--seconds" => options with { Seconds = SecondsOf(Value()) },
                "--screenshot" => options with { Screenshot = Value() },
                "--gallery" => options with
                {
                    Gallery = Value(), Scene = nameof(DialogViewer), Dev = true, Headless = true, Day = Desktop.Gallery.Day,
                },
                "--script" => options with { Script = Value() },
                "--headless" => options with { Headless = true },
                "--day" => options with { Day = DayOf(Value()) },
                "--ids" => options,     // ./play has seen to it
                "--log" => options with { Log = NameOf<LogLevel>(Value()) },
                "--help" or "-h" => options with { Help = true },
                _ => throw new FormatException($"There is no switch {name}."),
            };

            // Takes the next argument off the queue, so that it is not read as a switch. An empty
            // one, or one with two dashes in front, counts as missing: "--data --dev" fails with
            // "--data needs a value." A single dash passes, so "-5" gets as far as the converter.
            string Value() => rest.TryDequeue(out var value) && value is not ("" or ['-', '-', ..])
                ? value
                : throw new FormatException($"{name} needs a value.");
        }

        // Checked once everything is read, so --day may stand before --headless.
        return options is { Day: not null, Headless: false } ? throw new FormatException("--day needs --headless.") : options;
    }

    /// <summary>
    /// Reads a decimal point whatever the system's language: "1.5" and "1e3" pass, "1,5" does not.
    /// "NaN" and "Infinity" can be parsed as floats, so the finite check has to turn them away.
    /// </summary>
    internal static float NumberOf(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw new FormatException($"{text} is not a number.");

    /// <summary>
    /// Zero is allowed; negative numbers are not.
    /// </summary>
    internal static float SecondsOf(string text) =>
        NumberOf(text) is >= 0 and var seconds ? seconds : throw new FormatException($"{text} is not a number of seconds.");

    /// <summary>
    /// Enum.TryParse would also take numbers such as "2" and lists with commas. The letters check
    /// rules those out, so only a single name passes, in any case: "warning" gives Warning. An
    /// empty text passes the check but fails to parse.
    /// </summary>
    internal static T NameOf<T>(string text) where T : struct, Enum =>
        text.All(char.IsLetter) && Enum.TryParse<T>(text, ignoreCase: true, out var value)
            ? value
            : throw new FormatException($"{text} is none of {string.Join(", ", Enum.GetNames<T>())}.");

    /// <summary>
    /// Exactly this form: "2026-5-13" fails for want of a zero, and "2026-02-30" because there is
    /// no such day.
    /// </summary>
    private static DateOnly DayOf(string text) =>
        DateOnly.TryParseExact(text, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
            ? day
            : throw new FormatException($"{text} is not a day such as 2026-05-13.");

    /// <summary>
    /// Needs exactly two parts, both within range. "1920x1080" gives (1920, 1080); "1920x" and
    /// "1x2x3" are refused.
    /// </summary>
    private static (int, int) SizeOf(string text) =>
        text.Split('x', 'X', '×') is [var first, var second] && Side(first) is { } width && Side(second) is { } height
            ? (width, height)
            : throw new FormatException($"{text} is not a size such as 1920x1080.");

    /// <summary>
    /// Null stands for text that is no whole number as well as for one out of range, so SizeOf has
    /// a single failure to report. Spaces around the number are accepted, as in "800 x 600".
    /// </summary>
    private static int? Side(string text) => int.TryParse(text, out var side) && side is >= 16 and <= 8192 ? side : null;

    /// <summary>
    /// Ends the address with exactly one slash. Without it, resolving a relative path against a
    /// base that ends in "game" would replace that last segment instead of going below it. Absolute
    /// addresses of other schemes, such as file, are refused.
    /// </summary>
    private static Uri AddressOf(string text) =>
        Uri.TryCreate(text.TrimEnd('/') + "/", UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
            ? address
            : throw new FormatException($"{text} is not an address such as http://127.0.0.1:8080.");
}
