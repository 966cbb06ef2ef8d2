namespace Game.Tests;

public sealed class GetAudioVolumeTests
{
    [TestCase(new[] { 0.01, 0.01, 0.05, 0.05, 0.05, 0.01 }, new[] { 0.2f, 0.3f, 0.1f })]
    [TestCase(new[] { 0.021, 0.019 }, new[] { 0, 0.1f, 0.1f })]
    [TestCase(new double[0], new float[0])]
    public void Lips_follow_whole_tenths_of_a_second_and_begin_shut(double[] levels, float[] runs)
    {
        // Stereo, the ears against each other, and a loud twentieth of a second at the end that must not count.
        var samples = levels.SelectMany(level => Frames(level, 2205)).Concat(Frames(0.9, 1100));
        Assert.That(GetAudioVolume.GetLipSyncSec(new AudioClip([.. samples], channels: 2, frequency: 22050)), Is.EqualTo(runs));
    }

    private static IEnumerable<short> Frames(double level, int count) =>
        Enumerable.Range(0, 2 * count).Select(i => (short)((i % 2 == 0 ? level : -level) * 32768));
}
