/// <summary>Plays all that is heard: music, voices, effects and ambient sounds, each kind at its own volume.</summary>
public sealed partial class SoundManager : Immortal<SoundManager>
{
    public const int MAX_SOUND_SE = 10;
    public const int MAX_SOUND_ENV = 10;

    private readonly Dictionary<string, AudioSource> channels = [];
    private SoundSourceManager m_seSourceMgr = null!;
    private SoundSourceManager m_envSourceMgr = null!;

    public enum AUDIO_TYPE { BGM, SE, VOICE, ENV_SE, LENGTH }

    /// <summary>The fixed channels, by the names of <see cref="AUDIO_TYPE"/>. Effects and ambient sounds play on pools instead.</summary>
    public IReadOnlyDictionary<string, AudioSource> audioSources => channels;

    public float BGMVolume { get; set => field = Math.Clamp(value, 0, 1); } = 0.4f;

    public float SEVolume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    public float VoiceVolume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    public float EnvSEVolume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Applies to nothing.</summary>
    public float masterVolume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    public List<string> nameBGM { get; private set; } = [];

    public List<string> nameSE { get; private set; } = [];

    private static SoundResourceManager resourcesManager => SoundResourceManager.Instance;

    public void playSE(AudioClip? clip, bool loop, float volume)
    {
        m_seSourceMgr.Play(clip, loop, tag: null, SEVolume * volume);
        Show("Play SE: ", clip?.Name);
    }

    public void playSE(string name, bool loop, float volume) => playSE(name, tag: null, loop, volume);

    public void playSE(string name, string? tag, bool loop, float volume)
    {
        m_seSourceMgr.Play(SoundResourceManager.pathResidentSE + name, loop, tag, SEVolume * volume);
        Show("Play SE: ", name);
    }

    /// <summary>One of the effects that the start-up loads. Any other number plays nothing.</summary>
    public void playSEResident(int number, float volume = 1) => playSE(resourcesManager.GetDataSEResident(number), loop: false, volume);

    /// <summary>Without a tag, every effect.</summary>
    public void stopSE(string? tag = null) => m_seSourceMgr.Stop(tag);

    /// <summary>Without a tag, any effect. One that is still loading counts.</summary>
    public bool isPlaySE(string? tag = null) => m_seSourceMgr.IsPlaying(tag);

    /// <summary>Does nothing: an effect keeps the volume that it started with.</summary>
    public void SetSEValue(float volume) { }

    public void playEnvSE(string name, string? tag, float volume) =>
        m_envSourceMgr.Play(SoundResourceManager.pathResidentSE + name, loop: true, tag, EnvSEVolume * volume);

    public void stopEnvSE(string? tag = null) => m_envSourceMgr.Stop(tag);

    public bool isPlayEnvSE(string? tag = null) => m_envSourceMgr.IsPlaying(tag);

    /// <inheritdoc cref="SetSEValue"/>
    public void SetENVValue(float volume) { }

    /// <summary>Lists the sounds that are installed with the game, the music apart from the others.</summary>
    public IEnumerator ListInit()
    {
        var names = Host.Current.BuiltIn.NamesOf(SoundFile.Extension)
            .ToLookup(name => name.Contains("BGM", StringComparison.OrdinalIgnoreCase));
        (nameBGM, nameSE) = ([.. names[true]], [.. names[false]]);
        yield break;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        var root = new GameObject("SoundRoot", GameObject);
        for (var type = AUDIO_TYPE.BGM; type < AUDIO_TYPE.LENGTH; type++) channels[type.ToString()] = root.AddComponent<AudioSource>();
        m_seSourceMgr = new SoundSourceManager(MAX_SOUND_SE, root);
        m_envSourceMgr = new SoundSourceManager(MAX_SOUND_ENV, root);
    }

    protected override void Update()
    {
        if (isBGMRequested && resourcesManager.IsReadyBGM) StartBGM(resourcesManager.GetDataBGM());
        resourcesManager.GetDataSE();
        resourcesManager.GetDataEnvSE();
        if (resourcesManager.IsReadyVoice && !isVoicePaused) StartVoice(resourcesManager.GetDataVoice());
        if (playingVoiceBGM && !isPlayVoice() && !isPlayVoice3D()) RaiseBGM();
        m_seSourceMgr.Update();
        m_envSourceMgr.Update();
    }

    private static void Show(string what, string? name)
    {
        if (name != null) UIDebugTextManager.Existing?.SetLog(what + name);
    }
}
