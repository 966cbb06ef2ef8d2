namespace Engine;

/// <summary>Plays one clip at a time, once or round and round. It never starts by itself, and stops when it is switched off.</summary>
public sealed class AudioSource : Component
{
    private Playback? playback;
    private float startSeconds;

    /// <summary>Another clip ends the one that plays.</summary>
    [Stored]
    public AudioClip? Clip
    {
        get;
        set
        {
            if (field != value) Close();
            field = value;
        }
    }

    /// <summary>Counts from the next <see cref="Play"/>.</summary>
    [Stored]
    public bool Loop { get; set; }

    /// <summary>From 0 to 1. At 0 it still plays.</summary>
    [Stored]
    public float Volume
    {
        get;
        set
        {
            field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            playback?.Stream.SetVolume(field);
        }
    } = 1;

    /// <summary>False while paused, after the end, and without a clip.</summary>
    public bool IsPlaying => !IsPaused && playback is { HasEnded: false };

    public bool IsPaused { get; private set; }

    /// <summary>In seconds; 0 again after the end. Set before <see cref="Play"/>, it is where that starts.</summary>
    public float Position
    {
        get => playback is { HasEnded: false } ? playback.Seconds : startSeconds;
        set
        {
            var goesOn = IsPlaying;
            Close();
            startSeconds = Math.Max(0, value);
            if (goesOn) Play();
        }
    }

    /// <summary>Starts anew. A missing clip has ended at once.</summary>
    public void Play()
    {
        var seconds = startSeconds;
        Stop();
        if (!IsActive || Clip is not { Frames: > 0 } clip) return;
        playback = new Playback(clip, (int)(seconds * clip.Frequency), Loop);
        playback.Stream.SetVolume(Volume);
        playback.Feed();
    }

    public void Stop()
    {
        Close();
        startSeconds = 0;
    }

    public void Pause() => SetPaused(true);

    /// <summary>Goes on after a pause; what was stopped stays so.</summary>
    public void Resume() => SetPaused(false);

    protected internal override void LateUpdate()
    {
        if (playback is { HasEnded: true }) Close();
        playback?.Feed();
    }

    protected override void OnDisabled() => Stop();

    private void SetPaused(bool paused)
    {
        if (playback is null || IsPaused == paused) return;
        IsPaused = paused;
        playback.Stream.SetPaused(paused);
    }

    private void Close()
    {
        playback?.Stream.Dispose();
        (playback, IsPaused) = (null, false);
    }
}
