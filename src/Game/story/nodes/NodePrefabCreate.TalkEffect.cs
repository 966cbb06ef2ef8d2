namespace CutSceneMaker;

/// <summary>A note on the template of a talk effect, for those who write stories.</summary>
public sealed class TalkEffectData : Component
{
    public string Memo = "";
}

// Talk effects outlast their node. One path holds one effect: a new one takes the old one's place.
public sealed partial class NodePrefabCreate
{
    private static readonly Dictionary<string, TalkEffectState> playPrefabs = [];

    /// <summary>The effect goes by itself after <see cref="destroyTime"/>.</summary>
    public bool autoDestroy;

    /// <summary>With neither this nor <see cref="autoDestroy"/> the node only takes the effect of its path away.</summary>
    public bool prefabNotDestory = true;

    /// <summary>In the units of the effect camera, which shows the stage's point (x, y) at (−12x, 12y − 15.7).</summary>
    public Vector2 offset;

    // For those who write stories.
    public AudioClip? clip;
    public bool isTapWait = true;
    public bool delete = true;

    private TalkEffectState? placed;

    /// <summary>Lets every effect hurry until it has made up these seconds.</summary>
    public static void AddTime(float seconds)
    {
        foreach (var effect in playPrefabs.Values) effect.AddTime(seconds);
    }

    public static void AllDelete()
    {
        foreach (var effect in playPrefabs.Values) effect.obj.DestroyNow();
        playPrefabs.Clear();
    }

    protected override void Update() => placed?.Update();

    private void MyProcess()
    {
        if (playPrefabs.Remove(prefabPath, out var old)) old.obj.DestroyNow();
        if (!(autoDestroy || prefabNotDestory) || Player.bandleObject.GetValueOrDefault(prefabPath) is not { } template) return;
        Log.Info(prefabPath);
        var effect = LayerManager.Instance.SetParent(VeskDefine.Layer.EFFECT_ADV, template.Copy());
        effect.LocalPosition += new Vector3(offset, 0);
        playPrefabs[prefabPath] = placed = new TalkEffectState(effect, destroyTime, autoDestroy);
    }

    private sealed class TalkEffectState(GameObject effect, float time, bool isAutoDestroy)
    {
        private float playSec;

        /// <summary>All that was skipped since it was placed.</summary>
        private float lerpTime;

        /// <summary>Where its clock ought to be by now.</summary>
        private float playOriginTime;

        public GameObject obj => effect;

        public void AddTime(float seconds)
        {
            lerpTime += seconds;
            playOriginTime = MathF.Max(playOriginTime, lerpTime);
            Update();
        }

        public void Update()
        {
            if (!isAutoDestroy || obj == null) return;
            playSec += Time.Delta * MathF.Max(1, playOriginTime - playSec + 1);
            playOriginTime += Time.Delta;
            if (playSec >= time) obj.DestroyNow();
        }
    }
}
