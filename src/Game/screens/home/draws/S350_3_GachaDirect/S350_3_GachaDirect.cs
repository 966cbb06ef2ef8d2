/*
 * Presents a finished draw in a chain of callbacks: animation, result dialog, present events,
 * exit. LoadEntry takes the badges from the tutorial status or from the response and starts the
 * controller, which answers through OnEndAnimation. CbGachaSuccess then opens the dialog, and
 * closing that starts the flow, whose end calls OnSceneEnd. The tutorial has neither response nor
 * flow, so its animation leads straight to OnSceneEnd.
 */
using Gacha;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;

/// <summary>Presents a draw that the server has decided, shows its result, and tells what came with it.</summary>
public sealed class S350_3_GachaDirect : VeskSceneBase
{
    private GachaEffectControler controller = null!;
    private UIPresentEventFlow flow = null!;

    /// <summary>From the screen that drew. The first run has none.</summary>
    public ResponseGacha? Result { get; set; }

    private static SceneStatusData Status => StatusManager.Instance.SceneData;

    /// <summary>The presentation is over, or was skipped.</summary>
    public void OnEndAnimation()
    {
        if (Status.Tutorial.isTutorial) OnSceneEnd();
        else CbGachaSuccess(Result!);
    }

    protected override IEnumerator PrepareAlone(string name)
    {
        // A cached response is enough for LoadEntry, so a draw of nine is requested only where
        // there is none.
        if (Cache.responseGacha != null) yield break;
        var api = Calls.API_GachaJewel;
        (api.Request.gacha_code, api.Request.count) = ("jewel_gacha", 9);
        yield return Fetch(api);
        yield return ApiCaller.Instance.CatchUp();
    }

    protected override void LoadEntry()
    {
        SideMenuManager.Instance.Active = false;
        controller = GameObject.Find("controler")!.GetComponent<GachaEffectControler>()!;
        if (Status.Tutorial.isTutorial)
        {
            StartAnimation([new() { badges = Status.Tutorial._m_characterBadge }]);
        }
        else if (CachedOrHome(Result ??= Cache.responseGacha) is { } result)
        {
            // Must exist before the animation starts: with no badges the controller ends at once,
            // and CbGachaSuccess uses the flow within this same call.
            flow = GameObject.AddComponent(new UIPresentEventFlow());
            StartAnimation(result.receive_event.success);
        }
    }

    protected override bool LoadWait() => controller.IsLoaded;

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info is not { type: EventTrigger.Type.PointerClick, buttonName: "BT_Skip" }) return false;
        controller.Skip();
        return true;
    }

    /// <summary>
    /// Presents that hold no badge are dropped, so three presents of which one has none give two
    /// badges.
    /// </summary>
    private static List<MasterData.Badge> BadgesOf(List<Packdata.Present> presents) =>
        [.. presents.Select(present => present.badges).OfType<MasterData.Badge>()];

    private void StartAnimation(List<Packdata.Present> presents) =>
        controller.StartGachaAnimation(BadgesOf(presents).ConvertAll(master => new Packdata.Badge { master_badge = master }));

    private void CbGachaSuccess(ResponseGacha response)
    {
        // The result is about to be shown, so the note kept on the disk is no longer needed.
        UnseenDraw.Forget();
        var icons = BadgesOf(response.receive_event.success).ConvertAll(badge =>
            new UIStatusAllParamBadge.TInfo { _m_assetID = badge.asset_id, _m_rarity = (int)badge.rarity });
        DialogManager.Instance.OpenDialog350_3(icons, OnCheckPresentEventEnd);
        // Has to be done before the dialog's callback calls StartEvent.
        flow.Setup(response.receive_event, response.omake);
    }

    private bool OnCheckPresentEventEnd()
    {
        flow.StartEvent(OnSceneEnd);
        return true;
    }

    private void OnSceneEnd()
    {
        // ContinueFirstRun is tried only in the tutorial; if it returns false, the screen closes
        // as after a normal draw.
        if (!Status.Tutorial.isTutorial || !ContinueFirstRun()) Pop();
    }
}
