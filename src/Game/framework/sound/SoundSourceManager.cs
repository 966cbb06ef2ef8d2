using ZevLib;

/// <summary>A fixed number of sources for effects or ambient sounds. What finds none free is not played.</summary>
public sealed class SoundSourceManager(int count, GameObject root)
{
    private readonly TResource[] m_resources = [.. Enumerable.Range(0, count).Select(_ => new TResource(root.AddComponent<AudioSource>()))];
    private readonly Dictionary<string, TResource> m_playTable = [];

    /// <summary>A sound that already plays under the tag makes room.</summary>
    public bool Play(AudioClip? clip, bool loop, string? tag, float volume, float startSeconds = 0)
    {
        if (clip == null || Reserve(loop, tag, volume, startSeconds) is not { } resource) return false;
        resource.Start(clip);
        return true;
    }

    /// <summary>Takes a source at once, and starts it when the clip has come. It counts as playing meanwhile.</summary>
    public bool Play(string? name, bool loop, string? tag, float volume, float startSeconds = 0)
    {
        if (string.IsNullOrEmpty(name) || Reserve(loop, tag, volume, startSeconds) is not { } resource) return false;
        resource.m_resourceItem = SoundResourceManager.Instance.Load(name, isBundle: true);
        resource.m_resourceItem.LoadFuncEntry(resource.LoadCompleteFunc, null);
        return true;
    }

    /// <summary>Without a tag, all of them.</summary>
    public void Stop(string? tag = null)
    {
        foreach (var (key, resource) in m_playTable)
        {
            if (string.IsNullOrEmpty(tag) || key == tag) Remove(key, resource);
        }
    }

    /// <summary>Without a tag, any of them.</summary>
    public bool IsPlaying(string? tag = null) => string.IsNullOrEmpty(tag) ? m_playTable.Count > 0 : m_playTable.ContainsKey(tag);

    public TResource? GetFreeAudioSource() => Array.Find(m_resources, resource => !m_playTable.ContainsValue(resource));

    /// <summary>Frees the sources of the sounds that have ended.</summary>
    public void Update()
    {
        foreach (var (key, resource) in m_playTable)
        {
            if (resource.IsEnd) Remove(key, resource);
        }
    }

    private TResource? Reserve(bool loop, string? tag, float volume, float startSeconds)
    {
        if (!string.IsNullOrEmpty(tag)) Stop(tag);
        if (GetFreeAudioSource() is not { } resource) return null;
        var source = resource.m_audioSource;
        (source.Loop, source.Volume, source.Position) = (loop, volume, startSeconds);
        return m_playTable[string.IsNullOrEmpty(tag) ? Guid.NewGuid().ToString() : tag] = resource;
    }

    private void Remove(string key, TResource resource)
    {
        resource.Stop();
        m_playTable.Remove(key);
    }

    /// <summary>One source, and the item of the clip that it plays or waits for.</summary>
    public sealed class TResource(AudioSource source)
    {
        public AudioSource m_audioSource => source;

        public ResourceItem? m_resourceItem { get; internal set; }

        /// <summary>A clip that turned out to be missing has ended too, even one that was to loop.</summary>
        public bool IsEnd => m_resourceItem is not { IsComplete: false } && !source.IsPlaying;

        public void Stop()
        {
            source.Stop();
            source.Clip = null;
            if (m_resourceItem != null) SoundResourceManager.Instance.Unload(m_resourceItem);
            m_resourceItem = null;
        }

        internal void Start(AudioClip? clip)
        {
            source.Clip = clip;
            source.Play();
        }

        /// <summary>By the time a clip comes, its sound may have been stopped and the source given to another.</summary>
        internal void LoadCompleteFunc(ResourceItem item, object? userdata)
        {
            if (item == m_resourceItem && source.Clip == null) Start(item.GetResource<AudioClip>());
        }
    }
}
