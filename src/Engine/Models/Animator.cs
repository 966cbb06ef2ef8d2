namespace Engine;

/// <summary>Moves the bones below its object with the motions of a controller. Switching it on starts them anew.</summary>
/// <remarks>An unknown trigger, state or layer keeps the pose and is logged.</remarks>
public sealed class Animator : Component
{
    private const float BlendSeconds = 0.25f;

    private readonly List<string> triggers = [];
    private readonly Dictionary<string, Bone> bones = [];
    private Layer[]? layers;

    [Stored]
    public AnimatorController? Controller
    {
        get;
        set => (field, layers) = (value, null);
    }

    /// <summary>This body's own way to move: each is played in place of the controller's clip of the same name.</summary>
    [Stored] public AnimationClip[] OwnClips { get; set; } = [];

    /// <summary>0 holds the pose.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>The names of all triggers, in the controller's order.</summary>
    public IEnumerable<string> Parameters => AllStates.Select(state => state.Trigger).Where(trigger => trigger != "").Distinct();

    /// <summary>Every motion with the seconds that it lasts.</summary>
    public IEnumerable<(string Motion, float Length)> Clips =>
        from state in AllStates.DistinctBy(state => state.Motion)
        where state.Clip != null
        select (state.Motion, ClipOf(state)!.Length);

    protected internal override int LateUpdateOrder => LateOrder.Animators;

    private Layer[] Layers => layers ??= [.. (Controller?.Layers ?? []).Select(StartLayer)];

    private IEnumerable<AnimatorState> AllStates => (Controller?.Layers ?? []).SelectMany(layer => layer.States);

    /// <summary>With the next step, every layer that knows the trigger blends over to its state.</summary>
    public void SetTrigger(string name) => triggers.Add(name);

    public void ResetTrigger(string name) => triggers.RemoveAll(trigger => trigger == name);

    /// <summary>Jumps to a state without a blend.</summary>
    /// <param name="normalisedTime">In lengths of its clip.</param>
    public void Play(string stateName, int layer = 0, float normalisedTime = 0)
    {
        if (Enter(stateName, layer) is not { } playing) return;
        playing.Seconds = normalisedTime * (playing.Clip?.Length ?? 0);
        foreach (var (bone, _) in playing.Tracks) bone.EndBlend();
    }

    /// <summary>As a trigger does, but on this layer alone.</summary>
    public void BlendTo(string stateName, int layer) => Enter(stateName, layer)?.BeginBlend();

    /// <summary>What a layer plays, and for how many lengths of its clip it has done so.</summary>
    public (string Name, float NormalisedTime) StateOf(int layer) => Layers.ElementAtOrDefault(layer) is { Clip: { } clip } playing
        ? (playing.StateName, (float)(playing.Seconds / clip.Length))
        : ("", 0);

    public float GetLayerWeight(int layer) => Layers.ElementAtOrDefault(layer)?.Weight ?? 0;

    /// <summary>Anything above 1 counts as 1. All layers but the first begin at 0.</summary>
    public void SetLayerWeight(int layer, float weight)
    {
        weight = Math.Clamp(weight, 0, 1);
        if (Layers.ElementAtOrDefault(layer) is not { } playing || playing.Weight == weight) return;
        playing.Weight = weight;
        playing.BeginBlend();
    }

    /// <summary>Takes the triggers, moves time on and poses the bones. Each frame does it; a step of 0 shows a change at once.</summary>
    public void Step(float seconds)
    {
        foreach (var trigger in triggers) Take(trigger);
        triggers.Clear();

        foreach (var layer in Layers)
        {
            Announce(layer, seconds);
            layer.Step(seconds);
        }

        foreach (var bone in bones.Values) bone.Show(seconds);
    }

    protected internal override void LateUpdate() => Step(Time.Delta * Speed);

    protected override void OnDisabled()
    {
        layers = null;
        foreach (var bone in bones.Values) bone.Forget();
    }

    private Layer StartLayer(AnimatorLayer source, int index)
    {
        var layer = new Layer(source) { Weight = index == 0 ? 1 : 0 };
        if (source.States is [var first, ..]) Enter(layer, first);
        return layer;
    }

    /// <summary>Tells of the events that the layer is about to pass.</summary>
    private void Announce(Layer layer, float seconds)
    {
        if (layer is not { Weight: > 0, Clip: { } clip }) return;
        foreach (var (at, value) in clip.Events)
        {
            if (layer.Seconds <= at && at < layer.Seconds + seconds) GetComponent<IAnimationListener>()?.OnAnimationEvent(value);
        }
    }

    private void Take(string trigger)
    {
        var isKnown = false;
        foreach (var layer in Layers)
        {
            if (Array.Find(layer.Source.States, state => state.Trigger == trigger) is not { } state) continue;
            isKnown = true;
            Enter(layer, state);
            if (layer.Weight > 0) layer.BeginBlend();
        }

        if (!isKnown) Log.Warning($"{GameObject.Path} has no trigger {trigger}.");
    }

    private Layer? Enter(string stateName, int layer)
    {
        var playing = Layers.ElementAtOrDefault(layer);
        if (playing?.Source.States.FirstOrDefault(state => state.Name == stateName) is not { } found)
        {
            Log.Warning($"{GameObject.Path} has no state {stateName} on layer {layer}.");
            return null;
        }

        Enter(playing, found);
        return playing;
    }

    private void Enter(Layer layer, AnimatorState state)
    {
        (layer.StateName, layer.Clip, layer.Seconds) = (state.Name, ClipOf(state), 0);
        layer.Tracks.Clear();
        foreach (var track in layer.Clip?.Tracks ?? [])
        {
            var isMoved = layer.Source.Bones is [] || layer.Source.Bones.Contains(track.Bone);
            if (isMoved && FindBone(track.Bone) is { } bone) layer.Tracks.Add((bone, track));
        }
    }

    private AnimationClip? ClipOf(AnimatorState state) => Array.Find(OwnClips, own => own.Name == state.Clip?.Name) ?? state.Clip;

    private Bone? FindBone(string name)
    {
        if (bones.TryGetValue(name, out var known)) return known;
        return GameObject.FindBelow(name) is { } found ? bones[name] = new Bone(found) : null;
    }

    private sealed class Layer(AnimatorLayer source)
    {
        public AnimatorLayer Source => source;

        public List<(Bone Bone, BoneTrack Track)> Tracks { get; } = [];

        public string StateName { get; set; } = "";

        public AnimationClip? Clip { get; set; }

        /// <summary>A screen may stand for days, and a float would then no longer feel a frame.</summary>
        public double Seconds { get; set; }

        public float Weight { get; set; }

        public void BeginBlend()
        {
            foreach (var (bone, _) in Tracks) bone.BeginBlend();
        }

        public void Step(float seconds)
        {
            Seconds += seconds;
            if (Clip == null || Weight == 0) return;
            var time = Clip.TimeAfter(Seconds);
            foreach (var (bone, track) in Tracks)
                bone.Wanted = bone.Wanted.Towards(new(track.RotationAt(time), track.ShiftAt(time)), Weight);
        }
    }

    /// <summary>A blend starts from the pose that was last shown, so one that cuts into another never jumps.</summary>
    private sealed class Bone(GameObject target)
    {
        private readonly Vector3 restPosition = target.LocalPosition;
        private Pose? shown;
        private Pose? blendStart;
        private float blended;

        public Pose Wanted { get; set; } = new(target.LocalRotation, Vector3.Zero);

        public void BeginBlend() => (blendStart, blended) = (shown, 0);

        public void EndBlend() => blendStart = null;

        /// <summary>Nobody has seen the pose, so there is nothing to blend from.</summary>
        public void Forget() => shown = blendStart = null;

        public void Show(float seconds)
        {
            blended += seconds / BlendSeconds;
            if (blended >= 1) EndBlend();
            var pose = blendStart?.Towards(Wanted, blended * blended * (3 - 2 * blended)) ?? Wanted;
            (target.LocalRotation, target.LocalPosition, shown) = (pose.Rotation, restPosition + pose.Shift, pose);
        }
    }

    private readonly record struct Pose(Quaternion Rotation, Vector3 Shift)
    {
        public Pose Towards(Pose other, float share) =>
            share >= 1 ? other : new(Quaternion.Lerp(Rotation, other.Rotation, share), Vector3.Lerp(Shift, other.Shift, share));
    }
}
