namespace Engine;

/// <summary>Hears of the gaze on the graphics of its object and of those below.</summary>
public interface IGazeHandler
{
    void OnGazeEnter();

    /// <summary>Also when it is switched off under the gaze.</summary>
    void OnGazeExit();

    /// <summary>The viewer's own button, which is the Enter key here.</summary>
    void OnGazeTrigger();
}

/// <summary>Tells handlers and the reticle what the head of a viewer looks at.</summary>
public sealed class GazeInput : Component
{
    private Component? gazed;

    public VrViewer? Viewer { get; set; }

    /// <summary>When set, it rests in the single view.</summary>
    public bool StereoOnly { get; set; } = true;

    protected internal override void Update()
    {
        var head = Viewer is { IsActive: true } && (Viewer.IsStereo || !StereoOnly) ? Viewer.Head : null;
        var target = head is null ? null : HitTest.Ahead(head)?.GetComponentAbove<IGazeHandler>() as Component;
        if (!ReferenceEquals(target, gazed))
        {
            if (gazed != null) ((IGazeHandler)gazed).OnGazeExit();
            gazed = target;
            (target as IGazeHandler)?.OnGazeEnter();
        }

        head?.GameObject.GetComponentBelow<GazeReticle>()?.Target = target?.GameObject;
        var strokes = Host.Current.Input.Keystrokes;
        for (var i = 0; i < strokes.Count; i++)
        {
            if (strokes[i].Key == Key.Enter) (target as IGazeHandler)?.OnGazeTrigger();
        }
    }
}

/// <summary>The ring in the middle of the view, a child of the head. It opens over a target, and lies at its distance for both eyes.</summary>
public sealed class GazeReticle : Component
{
    public const float FarthestDistance = 10;

    private const float SecondsToOpen = 0.15f;

    private bool isResetAsked;

    /// <summary>Its scale for each unit of distance, while it rests and while it is open.</summary>
    [Stored] public Vector2 Scales { get; set; } = Vector2.One;

    /// <summary>From 0 at rest to 1.</summary>
    public float Opening { get; private set; }

    internal GameObject? Target { get; set; }

    /// <summary>At its next update it is at rest and far away.</summary>
    public void RequestReset() => isResetAsked = true;

    protected internal override void LateUpdate()
    {
        if (isResetAsked) (Target, Opening, isResetAsked) = (null, 0, false);
        Opening = Math.Clamp(Opening + (Target == null ? -Time.Delta : Time.Delta) / SecondsToOpen, 0, 1);
        var distance = Target == null ? FarthestDistance : Vector3.Distance(Target.Position, GameObject.Parent!.Position);
        GameObject.LocalPosition = new Vector3(0, 0, distance);
        GameObject.LocalScale = new Vector3(distance * float.Lerp(Scales.X, Scales.Y, Opening));
    }
}
