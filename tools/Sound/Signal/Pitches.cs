namespace ContentBuilder.Sound;

/// <summary>Pitches count half tones as MIDI does: C4 is 60.</summary>
internal static class Pitches
{
    private static readonly string[] Names = ["C", "C#", "D", "Eb", "E", "F", "F#", "G", "Ab", "A", "Bb", "B"];

    public static double Frequency(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    public static string NameOf(int pitch) => Names[pitch % 12] + (pitch / 12 - 1);

    public static int Parse(string name) => name is [_, .., >= '0' and <= '9']
        ? 12 * (name[^1] - '0' + 1) + Step(name[..^1])
        : throw new FormatException($"\"{name}\" is no note.");

    /// <summary>The place in the octave: C is 0, B is 11.</summary>
    public static int Step(string name)
    {
        if (name is not ([>= 'A' and <= 'G'] or [>= 'A' and <= 'G', '#' or 'b'])) throw new FormatException($"\"{name}\" is no note.");
        var shift = name switch { [_, '#'] => 1, [_, 'b'] => 11, _ => 0 };
        return (Array.IndexOf(Names, name[..1]) + shift) % 12;
    }
}
