using ZevLib;

/// <summary>Loads sounds, in a queue of its own so that no picture holds them up, and keeps the effects that every screen needs.</summary>
public sealed class SoundResourceManager : ResourceManager
{
    public const string pathBGMName = "Sound/BGM/";
    public const string pathResidentSE = "Sound/SE/";

    private static readonly int[] ResidentNumbers = [1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 12, 13, 14, 15, 16, 25, 29, 32];

    private readonly Dictionary<int, ResourceItem> m_sound_resident = [];
    private ResourceItem? m_LoadBGM;
    private ResourceItem? m_LoadBGMTemp;
    private ResourceItem? m_LoadVoice;
    private ResourceItem? m_LoadSE;
    private ResourceItem? m_LoadEnvSE;

    public static new SoundResourceManager Instance => Immortal<SoundResourceManager>.Instance;

    public bool IsReadyBGM => m_LoadBGM is { IsComplete: true };

    public bool IsLoadingBGM => m_LoadBGM is { IsComplete: false };

    public bool IsReadyVoice => m_LoadVoice is { IsComplete: true };

    public bool IsLoadingVoice => m_LoadVoice is { IsComplete: false };

    public bool IsReadySE => m_LoadSE is { IsComplete: true };

    public bool IsLoadingSE => m_LoadSE is { IsComplete: false };

    public bool IsReadyEnvSE => m_LoadEnvSE is { IsComplete: true };

    public bool IsLoadingEnvSE => m_LoadEnvSE is { IsComplete: false };

    public bool IsLoadingSEResident => m_sound_resident.Values.Any(static item => !item.IsComplete);

    /// <summary>Also true before they were asked for, and when some are missing.</summary>
    public bool IsReadySEResident => !IsLoadingSEResident;

    /// <summary>The music asked for before is kept until this one is handed over.</summary>
    public void LoadBGM(string name)
    {
        var oldest = m_LoadBGMTemp;
        (m_LoadBGMTemp, m_LoadBGM) = (m_LoadBGM, Load(pathBGMName + name, isBundle: true));
        Unload(oldest);
    }

    public AudioClip? GetDataBGM()
    {
        if (m_LoadBGM is not { IsComplete: true } music) return null;
        Unload(m_LoadBGMTemp);
        m_LoadBGMTemp = null;
        return music.GetResource<AudioClip>() ?? Take(ref m_LoadBGM);
    }

    /// <summary>Voices are never given back, so a repeated one needs no load.</summary>
    /// <param name="callback">Not for a voice that was cancelled or overtaken by another: nobody will hear it.</param>
    public void LoadVoice(string name, ResourceItem.LoadCompleteFunc? callback, object? userdata)
    {
        var asked = m_LoadVoice = Load(name, isBundle: true);
        asked.LoadFuncEntry((voice, data) =>
        {
            if (m_LoadVoice == asked) callback?.Invoke(voice, data);
        }, userdata);
    }

    public AudioClip? GetDataVoice() => Take(ref m_LoadVoice);

    /// <summary>The voice that is on its way will not be handed over.</summary>
    public void CancelVoice() => m_LoadVoice = null;

    public void LoadSE(string name) => m_LoadSE = Load(pathResidentSE + name, isBundle: true);

    public AudioClip? GetDataSE() => Take(ref m_LoadSE);

    public void LoadEnvSE(string name) => m_LoadEnvSE = Load(pathResidentSE + name, isBundle: true);

    public AudioClip? GetDataEnvSE() => Take(ref m_LoadEnvSE);

    /// <summary>All at once, since the start waits for the last of them.</summary>
    public void LoadSEResident()
    {
        foreach (var number in ResidentNumbers)
            LoadStart(m_sound_resident[number] = Load($"{pathResidentSE}se_{number:0000}", isBundle: true));
    }

    public AudioClip? GetDataSEResident(int number) => m_sound_resident.GetValueOrDefault(number)?.GetResource<AudioClip>();

    private AudioClip? Take(ref ResourceItem? slot)
    {
        if (slot is not { IsComplete: true } item) return null;
        slot = null;
        var clip = item.GetResource<AudioClip>();
        if (clip == null) Unload(item);       // so that the next request tries again
        return clip;
    }
}
