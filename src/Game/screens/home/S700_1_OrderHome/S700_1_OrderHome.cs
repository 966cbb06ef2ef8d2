using VeskNetwork.Api.Instance;
using ZevLib;
using static ViewS700_1_OrderHome;

/// <summary>The orders: the player sees how far each has come, and sends the rewards to the present box.</summary>
public sealed class S700_1_OrderHome : VeskSceneBase
{
    private const string Template = "700_1_OrderHome";
    private const int VOICE_CHARA = 1;
    private const int VOICE_CATEGORY = 6;

    private static readonly VOICE_TYPE[] Greetings = [VOICE_TYPE.FIRST_0, VOICE_TYPE.FIRST_1, VOICE_TYPE.FIRST_2];
    private static readonly VOICE_TYPE[] GreetingsWithRewards = [VOICE_TYPE.FIRST_3, VOICE_TYPE.FIRST_4, VOICE_TYPE.FIRST_5];

    private ModelS700_1_OrderHome model = null!;
    private ViewS700_1_OrderHome view = null!;

    /// <summary>What could be collected when the player asked for any of it.</summary>
    private List<int> _m_reciveList = [];

    public enum VOICE_TYPE
    {
        FIRST_0 = 10, FIRST_1 = 20, FIRST_2 = 30, FIRST_3 = 40, FIRST_4 = 50, FIRST_5 = 60,
        GET_DAILY = 70, GET_WEEKLY = 80, GET_LIMIT = 90, GET_ALL = 100,
        COMP_ORDER_0 = 190, COMP_ORDER_1 = 200, COMP_ORDER_2 = 210, COMP_ORDER_3 = 220,
    }

    private VOICE_TYPE VoiceOfTab => view.GetTabType() switch
    {
        TabType.WEEKLY => VOICE_TYPE.GET_WEEKLY,
        TabType.LIMIT => VOICE_TYPE.GET_LIMIT,
        _ => VOICE_TYPE.GET_DAILY,
    };

    public void AcceptAll(List<int> ids) => OpenResponceDialog(ids);

    protected override void RequestNetworkAPI() => Send(Calls.API_OrderList, reply =>
    {
        model = ModelS700_1_OrderHome.CreateFromResponse(reply);
        APIRequestComplete = true;
    });

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("700_1", "BT_Order_Help");
    }

    protected override void LoadFinish()
    {
        view = new ViewS700_1_OrderHome(uiObjTable[Template], this);
        view.Refresh(model);
        view.SelectTab(TabType.STANDING);
        for (var tab = TabType.STANDING; tab <= TabType.LIMIT; tab++) view.SetTabIconVis(tab, false);
        var greetings = view.IsPossibleItemInfo() ? GreetingsWithRewards : Greetings;
        Say(greetings[Chance.Below(0, greetings.Length)]);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_Order_Return": Pop(); return true;
            case DialogParts_700_6.BT_FILTER_COMP: ShowComplete(); return true;
            case DialogParts_700_6.BT_ACCEPT: ExecApiReceive(view.GetPossibleItemIDList(), VOICE_TYPE.GET_ALL); return true;
            case BtRow: ExecApiReceive(view.GetSelectItemID(info.buttonID), VoiceOfTab); return true;
            case "BtQs_C" or "BT_CLOSE": CloseDialog(); return true;
            default: return false;
        }
    }

    private static void Say(VOICE_TYPE voice) => SoundManager.Instance.playSystemVoice(VOICE_CHARA, VOICE_CATEGORY, (int)voice, volume: 1);

    private void ShowComplete()
    {
        var count = view.OpenCompleteListDialog();
        if (count > 0) Say(count > 10 ? VOICE_TYPE.COMP_ORDER_1 : VOICE_TYPE.COMP_ORDER_0);
    }

    private void ExecApiReceive(List<int> ids, VOICE_TYPE voice)
    {
        if (ids is []) return;
        var api = Calls.API_OrderReceive;
        (api.Request.order_ids, _m_reciveList) = (ids, view.GetPossibleItemIDList());
        SendCovered(api, CbSuccessOnReceive);
        Say(voice);
    }

    private void CbSuccessOnReceive(ResponseOrderReceive reply)
    {
        model = ModelS700_1_OrderHome.CreateFromResponse(reply);
        view.Refresh(model);
        var menu = MainMenuManager.Instance;
        menu.SetOrderNum(view.CountPossible());
        menu.SetPresentNum(menu.PresentNum + reply.presents.Count);

        // If the day has ended meanwhile, the server has paid for all of them.
        OpenResponceDialog([.. _m_reciveList.Except(view.GetPossibleItemIDList())]);
    }

    private void OpenResponceDialog(List<int> ids)
    {
        if (ids is not []) DialogManager.Instance.OpenDialog700_3(ids.ConvertAll(view.CreateDialogItemInfo));
    }
}
