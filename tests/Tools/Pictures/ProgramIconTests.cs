/*
 * Decodes the stored icon and one drawn afresh from the sources, and compares them byte by byte
 * within a small tolerance.
 */
using SkiaSharp;

namespace ContentBuilder.Tests;

public class ProgramIconTests
{
    [Test]
    public void The_program_has_the_icon_that_is_drawn_today()
    {
        var sources = new Sources(Sources.FindRoot());
        using var kept = SKBitmap.Decode(sources.FullPath(ProgramIcon.Path));
        using var drawn = SKBitmap.Decode(ProgramIcon.Draw(sources, ProgramIcon.LargestSize));
        // The sizes must match first, since Zip stops at the shorter array.
        Assert.That((kept.Width, kept.ByteCount), Is.EqualTo((ProgramIcon.LargestSize, drawn.ByteCount)));

        // Processors round a little differently.
        var differences = kept.Bytes.Zip(drawn.Bytes, (a, b) => Math.Abs(a - b));
        Assert.That(differences.Max(), Is.LessThan(8), "./play content icon draws it anew");
    }
}
