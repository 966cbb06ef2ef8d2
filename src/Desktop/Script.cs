namespace Desktop;

/// <summary>A list of things to do in the game, one a line. <see cref="Options.Usage"/> names the commands.</summary>
public sealed class Script
{
    private readonly List<(string Place, Action<Driver> Run)> lines = [];

    /// <summary>Reads all of it, so that a slip in the last line does not cost a whole run.</summary>
    /// <exception cref="FormatException">Names the line.</exception>
    public Script(string name, string text, TextWriter output)
    {
        foreach (var (index, line) in text.Split('\n', StringSplitOptions.TrimEntries).Index())
        {
            if (line is "" or ['#', ..]) continue;
            var place = $"{name}:{index + 1}: {line}";
            try
            {
                lines.Add((place, Parse(line, output)));
            }
            catch (FormatException error)
            {
                throw new FormatException($"{place}\n{error.Message}");
            }
        }
    }

    /// <exception cref="PlayException">Names the line.</exception>
    public void Play(Driver driver)
    {
        foreach (var (place, run) in lines)
        {
            try
            {
                run(driver);
            }
            catch (Exception error) when (error is PlayException or IOException or UnauthorizedAccessException)
            {
                throw new PlayException($"{place}\n{error.Message}");
            }
        }
    }

    private static Action<Driver> Parse(string line, TextWriter output)
    {
        switch (line.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries))
        {
            case ["wait", var scene]:
                return driver => driver.WaitForScene(scene);
            case ["press", var button, var number] when int.TryParse(number, out var id):
                return driver => driver.Press(button, id: id);
            case ["press", _, ..]:
                return driver => driver.Press(Rest(line, words: 1));
            case ["click", var x, var y]:
                var point = Point(x, y);
                return driver => driver.Click(point.X, point.Y);
            case ["drag", var x, var y, var toX, var toY]:
                var (from, to) = (Point(x, y), Point(toX, toY));
                return driver => driver.Drag(from, to, frames: 12);
            case ["pull", var part, var number, var x, var y]:
                var (row, place) = ((int)Options.NumberOf(number), Point(x, y));
                return driver => driver.Pull(part, row, place);
            case ["wheel", var x, var y, var number]:
                var (over, notches) = (Point(x, y), Options.NumberOf(number));
                return driver =>
                {
                    driver.Wheel(over, notches);
                    driver.Step();      // as a pinch it takes two frames
                };
            case ["shift", var state and ("on" or "off")]:
                return driver => driver.Host.Input.Shift(state == "on");
            case ["type", _, ..]:
                return driver => driver.Type(Rest(line, words: 1));
            case ["key", var name]:
                var key = Options.NameOf<Key>(name);
                return driver => driver.Hit(key);
            case ["pause", var number]:
                var seconds = Options.SecondsOf(number);
                return driver => driver.Pause(seconds);
            case ["text", var part]:
                return driver => output.WriteLine(driver.WaitAndRead(part));
            case ["expect", var part, ..]:
                return driver => driver.Expect(part, Rest(line, words: 2).Replace("\\n", "\n"));
            case ["shot", _, ..]:
                return driver => driver.Shot(Rest(line, words: 1));
            default:
                throw new FormatException("That is no command; --help lists them.");
        }
    }

    private static Vector2 Point(string x, string y) => new(Options.NumberOf(x), Options.NumberOf(y));

    /// <summary>What follows the first words, with its own blanks.</summary>
    private static string Rest(string line, int words) =>
        line.Split([' ', '\t'], words + 1, StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(words) ?? "";
}
