using static SoundManager;

namespace Game.Tests;

public sealed class SoundManagerTests
{
    private const int Rate = 8000;

    private static readonly AudioClip OneSecond = new(new short[Rate], 1, Rate);

    private ArchiveServer server = null!;
    private TestGame game = null!;

    private static SoundManager Sound => SoundManager.Instance;

    private static AudioSource Music => Sound.audioSources["BGM"];

    private static List<string> Heard =>
        [.. from source in Music.GameObject.Components.OfType<AudioSource>() where source.IsPlaying select source.Clip!.Name];

    [SetUp]
    public void Start()
    {
        server = new ArchiveServer();
        foreach (var name in new[] { "a", "b", "c" }) server.Put(SoundFile.Write(name, new AudioClip(new short[10 * Rate], 1, Rate)));
        server.Files["missing.bundle"] = server.Files["missing.bundle.manifest"] = null;
        game = server.StartGame();
    }

    [TearDown]
    public void Stop() => game.Dispose();

    [Test]
    public void Music_ducks_under_a_voice_and_comes_back_in_three_seconds_to_the_volume_of_the_options()
    {
        PlayMusic("a");
        Sound.playVoice(OneSecond, 1);
        List<float> volumes = [Music.Volume];
        game.Pause(2.5f);
        volumes.Add(Music.Volume);
        game.Pause(1.5f);
        volumes.Add(Music.Volume);

        Sound.BGMVolume = 0.1f;
        Sound.playVoice(OneSecond, 1);
        game.Pause(4);
        Assert.That(volumes.Append(Music.Volume), Is.EqualTo(new[] { 0.2f, 0.3f, 0.4f, 0.1f }).Within(0.005));

        Sound.VoiceVolume = 0;
        Sound.playVoice(OneSecond, 1);
        Assert.That(Music.Volume, Is.EqualTo(0.1f).Within(0.005), "for a voice that nobody hears");
    }

    [TestCase("nothing", 2)]
    [TestCase("fade", 2)]
    [TestCase("pause", 1)]
    [TestCase("stop", 0)]
    public void The_same_piece_asked_for_again_is_heard_and_begins_anew_only_after_a_stop(string meanwhile, float position)
    {
        PlayMusic("a");
        game.Pause(1);
        if (meanwhile == "fade") Sound.playBGMFade(FADE_TYPE.Fade_Out, 0.5f);
        if (meanwhile == "pause") Sound.pauseBGM();
        if (meanwhile == "stop") Sound.stopBGM();
        game.Pause(1);
        Assert.That(Music is { IsPlaying: true, Volume: > 0 }, Is.EqualTo(meanwhile == "nothing"));

        Sound.playBGM("a", 1, fadeIn: false);
        game.Step();
        Assert.That((Music.IsPlaying, Music.Volume), Is.EqualTo((true, 0.4f)));
        Assert.That(Music.Position, Is.EqualTo(position).Within(0.05));
    }

    [Test]
    public void A_fade_out_wins_over_the_return_after_a_voice_and_over_the_next_voice()
    {
        PlayMusic("a");
        Sound.playVoice(OneSecond, 1);
        game.Pause(1.5f);
        Sound.playBGMFade(FADE_TYPE.Fade_Out, 0.5f);
        Sound.playVoice(OneSecond, 1);
        game.Pause(5);
        Assert.That((Music.IsPlaying, Music.Volume), Is.EqualTo((true, 0f)));
    }

    [Test]
    public void Only_the_last_piece_stays_loaded()
    {
        PlayMusic("a");
        Sound.playBGM("b", 1, fadeIn: false);
        PlayMusic("c");
        Assert.That(AssetBundleManager.GetAllAssetBundleName().Intersect(["a", "b", "c"]), Is.EqualTo(new[] { "c" }));
    }

    [Test]
    public void What_is_stopped_before_its_clip_has_come_never_starts()
    {
        server.HoldsBack = "a.bundle";
        Sound.playBGM("a", 1, fadeIn: false);
        Sound.playVoice("Sound/SE/a", null, null, 1);
        Sound.playSE("a", "door", loop: true, 1);
        game.Pause(1);
        Assert.That(Sound.isPlaySE("door"));

        Sound.stopBGM();
        Sound.stopVoice();
        Sound.stopSE("door");
        Sound.playSE("b", loop: false, 1);      // on the source that has just come free
        server.Answer();
        game.Pause(1);
        Assert.That(Heard, Is.EqualTo(new[] { "b" }));
    }

    [Test]
    public void An_eleventh_effect_is_refused_until_one_has_ended()
    {
        for (var i = 0; i < MAX_SOUND_SE; i++) Sound.playSE(OneSecond, loop: i > 0, 1);
        Sound.playSE("a", "late", loop: false, 1);
        Assert.That(Sound.isPlaySE("late"), Is.False);

        game.Pause(1);
        Sound.playSE("a", "late", loop: false, 1);
        Assert.That(Sound.isPlaySE("late"));
        Sound.stopSE("");
        Assert.That(Heard, Is.Empty);
    }

    [Test]
    public void A_second_sound_under_one_tag_takes_the_place_of_the_first()
    {
        Sound.playEnvSE("a", "wind", 1);
        game.Pause(1);
        Sound.playEnvSE("b", "wind", 1);
        game.Pause(1);
        Assert.That(Heard, Is.EqualTo(new[] { "b" }));
    }

    [Test]
    public void A_missing_clip_has_finished_at_once_even_if_it_was_to_loop()
    {
        Sound.playEnvSE("missing", "wind", 1);
        Assert.That(game.WaitUntil(() => !Sound.isPlayEnvSE("wind")), Is.LessThan(10));
    }

    [Test]
    public void Music_that_did_not_come_is_fetched_again_at_the_next_request()
    {
        Sound.playBGM("missing", 1, fadeIn: false);
        game.Pause(1);
        server.Put(SoundFile.Write("missing", OneSecond));
        PlayMusic("missing");
        Assert.That(Sound.isPlayBGM());
    }

    [Test]
    public void Character_16_speaks_with_both_her_voices()
    {
        foreach (var name in new[] { "s016_006_0020", "s017_006_0020" }) server.Put(SoundFile.Write(name, OneSecond));
        HashSet<string> spoken = [];
        for (var i = 0; i < 20; i++)
        {
            Sound.playSystemVoice(16, 6, 20, (item, _) => spoken.Add(item.fileName), null, 1);
            game.WaitUntil(Sound.isPlayVoice);
            Sound.stopVoice();
        }

        Assert.That(spoken, Is.EquivalentTo(new[] { "Sound/Voice/system/016/s016_006_0020", "Sound/Voice/system/017/s017_006_0020" }));
    }

    [Test]
    public void A_voice_that_the_player_has_switched_off_is_not_even_loaded()
    {
        server.Put(SoundFile.Write("s004_006_0040", OneSecond));
        LocalDataUtilty.LoadDataSet(0).option.charaData = [new() { charaID = ShopVoice.VOICE_CHARA, VoiceON = false }];
        ShopVoice.PlayWelcomVoice(isEvent: true);
        game.Pause(1);
        Assert.That(server.Asked, Is.Empty);
    }

    private void PlayMusic(string name)
    {
        Sound.playBGM(name, 1, fadeIn: false);
        game.WaitUntil(() => Music.Clip?.Name == name);
    }
}
