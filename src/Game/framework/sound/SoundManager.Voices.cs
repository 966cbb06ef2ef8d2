using VeskNetwork.Manager;
using ZevLib;

public sealed partial class SoundManager
{
    /// <summary>Characters 16 and 17 are one person, who speaks as either.</summary>
    private const int TwoVoiced = 16;

    private readonly Dictionary<int, AudioSource> charaVoiceAudioSource = [];
    private AudioSource? charaVoiceAudioSourceExtra;
    private float playVoiceVolume = 1;
    private bool isVoicePaused;

    private AudioSource Voice => channels[nameof(AUDIO_TYPE.VOICE)];

    /// <summary>Takes the place of the voice that plays, and of one that is still loading.</summary>
    public void playVoice(AudioClip? clip, float volume)
    {
        playVoiceVolume = VoiceVolume * volume;
        resourcesManager.CancelVoice();
        StartVoice(clip);
    }

    /// <summary>Starts when the clip has come; until then, and if it is missing, <see cref="isPlayVoice"/> does not count it.</summary>
    /// <param name="name">With its whole path.</param>
    public void playVoice(string name, ResourceItem.LoadCompleteFunc? callback, object? userdata, float volume)
    {
        (playVoiceVolume, isVoicePaused) = (VoiceVolume * volume, false);
        resourcesManager.LoadVoice(name, callback, userdata);
    }

    public void stopVoice()
    {
        resourcesManager.CancelVoice();
        Voice.Stop();
    }

    /// <summary>Also holds back a voice that is still on its way.</summary>
    public void pauseVoice()
    {
        isVoicePaused = true;
        Voice.Pause();
    }

    public void resumeVoice()
    {
        isVoicePaused = false;
        Voice.Resume();
    }

    public bool isPlayVoice() => Voice.IsPlaying;

    public void SetVoiceValue(float volume) => Voice.Volume = volume;

    public void playSystemVoice(int character, int category, int number, float volume) =>
        playSystemVoice(character, category, number, callback: null, userdata: null, volume);

    /// <inheritdoc cref="playSystemVoice(int, string, ResourceItem.LoadCompleteFunc, object, float)"/>
    public void playSystemVoice(
        int character, int category, int number, ResourceItem.LoadCompleteFunc? callback, object? userdata, float volume)
    {
        var speaker = character == TwoVoiced ? Chance.UpTo(TwoVoiced, TwoVoiced + 1) : character;
        playSystemVoice(speaker, $"{category:000}_{number:0000}", callback, userdata, volume);
    }

    public void playSystemVoice(int character, string voiceName, float volume) =>
        playSystemVoice(character, voiceName, callback: null, userdata: null, volume);

    /// <summary>For a character whose voice the player has switched off nothing happens, not even the callback.</summary>
    public void playSystemVoice(int character, string voiceName, ResourceItem.LoadCompleteFunc? callback, object? userdata, float volume)
    {
        if (!LocalDataUtilty.CheckPlayVoice(character)) return;
        playVoice($"Sound/Voice/system/{character:000}/s{character:000}_{voiceName}", callback, userdata, volume);
    }

    /// <summary>Spoken by the player's favourite character, if the cache knows who that is.</summary>
    public void playSystemVoice(int category, int number, float volume)
    {
        if (ApiCaller.Instance.cache.TryGetFavoriteCharacter() is { } favourite)
            playSystemVoice((int)favourite.master_character.id, category, number, volume);
    }

    /// <summary>Gives a member of the cast a source of its own, for talks in which voices come from where their speakers stand.</summary>
    public void setCharaVoice(int character, AudioSource source)
    {
        if (character is (>= 1 and <= 17) or (>= 101 and <= 104)) charaVoiceAudioSource[character] = source;
    }

    public void resetCharaVoice()
    {
        charaVoiceAudioSource.Clear();
        charaVoiceAudioSourceExtra = null;
    }

    public void playVoice3D(AudioClip? clip, int character, float volume)
    {
        if (charaVoiceAudioSource.GetValueOrDefault(character) is { IsDestroyed: false } source) playVoice3D(clip, source, volume);
    }

    public void playVoice3D(AudioClip? clip, AudioSource source, float volume)
    {
        charaVoiceAudioSourceExtra = source;
        playVoiceVolume = VoiceVolume * volume;
        Speak(source, clip);
    }

    public bool isPlayVoice3D()
    {
        foreach (var source in charaVoiceAudioSource.Values)
        {
            if (source.IsPlaying) return true;
        }

        return charaVoiceAudioSourceExtra is { IsPlaying: true };
    }

    public void stop3DVoice()
    {
        foreach (var source in charaVoiceAudioSource.Values) source.Stop();
        charaVoiceAudioSourceExtra?.Stop();
    }

    private void StartVoice(AudioClip? clip) => Speak(Voice, clip);

    private void Speak(AudioSource source, AudioClip? clip)
    {
        (source.Clip, source.Loop, source.Volume) = (clip, false, playVoiceVolume);
        source.Play();
        Show("Play Voice: ", clip?.Name);
        LowerBGM();
    }
}
