using ZevLib.SpriteStudioEngine;

namespace Messenger;

/// <summary>An answer as a button of its own. The chat keeps these hidden, and offers its answers in a drop-down.</summary>
public sealed class ChoiceButton : Component
{
    public Engine.Button button = null!;
    public Text text = null!;

    public void Init(MessageData data, Action<int> onChoice)
    {
        (GameObject.LocalPosition, GameObject.LocalScale) = (Vector3.Zero, Vector3.One);
        text.Value = data.Lines;
        button.Clicked += () => onChoice(data.Speaker.ID);
    }
}

/// <summary>The chat's send or back button. Its animations play one after the other, and none is cut short.</summary>
public sealed class Button : Component
{
    public Engine.Button button = null!;
    public SpriteStudioEnginePlayerManager playerManager = null!;
    public string defaultAnimationName = "default";
    public string disableAnimationName = "disable";
    public string onClickAnimationName = "click";

    private readonly Queue<int> waiting = new();
    private bool active = true;
    private bool playing;
    private bool initialized;

    public event Action? Click;

    /// <summary>Whether it takes presses.</summary>
    public bool Active
    {
        get => active;
        set
        {
            Init();
            active = value;
            PlayAnimation(playerManager.GetAnimIndex(value ? defaultAnimationName : disableAnimationName));
        }
    }

    public void Init()
    {
        if (initialized) return;
        initialized = true;
        button.Clicked += OnClick;
        Active = active;
    }

    public void PlayAnimation(int index)
    {
        waiting.Enqueue(index);
        PlayNext();
    }

    public void OnClick()
    {
        if (!active) return;
        PlayAnimation(playerManager.GetAnimIndex(onClickAnimationName));
        Click?.Invoke();
    }

    protected override void OnCreated() => Init();

    protected override void Update() => PlayNext();

    private void PlayNext()
    {
        if (!playing && waiting.TryDequeue(out var next)) playing = playerManager.PlayAnimation(next, loop: false, () => playing = false);
    }
}
