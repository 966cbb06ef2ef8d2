public sealed partial class SoundManager
{
    public const float afterVoiceFadeBGMTime = 3;

    private float callersBGMVolume = 1;
    private float m_bgm_start_sec;
    private bool m_FadeInBGM;

    /// <summary>The music is lowered for a voice.</summary>
    private bool playingVoiceBGM;

    // What a screen does to the music after asking for it must still count when the clip has come.
    private bool isBGMRequested;
    private bool startsPaused;
    private bool restoresVolume;

    private bool isFadedOut;

    public enum FADE_TYPE { Fade_In, Fade_Out }

    /// <summary>The share of its volume that the music keeps under a voice.</summary>
    public float PlayingVoiceBGMVolume { get; set => field = Math.Clamp(value, 0, 1); } = 0.5f;

    /// <summary>Follows the option, or the next voice would bring back the volume that the player has just turned down.</summary>
    private float playBGMVolume => BGMVolume * callersBGMVolume;

    private AudioSource Music => channels[nameof(AUDIO_TYPE.BGM)];

    /// <summary>Starts when the clip has come. The piece that already plays goes on; stopped, paused or faded out, it comes back.</summary>
    /// <param name="fadeIn">It starts silent, for the caller to fade it in.</param>
    public void playBGM(string name, float volume, bool fadeIn, float startSeconds = 0)
    {
        (callersBGMVolume, m_FadeInBGM, m_bgm_start_sec) = (volume, fadeIn, startSeconds);
        (isBGMRequested, startsPaused, restoresVolume) = (true, false, isFadedOut);
        resourcesManager.LoadBGM(name);
    }

    public void stopBGM()
    {
        isBGMRequested = false;
        Music.Stop();
    }

    public void pauseBGM()
    {
        startsPaused = true;
        Music.Pause();
    }

    public void resumeBGM()
    {
        startsPaused = false;
        Music.Resume();
    }

    public bool isPlayBGM() => Music.IsPlaying;

    public void SetBGMValue(float volume) => Music.Volume = volume;

    /// <summary>Takes over from a fade that is running. Faded out, the music plays on unheard.</summary>
    public void playBGMFade(FADE_TYPE type, float seconds)
    {
        (isFadedOut, restoresVolume) = (type != FADE_TYPE.Fade_In, false);
        Tween.StopAll(GameObject);
        var from = Music.Volume;
        Tween.Value(GameObject, 0, 1, new TweenTime(seconds), Step);

        void Step(float share) => SetBGMValue(float.Lerp(from, isFadedOut ? 0 : playBGMVolume, share));
    }

    private void StartBGM(AudioClip? clip)
    {
        isBGMRequested = false;
        var goesOn = clip == Music.Clip && (Music.IsPlaying || Music.IsPaused);
        if (!goesOn || restoresVolume)
        {
            (playingVoiceBGM, isFadedOut) = (false, isFadedOut && !restoresVolume);
            Tween.StopAll(GameObject);
            SetBGMValue(m_FadeInBGM || isFadedOut ? 0 : playBGMVolume);
        }

        if (!goesOn)
        {
            Music.Clip = clip;
            Music.Loop = true;
            Music.Position = m_bgm_start_sec;
            Music.Play();
            Show("Play BGM: ", clip?.Name);
        }

        if (startsPaused) Music.Pause();
        else Music.Resume();
    }

    /// <summary>Music that was faded out stays so: a voice neither raises it to the lowered volume nor brings it back.</summary>
    private void LowerBGM()
    {
        if (playVoiceVolume == 0) return;       // it would make room for somebody whom the player has silenced
        playingVoiceBGM = true;
        if (isFadedOut) return;
        Tween.StopAll(GameObject);
        SetBGMValue(PlayingVoiceBGMVolume * playBGMVolume);
    }

    private void RaiseBGM()
    {
        playingVoiceBGM = false;
        if (!isFadedOut) playBGMFade(FADE_TYPE.Fade_In, afterVoiceFadeBGMTime);
    }

    /// <summary>A fade as a story stores it.</summary>
    public sealed class fadeData
    {
        public FADE_TYPE fadeType;
        public float fadeTime;
    }
}
