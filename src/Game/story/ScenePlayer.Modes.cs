namespace CutSceneMaker;

public enum PlayType { Manual, Auto, Skip }

/// <summary>Between a tap and the line or title card that waits for it.</summary>
public enum PlayState { WaitForInput, SkipThisNode, Busy }

public enum ButtonName { Skip, Auto, Auto1, Auto2, Auto4, length }

// What the reader can do: tap, let it run, change the speed, and jump.
public sealed partial class ScenePlayer
{
    public PlayState state { get; set; } = PlayState.Busy;

    public PlayType type { get; private set; }

    /// <summary>The log or a dialog lies over the story, which does not go on by itself meanwhile.</summary>
    public bool IsHeld { get; set; }

    /// <summary>How many times faster than written the lines appear.</summary>
    public float mag { get; private set; } = 1;

    /// <summary>Does the first that applies: completes the line, ends auto play or fast-forward, goes on.</summary>
    public void OnTap()
    {
        if (!isPlayScenario) return;
        var effects = ImageEffectManager.Instance;
        if (effects.Still.IsStill || effects.Still.isMiniStill)
        {
            effects.EndTween();
            effects.EndMiniStillTween();
        }

        if (bm.view.Endtext)
        {
            bm.view.soundfile?.Stop();
            state = PlayState.WaitForInput;
        }

        var (isComplete, wasManual) = (bm.isEnd, type == PlayType.Manual);
        ManualModeSetting();
        if (!isComplete) bm.OnTapScreen();
        else if (wasManual) state = PlayState.SkipThisNode;
    }

    public void ManualModeSetting() => SetType(PlayType.Manual);

    /// <summary>Switches auto play on or off.</summary>
    public void AutoPlay()
    {
        if (type == PlayType.Auto) state = PlayState.WaitForInput;
        SetType(type == PlayType.Auto ? PlayType.Manual : PlayType.Auto);
    }

    /// <summary>Switches fast-forward on or off.</summary>
    public void SkipPlay()
    {
        var begins = type != PlayType.Skip;
        state = begins ? PlayState.SkipThisNode : PlayState.WaitForInput;
        SetType(begins ? PlayType.Skip : PlayType.Manual);
        if (begins) bm.OnTapScreen();
    }

    public void ChangeAutoValue(ButtonName button)
    {
        if (button is not (ButtonName.Auto1 or ButtonName.Auto2 or ButtonName.Auto4))
        {
            Log.Warning("メッセージ速度倍率の変更ボタン以外が登録されています。");
            return;
        }

        mag = button switch { ButtonName.Auto2 => 2, ButtonName.Auto4 => 4, _ => 1 };
        for (var speed = ButtonName.Auto1; speed <= ButtonName.Auto4; speed++) Light(speed, speed == button);
    }

    /// <summary>On to the next choice or the end. Where neither lies ahead, the story goes on as it was.</summary>
    public void JumpScenario()
    {
        if (!isPlayScenario || playRoot is not { isJump: false } || Backlog.openBackLog) return;
        if (ImageEffectManager.Instance.Still.IsStill) ImageEffectManager.Instance.EndTween();
        ManualModeSetting();
        if (playRoot.CurrentNode is NodeSelection) Log.Info("現在再生中のノードは選択肢ノードなのでジャンプできません。");
        else if (playRoot.WayAhead().LastOrDefault() is { Role: NodeRole.Stop } target) target.SkipToThis();
    }

    private void SetType(PlayType wanted)
    {
        type = wanted;
        Light(ButtonName.Auto, type == PlayType.Auto);
        Light(ButtonName.Skip, type == PlayType.Skip);
    }

    private void Light(ButtonName button, bool isOn) =>
        OptButtonsAnimManager.GetValueOrDefault($"{button}")?.PlayAnimation(isOn ? "select_on" : "default", loop: true);
}
