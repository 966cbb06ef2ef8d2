/*
 * Checks scores, instruments, effects and voices by working out their notes or sound and measuring
 * the result. Several tests alter the small score Tiny with Replace and pass it through
 * Arrangement.Of, then through Band.Play where the sound itself matters. Others go through the
 * scores, effects and speakers of the repository.
 */
using ContentBuilder;
using ContentBuilder.Sound;

namespace Tools.Tests;

public sealed class SoundTests
{
    /// <summary>
    /// At 240 beats a minute a bar of four beats lasts one second, so the two bars of [A], played
    /// twice, take four. The tests replace exact pieces of this text; if its spacing changes, a
    /// Replace may find nothing and leave the score as it was.
    /// </summary>
    private const string Tiny = """
        tempo 240
        part melody piano
        part pad pad wide
        play A A
        [A]
        chords | C | Am7 |
        melody | G4 _ . D5 | E5 |
        pad    | x |
        """;

    private static readonly Sources Sources = new(Sources.FindRoot());

    [Test]
    public void No_score_has_a_clash()
    {
        Assert.That(Score.Files(Sources).SelectMany(path => MusicChecks.Clashes(Arrangement.Of(Sources.Text(path), path))), Is.Empty);
        // This proves that the check can find something: E5 and F5 together are a semitone apart.
        Assert.That(MusicChecks.Clashes(Arrangement.Of(Tiny.Replace("E5", "E5+F5"), "tiny")), Is.Not.Empty);
    }

    /// <summary>One is glad to meet them again only where they are rare.</summary>
    [Test]
    public void Only_the_title_a_victory_and_what_touches_ring_the_four_bells() =>
        Assert.That(
            from path in Score.Files(Sources) let piece = Arrangement.Of(Sources.Text(path), path)
            where MusicChecks.Bells(piece) > 0 select piece.Score.Name,
            Is.EquivalentTo(["title", "033_win", "story_touching"]));

    [Test]
    public void Signs_in_brackets_share_the_time_of_one_and_a_note_is_held_over_the_bar()
    {
        // The bracket splits beat 1 into halves, the dot leaves beat 2 silent, and D5 starts at 3.
        // The second bar has two signs of two beats each: the first holds D5 until 6, which makes
        // its length 3, and E5 fills the rest.
        var notes = Arrangement.Of(Tiny.Replace("G4 _ . D5 | E5", "G4 (A4 B4) . D5 | _ E5"), "tiny").Notes;
        // Starts below 8 keep to the first playing of [A].
        Assert.That(
            notes.Where(note => note.Part.Name == "melody" && note.Start < 8).Select(note => (note.Start, note.Length)),
            Is.EqualTo([(0.0, 1.0), (1, 0.5), (1.5, 0.5), (3, 3), (6, 2)]));
    }

    /// <summary>
    /// The empty setting leaves a blank first line, which the score has to allow.
    /// </summary>
    [TestCase("")]
    [TestCase("loop 3")]
    public void A_piece_is_as_loud_as_all_others_and_goes_round_without_a_click(string setting)
    {
        var wave = Band.Play(Arrangement.Of($"{setting}\n{Tiny}", "tiny"));
        Assert.That(Loudness.Of(wave), Is.EqualTo(Band.Lufs).Within(0.5));
        Assert.That(MusicChecks.Seam(wave), Is.LessThan(1));
        Assert.That(MusicChecks.Seam(wave with { LoopStart = 1.1 }), Is.GreaterThan(1), "The check would miss a wrong loop point.");
    }

    [Test]
    public void A_piece_that_stories_begin_in_its_softest_part_is_as_loud_there_as_others()
    {
        // The tempo becomes ten times slower, so each section lasts 20 seconds. [B] takes over the
        // notes of [A] at loudness 2 and is the section with the star.
        var piece = Arrangement.Of(Tiny.Replace("240", "24").Replace("play A A", "play A B*") + "\n[B like A]\nloud | 2 |", "tiny");
        Assert.That(Band.WhereStoriesBegin(Band.Play(piece), piece.Score), Is.EqualTo([Band.Lufs]).Within(0.5));
    }

    [Test]
    public void Every_instrument_is_in_tune()
    {
        // Drums are left out, as they have no pitch to check.
        foreach (var instrument in Instruments.ByName.Keys.Except([Instruments.Drums]))
        {
            // Bass and bells are tried at pitches of their own, the bass lower and the bells
            // higher; the other instruments share three.
            int[] pitches = instrument switch { "bass" => [34, 46], "bells" => [72, 93], _ => [48, 62, 83] };
            // A semitone has 100 cents, so less than 8 either way is allowed.
            Assert.That(pitches.Select(pitch => Math.Abs(MusicChecks.Cents(instrument, pitch))), Is.All.LessThan(8), instrument);
        }
    }

    /// <summary>
    /// The number in this message is the line within Tiny, whose third line names the instrument of
    /// the pad.
    /// </summary>
    [TestCase("pad pad", "pad organ", "tiny:3: There is no instrument called \"organ\".")]
    [TestCase("Am7", "Am8", "tiny: There is no chord called \"Am8\".")]
    [TestCase("G4", "H4", "tiny: \"H\" is no note.")]
    [TestCase("G4 _", "(G4 _", "tiny: A bracket stays open in \"(G4 _ . D5\".")]
    [TestCase("play A A", "play A B", "tiny: There is no section [B].")]
    [TestCase("| x |", "| x | x | x |", "tiny: [A]: the bars of \"pad\" don't fit into 2.")]
    public void A_mistake_in_a_score_is_named(string right, string wrong, string message) =>
        Assert.That(
            () => Arrangement.Of(Tiny.Replace(right, wrong), "tiny"),
            Throws.TypeOf<InvalidDataException>().With.Message.EqualTo(message));

    /// <summary>
    /// This relies on the order of Effect.All: a longer effect placed among the first nine would
    /// fail here.
    /// </summary>
    [Test]
    public void The_sounds_of_buttons_and_windows_are_short() =>
        Assert.That(Effect.All(Sources).Take(9).Select(effect => effect.Play().Seconds), Is.All.InRange(0.01, 0.3));

    [Test]
    public void The_rain_is_as_loud_at_its_seam_as_anywhere()
    {
        var rain = Effect.All(Sources).Single(effect => effect.Name == "env_rain").Play();
        // Adding 1 rounds the size up, so there are at most 24 parts: 240 samples give parts of
        // 11, which makes 22, the last one shorter.
        var levels = rain.Channels[0].Chunk(rain.Length / 24 + 1).Select(part => part.Average(Math.Abs)).ToList();
        // The rain loops from its very start, so its first and last parts meet at the seam.
        // Neither may fade: the quietest part must exceed three quarters of the loudest.
        Assert.That((rain.LoopStart, levels.Min() > 0.75 * levels.Max()), Is.EqualTo((0, true)));
    }

    [TestCase("おう。", 1, 0.5)]
    [TestCase("おはよう。朝はごはん派？", 2, 1.4)]
    [TestCase("今日よかったこと、三つ教えて。二つでもいいよ。一つは、わたしが足すから。", 1, 2.5)]
    public void Lips_open_once_for_each_phrase_and_in_a_long_line_only_for_the_first(string text, int phrases, double seconds)
    {
        var voice = new Speaker(Id: 1, Pitch: 1, Pace: 1).Say(text);
        Assert.That(voice.Seconds, Is.EqualTo(seconds).Within(0.2));
        // The array holds two entries for each phrase, hence the division.
        Assert.That(GetAudioVolume.GetLipSyncSec(voice.ToClip()).Length / 2, Is.EqualTo(phrases));
    }

    /// <summary>Characters 16 and 17 are one person.</summary>
    [Test]
    public void Nobody_sounds_like_somebody_else() =>
        Assert.That(VoiceChecks.Alike(Speaker.Cast(Sources).Values).Except([(16, 17)]), Is.Empty);
}
