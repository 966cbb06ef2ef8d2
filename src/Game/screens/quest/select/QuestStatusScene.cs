using ZevLib.SpriteStudioEngine.Utility;

/// <summary>A screen before a quest that shows level and AP, keeps the AP up with the clock, and lets the player refill it.</summary>
public abstract class QuestStatusScene : VeskSceneBase
{
    private ApClock apClock = null!;

    protected QuestStatusScene() => apRecoveryFlow = new ApRecoveryFlow(this, () => player, CbAPRecoverySuccess);

    protected static SceneStatusQuest Status => StatusManager.Instance.SceneData.Quest;

    protected ApRecoveryFlow apRecoveryFlow { get; }

    protected abstract Packdata.Player player { get; set; }

    protected override void EventUpdate() => apClock.Update(player);

    /// <param name="onAP">Learns the AP too, whenever the gauge does.</param>
    protected void ShowStatus(QuestStatusView view, Action<int>? onAP = null)
    {
        view.SetStatus(player.db_player.level, player.ViewExpProgress, player.ViewExpRequired);
        apClock = new ApClock((ap, max, untilFull) =>
        {
            view.SetAP(ap, max, untilFull);
            onAP?.Invoke(ap);
        });
        apClock.Update(player);
        SetLocalPush();
    }

    protected void SetLocalPush() => ApClock.SetLocalPush(player);

    private void CbAPRecoverySuccess(Packdata.Player refilled)
    {
        player = refilled;
        ApClock.CancelLocalPush();
    }
}

/// <summary>The view of such a screen. Its template has the parts level and ap below <c>PARAM/ALL_PARA_007</c>.</summary>
public abstract class QuestStatusView : TagManager
{
    private readonly UIStatusAllParam007 status;

    protected QuestStatusView(GameObject root) : base(root, force: true) => status = CreateParamTag<UIStatusAllParam007>();

    public void SetStatus(int level, int exp, int nextExp) => status.SetParam(level, exp, nextExp);

    public void SetAP(int ap, int apMax, TimeSpan untilFull) => status.SetParam(ap, apMax, untilFull);
}
