using System.Collections;

namespace Engine;

/// <summary>Data and behaviour on an object. Its public fields and <see cref="StoredAttribute"/> members are kept in templates.</summary>
/// <remarks>An error in a callback is logged and ends only that call.</remarks>
public abstract class Component : Entity
{
    private bool created;
    private bool dying;

    public GameObject GameObject { get; internal set; } = null!;

    [Stored]
    public bool Enabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            FollowActiveState();
        }
    } = true;

    /// <summary>Enabled, and on an active object.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Lower numbers update first, equal ones in tree order. The same for the whole life of a component.</summary>
    protected internal virtual int UpdateOrder => 0;

    /// <summary>As <see cref="UpdateOrder"/>, for late updates; see <see cref="Engine.LateOrder"/>.</summary>
    protected internal virtual int LateUpdateOrder => 0;

    internal Callbacks Callbacks { get; set; }

    internal bool HasStarted { get; private set; }

    internal bool HasTasks { get; set; }

    /// <summary>
    /// Runs a routine up to its first wait, and from there once a frame; <see cref="Wait"/> lists what it may yield.
    /// It ends when this component is destroyed, but not when its object is switched off.
    /// </summary>
    public FrameTask StartTask(IEnumerator routine) => Host.Current.Tasks.Start(this, routine);

    public void StopAllTasks()
    {
        if (HasTasks) Host.Current.Tasks.StopAll(this);
    }

    public T? GetComponent<T>() where T : class => GameObject.GetComponent<T>();

    public sealed override void DestroyNow()
    {
        if (dying) return;
        dying = true;
        FollowActiveState();
        if (created) Call(static component => component.OnDestroyed());
        StopAllTasks();
        IsDestroyed = true;
        GameObject.Remove(this);
    }

    public override string ToString() => $"{GameObject.Name} ({GetType().Name})";

    /// <summary>
    /// Inside the call that makes or copies it, stored fields filled; on an inactive object, when that is first switched on.
    /// </summary>
    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    protected virtual void OnDisabled() { }

    /// <summary>Once, before the first update or late update; never inside the creating call.</summary>
    protected internal virtual void Start() { }

    protected internal virtual void Update() { }

    protected internal virtual void LateUpdate() { }

    /// <summary>Only for a component that was created.</summary>
    protected virtual void OnDestroyed() { }

    internal void FollowActiveState()
    {
        if (!created && !dying && GameObject is { IsActive: true })
        {
            created = true;
            Call(static component => component.OnCreated());
        }

        var active = created && !dying && Enabled && GameObject.IsActive;
        if (active == IsActive) return;
        IsActive = active;
        Host.Current.World.Switched(this);
        Call(active ? static component => component.OnEnabled() : static component => component.OnDisabled());
    }

    internal void StartOnce()
    {
        if (HasStarted || !IsActive) return;
        HasStarted = true;
        Call(static component => component.Start());
    }

    internal void Call(Action<Component> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}

/// <summary>The callbacks of every frame that a class of component overrides.</summary>
[Flags]
internal enum Callbacks { None = 0, Update = 1, LateUpdate = 2 }

/// <summary>The order of late updates. Whatever names no place runs at 0, between the effects and the cameras.</summary>
public static class LateOrder
{
    public const int Animators = -700;
    public const int LookAt = -600;
    public const int Springs = -500;
    public const int UiAnimations = -400;

    /// <summary>Controls that copy the opacity which the animations have just set.</summary>
    public const int UiControls = -300;

    public const int Characters = -200;
    public const int ScreenEffects = -100;
    public const int Cameras = 100;
}
