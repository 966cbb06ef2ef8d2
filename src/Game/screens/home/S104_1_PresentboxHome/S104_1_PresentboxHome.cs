using VeskJ.UI;
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;
using static ViewS104_1_PresentboxHome;

/// <summary>The present box: the player takes one present or all, and learns what came out of them.</summary>
public sealed class S104_1_PresentboxHome : VeskSceneBase
{
    private const string Template = "104_1_PresentboxHome";

    private S104_1_ModelPresentboxHome model = null!;
    private ViewS104_1_PresentboxHome view = null!;
    private UIPresentEventFlow eventFlow = null!;

    public override void OnRefresh()
    {
        view.ClearList();
        foreach (var present in model.receivablePresents.Take(S104_1_ModelPresentboxHome.pboxLimit))
        {
            view.RegisterPresent(
                present.db_present.id, present.Name, Define.GetTime(present.created_at_ut), present.db_present.msg,
                Define.GetTimeSpan(present.limitdate_ut), present.assetPath, GetResourceSprite(present.assetPath));
        }

        view.Refresh();
        MainMenuManager.Instance.SetPresentNum(model.receivablePresents.Count);
    }

    protected override void RequestNetworkAPI() => Send(Calls.API_PboxList, reply =>
    {
        model = S104_1_ModelPresentboxHome.CreateFromResponse(reply);
        APIRequestComplete = true;
    });

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadHelp("104_1", BtHelp);
        SideMenuManager.Instance.Active = false;
    }

    protected override void LoadFinish()
    {
        view = new ViewS104_1_PresentboxHome(uiObjTable[Template]);
        OnRefresh();
        eventFlow = GameObject.AddComponent<UIPresentEventFlow>();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case BtReturn: Pop(); return true;
            case BtGet: ExecApiReceive([view.GetPresentID(info.buttonID)]); return true;
            case BtGetAll: ExecApiReceive(view.GetList().ConvertAll(row => row.listTable._m_present_id)); return true;
            case BtSort: view.Sort(); return true;
            case BTGetLog: DialogManager.Instance.OpenDialog104_3(model.history); return true;

            // Only the history's cross. An OK closes its own dialog and may open the next, which the same click must not close.
            case "BT_CLOSE": CloseDialog(); return true;
            default: return false;
        }
    }

    private void ExecApiReceive(List<int> ids)
    {
        if (ids is [] || DialogManager.Instance.GetActive()) return;
        var api = Calls.API_PboxReceive;
        api.Request.present_ids = ids;
        SendCovered(api, reply =>
        {
            // The next screen need not be home, and only home's call tells the new purse and holdings.
            if (reply.success is []) CbSuccessOnReceive(reply);
            else Refresh(() => CbSuccessOnReceive(reply));
        });
    }

    /// <summary>The server skips what has expired or does not fit, so only its answer says what the player got.</summary>
    private void CbSuccessOnReceive(ResponsePboxReceive reply)
    {
        model.SetPresents(reply.after);
        OnRefresh();
        if (reply.success is [])
        {
            DialogManager.Instance.OpenText("", VeskErrorCode.SearchCode(VeskErrorCode.CodeOf(Error.PresentsRefused))._m_text, null);
            return;
        }

        eventFlow.Setup(reply);
        var getPresent = reply.success.ConvertAll(got => new DialogParts_10_001.TInfo { text = got.Name, imagePath = got.assetPath });
        DialogManager.Instance.OpenDialog104_4(getPresent, CbOkFunc);
    }

    private bool CbOkFunc()
    {
        CloseDialog();
        eventFlow.StartEvent();
        return true;
    }
}
