using ZevLib;
using static ViewS201_1_StageSelect;

/// <summary>The stage map's controls without a map. Each of them leads back.</summary>
public sealed class S201_1_StageSelect : StageSelectScene
{
    protected override void LoadFinish()
    {
        base.LoadFinish();
        view!.SetHP(333, 2331);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info is not { type: EventTrigger.Type.PointerClick, buttonName: BT_AUTO or BT_GIVEUP or BT_INFO }) return false;
        Pop();
        return true;
    }
}
