using ZevLib.SpriteStudioEngine.Utility;

namespace ZevLib.SpriteStudioEngine;

/// <summary>A strip of tabs, of which one is chosen.</summary>
public sealed class SpriteStudioEngineCustomSwitchTab : Component
{
    public const string TAG_ICON_BIKKURI = "bikkuri";
    public const string TabButtonName = "SwitchTabButtonForce";

    public GameObject[] tabList = [];

    /// <summary>The player of each tab; a tab without one does not move.</summary>
    public SpriteStudioEnginePlayerManager?[] tabAnimList = [];

    private int index = -1;
    private CbEventTabChange? CbFunc;
    private EventListener? eventLitener;

    public delegate void CbEventTabChange(int index);

    /// <summary>Makes the tabs answer to clicks. The callback hears of every choice, this first one included.</summary>
    public void Init(int index, CbEventTabChange? func = null)
    {
        ExitEvent();
        eventLitener = new EventListener(EventCallback);
        eventLitener.Entry();
        for (var i = 0; i < tabList.Length; i++)
        {
            var button = tabList[i].GetOrAddComponent<SpriteStudioEngineCustomButton>();
            button.SetupAnimList(tabAnimList[i], TabButtonName, defaultName: "", offName: "", pushName: "");
            button.ButtonID = i;
        }

        CbFunc = func;
        SetIndex(index, animation: false);
    }

    public void SetIndex(int value, bool animation)
    {
        IndexReset();
        tabList[value].SiblingIndex = int.MaxValue;
        index = value;
        if (animation) tabAnimList[value]?.PlayAnimation(Define.BUTTON_ANIMATION_PUSH, "select_on");
        else tabAnimList[value]?.PlayAnimation("select_on", loop: true, child: false);
        SetLabelStyle(value, "Select");
        CbFunc?.Invoke(index);
    }

    /// <summary>Puts every tab to rest, earlier ones above later ones.</summary>
    public void IndexReset()
    {
        for (var i = 0; i < tabList.Length; i++)
        {
            tabList[i].SiblingIndex = tabList.Length - 1 - i;
            tabAnimList[i]?.PlayAnimation(Define.BUTTON_ANIMATION_DEFAULT, loop: true, child: false);
            SetLabelStyle(i, SpriteStudioEngineCustomText.DEFAULT_FONT_STYLE);
        }
    }

    public int GetIndex() => index;

    /// <summary>Shows or hides a tab's attention mark.</summary>
    public void SetBikkuriVis(int index, bool vis) => new TagManager(tabList[index], force: true).SetActive("Icon", TAG_ICON_BIKKURI, vis);

    /// <summary>Sets a tab's label.</summary>
    public void SetButtonName(int index, string name) => new TagManager(tabList[index], force: true).SetText("Text", "BT_Txt", name);

    public void SetEnableButton(int index, bool enable) => tabAnimList[index]?.GameObject.SetActive(enable);

    public void ExitEvent()
    {
        eventLitener?.Exit();
        eventLitener = null;
    }

    /// <returns>Always false: the screen hears of the click too.</returns>
    public bool EventCallback(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick || info.buttonName != TabButtonName) return false;
        // The tabs of all strips go by the same name.
        if (Array.IndexOf(tabList, info.gameObj) is var clicked and >= 0 && !IsDestroyed) SetIndex(clicked, animation: true);
        return false;
    }

    public void EditorSetup(GameObject[] _tabList, SpriteStudioEnginePlayerManager?[] _tabAnimList) =>
        (tabList, tabAnimList) = (_tabList, _tabAnimList);

    protected override void OnDestroyed() => ExitEvent();

    private void SetLabelStyle(int tab, string style) =>
        tabAnimList[tab]?.GameObject.GetComponentBelow<SpriteStudioEngineCustomText>()?.SetFontStyle(style);
}
