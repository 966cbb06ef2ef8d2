namespace ContentBuilder.Sound;

/// <summary>Whether one knows people with closed eyes.</summary>
internal static class VoiceChecks
{
    private const double HalfTone = 1;
    private const double Decibels = 3;

    /// <summary>All say the same. Alike are two within half a tone whose octaves from 1 to 4 kHz lie within 3 dB.</summary>
    public static List<(int One, int Other)> Alike(IEnumerable<Speaker> speakers)
    {
        var heard = speakers.AsParallel().AsOrdered().Select(speaker => (speaker.Id, speaker.HalfTones, Colour: Colour(speaker))).ToList();
        return
        [
            .. from one in heard
               from other in heard
               where one.Id < other.Id && Math.Abs(one.HalfTones - other.HalfTones) < HalfTone
               where one.Colour.Zip(other.Colour, (a, b) => Math.Abs(a - b)).Max() < Decibels
               select (one.Id, other.Id),
        ];
    }

    private static double[] Colour(Speaker speaker) => [.. Spectrum.Octaves(speaker.Say("あのえんのいいあさです。")).Skip(4).Take(3)];
}
