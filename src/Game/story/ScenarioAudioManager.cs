/*
 * Plays a story's sounds in two ways. The Async methods use the sources that Start adds to this
 * object, while most others pass straight to the SoundManager. playBGM only begins a load and
 * notes the volume; Update watches for its end and then hands the clip to AsyncBGM.
 */
using ZevLib;

namespace CutSceneMaker;

/// <summary>A story's way to the sound manager, and three sources of its own that end with the story.</summary>
public sealed class ScenarioAudioManager : Component
{
    /// <summary>
    /// Empty until Start has run; a lookup before that throws.
    /// </summary>
    private readonly Dictionary<string, AudioSource> sources = [];
    /// <summary>
    /// Set only while music is awaited. A second playBGM replaces it, and the first clip is then
    /// not played.
    /// </summary>
    private ResourceItem? loadingBGM;
    /// <summary>
    /// Kept from the request until the clip arrives. AsyncBGM uses the latest value even when
    /// called directly.
    /// </summary>
    private float playBGMVolume = 1;

    /// <summary>
    /// LENGTH only ends the loop in Start and has no source.
    /// </summary>
    public enum AUDIO_TYPE { BGM, SE, VOICE, LENGTH }

    public enum FADE_TYPE { Fade_In, Fade_Out }

    /// <summary>By the names of <see cref="AUDIO_TYPE"/>.</summary>
    public IReadOnlyDictionary<string, AudioSource> audioSoureces => sources;

    public float masterVolume { get; set => field = Math.Clamp(value, 0, 1); }

    /// <summary>
    /// Read when playBGM is called: 0.5 here and a volume of 0.8 give 0.4. A later change does not
    /// reach music already requested.
    /// </summary>
    public float BGMVolume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    public float SEVolume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    public float VoiceVolume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    // A story names its sounds itself, so these tables stay empty.
    public List<string> nameBGM { get; } = [];

    public List<string> nameSE { get; } = [];

    public List<string> nameVoice { get; } = [];

    public Dictionary<string, string> SE_NameDict { get; } = [];

    public bool isInit => false;

    public bool isLoading => false;

    private static SoundManager Sound => SoundManager.Instance;

    /// <summary>On its own source, once the archive of that name has come. With a fade-in it starts silent.</summary>
    public void playBGM(string name, float volume, bool fadeIn)
    {
        playBGMVolume = fadeIn ? 0 : BGMVolume * volume;
        loadingBGM = ResourceManager.Instance.Load(name, isBundle: true, tag: VeskSceneBase.RESOURCE_HASH_TAG);
    }

    public void AsyncBGM(AudioClip? clip) => Play(AUDIO_TYPE.BGM, clip, loop: true, playBGMVolume);

    public void AsyncSE(AudioClip? clip) => sources[nameof(AUDIO_TYPE.SE)].PlayOneShot(clip);

    public void AsyncVoice(AudioClip? clip) => Play(AUDIO_TYPE.VOICE, clip, loop: false, volume: 1);

    /// <summary>
    /// The number is read by the SoundManager's own FADE_TYPE, not the one above, and the cast does
    /// not check its range.
    /// </summary>
    public void playBGMFade(int fadeType, float time) => Sound.playBGMFade((SoundManager.FADE_TYPE)fadeType, time);

    public void SetBGMValue(float volume) => Sound.BGMVolume = volume;

    public void stopBGM() => Sound.stopBGM();

    public void pauseBGM() => Sound.pauseBGM();

    public void resumeBGM() => Sound.resumeBGM();

    public bool isPlayBGM() => Sound.isPlayBGM();

    public void playSE(string name, float volume) => Sound.playSE(name, loop: false, volume);

    public void stopSE() => Sound.stopSE();

    public bool isPlaySE() => Sound.isPlaySE();

    public void playVoice(AudioClip? clip, float volume) => Sound.playVoice(clip, volume);

    public void playVoice(string name, float volume) => Sound.playVoice(name, callback: null, userdata: null, volume);

    public void stopVoice() => Sound.stopVoice();

    public bool isPlayVoice() => Sound.isPlayVoice();

    public void ListInitStart() { }

    public void ListInit() { }

    protected override void Start()
    {
        // The keys are the enum's names, the same that nameof and Play use to look them up.
        for (var type = AUDIO_TYPE.BGM; type < AUDIO_TYPE.LENGTH; type++) sources[$"{type}"] = GameObject.AddComponent<AudioSource>();
    }

    protected override void Update()
    {
        // The pattern also returns when nothing is being loaded.
        if (loadingBGM is not { IsComplete: true }) return;
        AsyncBGM(loadingBGM.GetResource<AudioClip>());
        // Otherwise the music would start afresh on every frame.
        loadingBGM = null;
    }

    private void Play(AUDIO_TYPE type, AudioClip? clip, bool loop, float volume)
    {
        var source = sources[$"{type}"];
        (source.Clip, source.Loop, source.Volume) = (clip, loop, volume);
        source.Play();
    }
}
