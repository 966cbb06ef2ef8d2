/*
 * Shows a gallery of photos and, in the same screen, the stamps of a photo. Clicks ask the base
 * class for a change of layout, and its OnChanged call, made once the new layout is up, switches
 * the figure and the side menu to suit. The tabs work inside the gallery layout only.
 */
using ZevLib;

/// <summary>A gallery of sample photos, with a tab to look and a tab to search. A photo opens its stamps.</summary>
public sealed class S803_2_1_PhotoView() : TwoLayoutScene(Gallery, Stamps)
{
    private const string Gallery = "803_2_1_PhotoView";
    private const string Stamps = "803_2_3_EvaluationView";
    private const int Photos = 10;

    protected override void LoadFinish()
    {
        base.LoadFinish();
        tagManager.InitSwitchTab("Tab", 0, CbEventTabChange);
        // The inherited tagManager covers the first template alone, so the stamps need a manager
        // over their own.
        HideStamps(new(uiObjTable[Stamps]));
    }

    protected override void InitFinish()
    {
        base.InitFinish();
        // OnChanged is not called for the first layout, so the figure is hidden here for the
        // gallery.
        ViewCharacterManager.Instance.GetCharaMain.Active = false;
    }

    protected override void OnChanged()
    {
        ViewCharacterManager.Instance.GetCharaMain.Active = nowUIName == Stamps;
        SideMenuManager.Instance.Active = nowUIName != Stamps;
    }

    protected override bool OnClick(EventInfo info)
    {
        switch (info.buttonName)
        {
            case "BT_Return" when nowUIName == Stamps: ChangeTo(Gallery); return true;
            case "BT_Return": Pop(); return true;
            case "BT_Picture": ChangeTo(Stamps); return true;
            default: return info.buttonName is "BT_SearchSetting" or "BT_SearchStart" or "BT_HideMenu";
        }
    }

    private void CbEventTabChange(int tab)
    {
        if (changeWait) return;
        tagManager.SetActive("Parts", "view", tab == 0);
        tagManager.SetActive("Parts", "search", tab == 1);
        tagManager.SetList("List", tab == 0 ? "PhotoViewList" : "PhotoSearchList", Photos, func: null);
    }
}
