using VeskNetwork.Api.Instance;
using static ViewS201_1_StageSelect;

/// <summary>What the stage map and its sample share: the quest list, and the template on an otherwise empty screen.</summary>
public abstract class StageSelectScene : VeskSceneBase
{
    /// <summary>Null until it has loaded.</summary>
    protected ViewS201_1_StageSelect? view { get; private set; }

    protected ResponseQuestList? response { get; private set; }

    protected override void RequestNetworkAPI() => CachedOrSend(Cache.TryGetResponseQuestList(), Calls.API_QuestList, list =>
    {
        Log.Info("quest home result");
        (response = list).Dump();
        APIRequestComplete = true;
    });

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        ViewMistActive = false;
        SideMenuManager.Instance.Active = false;
    }

    protected override void LoadFinish()
    {
        view = new ViewS201_1_StageSelect(uiObjTable[Template]);
        view.SetButtonActive(BT_INFO, false);
    }
}
