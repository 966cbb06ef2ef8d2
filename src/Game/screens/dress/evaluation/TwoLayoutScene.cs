using ZevLib;
using ZevLib.SpriteStudioEngine;

/// <summary>Shows one of two templates. A change takes half a second, in which no button answers.</summary>
public abstract class TwoLayoutScene(string first, string second) : MyRoomScene(first, second)
{
    private const float ChangeSeconds = 0.5f;

    private string oldUIName = "";
    private float timer;

    protected string nowUIName { get; private set; } = "";

    protected bool changeWait { get; private set; }

    protected override void LoadFinish()
    {
        nowUIName = uiObjTable.GetAt(0).Key;
        uiObjTable.GetAt(1).Value.SetActive(false);
    }

    protected override void EventUpdate()
    {
        if (!changeWait || (timer -= Time.Delta) >= 0) return;
        uiObjTable[oldUIName].SetActive(false);
        var shown = uiObjTable[nowUIName];
        shown.SetActive(true);
        playerManager = shown.GetComponentBelow<SpriteStudioEnginePlayerManager>();
        playerManager?.PlayAnimation("default", loop: false);       // one that has never played would hold the screen up on its way out
        changeWait = false;
        OnChanged();
    }

    protected override bool OnGUIEvent(EventInfo info) => !changeWait && base.OnGUIEvent(info);

    protected virtual void OnChanged() { }

    protected void ChangeTo(string layout) => (oldUIName, nowUIName, changeWait, timer) = (nowUIName, layout, true, ChangeSeconds);
}
