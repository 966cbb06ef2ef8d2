namespace ZevLib.SpriteStudioEngine;

public delegate bool BUTTON_FUNC(int id);

/// <summary>A button of a template: it reports presses by name and id, and moves and sounds when a listener reacts to one.</summary>
public sealed class SpriteStudioEngineCustomButton : EventTrigger
{
    public string defaultName = Define.BUTTON_ANIMATION_DEFAULT;
    public string offName = Define.BUTTON_ANIMATION_OFF;

    /// <summary>Empty for a tab, which its strip animates.</summary>
    public string pushName = Define.BUTTON_ANIMATION_PUSH;

    /// <summary>Without one the button never moves.</summary>
    public SpriteStudioEnginePlayerManager? mgr;

    public bool enable = true;
    public string buttonName = "";
    public BUTTON_FUNC? cb_button;

    /// <summary>Whether it takes presses. Setting it shows the resting or the disabled look.</summary>
    public override bool Enable
    {
        get => enable;
        set
        {
            enable = value;
            Play(value ? defaultName : offName);
        }
    }

    /// <summary>As <see cref="Enable"/>, but when off it looks like a place with nothing to press.</summary>
    public bool None
    {
        get => enable;
        set
        {
            enable = value;
            Play(value ? defaultName : "none");
        }
    }

    public override string ButtonName => buttonName;

    /// <summary>Leaves the look as it is.</summary>
    public void SetEnable(bool flag) => enable = flag;

    /// <summary>Shows the button as pressed and then as chosen, whatever the argument.</summary>
    public void SetStatusOn(bool select = false) => GetPlayerManager()?.PlayAnimation(Define.BUTTON_ANIMATION_PUSH, "select_on");

    /// <summary>Returns to the resting or the disabled look.</summary>
    public void DefaultAct()
    {
        if (!Enable) Play(offName);
        else if (Has(defaultName)) Play(defaultName);
        else if (Has(Define.BUTTON_ANIMATION_DEFAULT)) Play(Define.BUTTON_ANIMATION_DEFAULT);
    }

    /// <summary>Tag managers that have indexed the button keep it under its old name.</summary>
    public void SetButtonName(string name) => buttonName = name;

    public SpriteStudioEnginePlayerManager? GetPlayerManager() => mgr == null ? null : mgr;

    public override void EventReaction(Type type, bool reaction)
    {
        base.EventReaction(type, reaction);
        if (!reaction) return;
        Play(pushName, DefaultAct);
        SoundManager.Instance.playSEResident(buttonName.Contains("Return") ? ResidentSound.GoBack : ResidentSound.Decide);
    }

    public void SetupAnimList(
        SpriteStudioEnginePlayerManager? _mgr, string _buttonName, string defaultName, string offName, string pushName) =>
        (mgr, buttonName, this.defaultName, this.offName, this.pushName) = (_mgr, _buttonName, defaultName, offName, pushName);

    private bool Has(string animName) => GetPlayerManager()?.GetAnimIndex(animName) >= 0;

    private void Play(string animName, SpriteStudioEnginePlayerManager.CbEventAnimEnd? then = null)
    {
        if (animName != "") GetPlayerManager()?.PlayAnimation(animName, loop: false, then, child: true);
    }
}
