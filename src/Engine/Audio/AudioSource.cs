namespace Engine;

/// <summary>Plays one clip at a time, once or round and round. It never starts by itself, and stops when it is switched off.</summary>
public sealed class AudioSource : Component
{
    private readonly List<Playback> oneShots = [];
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
    public float Volume { get; set => field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Above 0 it is heard from where it stands, and fainter beyond this distance. Counts from the next <see cref="Play"/>.</summary>
    [Stored] public float MinDistance { get; set; }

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
        Close();
        startSeconds = 0;
        if (!IsActive || Clip is not { Frames: > 0 } clip) return;
        playback = Begin(clip, seconds, Loop);
    }

    /// <summary>Plays a clip once, over whatever sounds, at the present volume. Only <see cref="Stop"/> affects it afterwards.</summary>
    public void PlayOneShot(AudioClip? clip)
    {
        if (IsActive && clip is { Frames: > 0 }) oneShots.Add(Begin(clip, seconds: 0, loops: false));
    }

    public void Stop()
    {
        Close();
        startSeconds = 0;
        foreach (var shot in oneShots) shot.Stream.Dispose();
        oneShots.Clear();
    }

    public void Pause() => SetPaused(true);

    /// <summary>Goes on after a pause; what was stopped stays so.</summary>
    public void Resume() => SetPaused(false);

    protected internal override void LateUpdate()
    {
        if (IsPaused) playback?.PutOffEnd();
        if (playback is { HasEnded: true }) Close();
        playback?.Feed();
        playback?.Stream.SetVolume(Volume);
        for (var i = oneShots.Count - 1; i >= 0; i--)
        {
            oneShots[i].Feed();
            if (!oneShots[i].HasEnded) continue;
            oneShots[i].Stream.Dispose();
            oneShots.RemoveAt(i);
        }
    }

    protected override void OnDisabled() => Stop();

    private Playback Begin(AudioClip clip, float seconds, bool loops)
    {
        var begun = new Playback(clip, (int)(seconds * clip.Frequency), loops, MinDistance > 0 ? this : null);
        begun.Stream.SetVolume(Volume);

        // A loop has no beginning: it starts in the midst of a wave, and so fades in as after a pause.
        var isWithinWave = loops || seconds > 0;
        if (isWithinWave) begun.Stream.SetPaused(true);
        begun.Feed();
        if (isWithinWave) begun.Stream.SetPaused(false);
        return begun;
    }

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
