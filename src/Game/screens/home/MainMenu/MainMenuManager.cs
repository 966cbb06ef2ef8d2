using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;
using static VeskSceneDefine;

/// <summary>The grid of all destinations, which home and the side menu open. It has a dialog window of its own.</summary>
public sealed class MainMenuManager : Immortal<MainMenuManager>
{
    private static readonly TMenuButton[] _buttonTable =
    [
        new("BT_Menu_Home", 0, eSCENE.S100_Home),
        new("BT_Menu_Quest", 5, eSCENE.S200_1_QuestHome),
        new("BT_Menu_Member", 1, eSCENE.S400_1_1_MemberHome),
        new("BT_Menu_Badge", 8, eSCENE.S600_1_1_BadgeHome),
        new("BT_Menu_Gacha", 2, eSCENE.S350_1_GachaView),
        new("BT_Menu_Order", 4, eSCENE.S700_1_OrderHome),
        new("BT_Menu_Status", 10, eSCENE.S103_1_UserStatus),
        new("BT_Menu_Shop", 13, eSCENE.S109_1_Shop),
        new("BT_Menu_Collection", 19, eSCENE.S116_1_CollectionHome),
        new("BT_Menu_Present", 6, eSCENE.S104_1_PresentboxHome),
        new("BT_Menu_Vr", 21, eSCENE.S850_VRMenu),
        new("BT_Menu_Follow", 12, eSCENE.S500_1_FollowHome),
        new("BT_Menu_Option", 14, eSCENE.S120_Option),
        new("BT_Menu_LawInfo", 15),
        new("BT_Menu_Inquiry", 16),
        new("BT_Menu_Help", 17),
        new("BT_Menu_GoMenu", 22, eSCENE.S1000_1_EventHome),
        new("BT_Menu_Dyeing", 20, eSCENE.S900_1_DyeingHome),
    ];

    private readonly DialogInstance _m_Instance = new();
    private readonly DialogPartsCenterMenu _menu = new();
    private VeskSceneBase? _m_scene;
    private Packdata.Player? _m_player;
    private UIWebViewDialog? dialog;

    /// <summary>True from opening until closing is asked for.</summary>
    public bool Active => _m_Instance.Active;

    /// <summary>The number beside "orders": how many can be collected, as the screens last heard.</summary>
    public int OrderNum { get; private set; }

    /// <summary>The number beside "presents": how many wait, as the screens last heard.</summary>
    public int PresentNum { get; private set; }

    public bool HasEvent => ApiCaller.Instance.cache.HasEvent;

    private UIWebViewDialog Page => dialog ??= new UIWebViewDialog(GameObject);

    /// <summary>The name of the button in whose place an entry stands.</summary>
    public static string? GetButtonIndex(string name) =>
        Array.FindIndex(_buttonTable, entry => entry._m_buttonName == name) is >= 0 and var slot
            ? DialogPartsCenterMenu.GetButtonName(slot)
            : null;

    /// <summary>The support page, with the two values by which it knows the player.</summary>
    public static string InquiryAddress(string page, string tagname, string k) =>
        $"{page}{(page.Contains('?') ? '&' : '?')}tagname={Uri.EscapeDataString(tagname)}&k={Uri.EscapeDataString(k)}";

    /// <summary>The screen that its buttons ask to move, and the player to show should the cache have none.</summary>
    public void SceneSetup(VeskSceneBase scene, Packdata.Player? player) => (_m_scene, _m_player) = (scene, player ?? _m_player);

    public void SetOrderNum(int count) => OrderNum = count;

    public void SetPresentNum(int count) => PresentNum = count;

    public void Open()
    {
        if (Active) return;
        _m_player = ApiCaller.Instance.cache.TryGetPlayerPack() ?? _m_player;
        _m_Instance.Open();
        _menu.SetupUI();
        _menu.SetParam(_m_player);
        _menu.SetNum(GetButtonIndex("BT_Menu_Order"), OrderNum);
        _menu.SetNum(GetButtonIndex("BT_Menu_Present"), PresentNum);
        _menu.SetActiveButton(GetButtonIndex("BT_Menu_GoMenu")!, HasEvent);
        SoundManager.Instance.playSEResident(ResidentSound.Open);
    }

    /// <summary>Does nothing while it is not open.</summary>
    public void Close()
    {
        if (!Active) return;
        _m_Instance.Close();
        SoundManager.Instance.playSEResident(ResidentSound.Close);
    }

    protected override void Start()
    {
        new EventListener(CbEventFunc) { Primary = 2 }.Entry();
        SceneManager.Instance.EventFuncEntry(_ => Close());
        _m_Instance.Setup([new DialogPartsHeaderRight(), _menu]);
        _m_Instance.root?.SiblingIndex = 0;     // below every other dialog
        foreach (var (slot, entry) in _buttonTable.Index())
            _menu.SetButtonSetting(slot, entry._m_txt_icon_id, entry._m_txt_icon_id, entry._m_sitaji_id);
        for (var slot = _buttonTable.Length; slot < DialogPartsCenterMenu.MAX_NUM; slot++)
            _menu.SetActiveButton(DialogPartsCenterMenu.GetButtonName(slot), false);
    }

    protected override void Update() => _m_Instance.Update();

    private bool CbEventFunc(EventInfo info)
    {
        if (!Active || dialog is { IsActive: true } || _m_scene is { IsEntryScene: true }) return false;
        // A dialog above it has a cross of the same name.
        if (DialogPartsBase.ClickedButton(info) is not { } button || info.gameObj?.IsBelow(_m_Instance.root!) != true) return false;
        if (button == "BT_CLOSE")
        {
            Close();
            return true;
        }

        return Array.Find(_buttonTable, entry => GetButtonIndex(entry._m_buttonName) == button) is { } chosen && Choose(chosen);
    }

    private bool Choose(TMenuButton entry)
    {
        switch (entry._m_buttonName)
        {
            case "BT_Menu_LawInfo": OpenDialogtLawInfo(); return true;
            case "BT_Menu_Inquiry": InternalIDApi(); return true;
            case "BT_Menu_Help": return OpenPage(UIWebViewDialog.URL_HELP);
        }

        if (entry.Scene is eSCENE.S120_Option) _m_scene?.MenuPush(eSCENE.S120_Option);
        else if (entry.Scene is { } scene) _m_scene?.MenuNext(scene);
        Close();
        return entry.Scene != eSCENE.S100_Home;
    }

    private void OpenDialogtLawInfo()
    {
        Close();
        DialogManager.Instance.OpenDialogAgreement("法的表記",
        [
            new("ユーザー規約", () => OpenPage(UIWebViewDialog.URL_AGREE)),
            new("特定商取引法", () => OpenPage(UIWebViewDialog.URL_SCT)),
            new("資金決済法", () => OpenPage(UIWebViewDialog.URL_PAYMENT)),
            new("権利表記", () => OpenPage(UIWebViewDialog.URL_RIGHTS_EXP)),
            new("有償通貨/無償通貨の確認", ShowJewels),
        ]);
    }

    private bool OpenPage(string address)
    {
        Page.Open(address);
        return true;
    }

    private bool ShowJewels()
    {
        _m_scene?.SendCovered(ApiFactory.getInstance().API_GetSummary, reply =>
            DialogManager.Instance.OpenDialogPayInfomation(reply.has_paid_coins, reply.has_free_coins));
        return true;
    }

    private void InternalIDApi()
    {
        var api = ApiFactory.getInstance().API_InternalID;
        api.SetupDefaultHandler();
        ApiCaller.Instance.Ask(api).Then(call =>
        {
            if (call.Value != null) CbInternalIDApiSuccess(call.Value);
            else if (call.Error is ApiException) Log.Error("InternalIDApiFatalError");
        });
    }

    /// <summary>A player who has gone on meanwhile no longer wants the page.</summary>
    private void CbInternalIDApiSuccess(ResponseInternalID reply)
    {
        var address = InquiryAddress(UIWebViewDialog.AddressOf(GameSettings.InquiryPage), reply.tagname, reply.k);
        if (Active) Page.PostInternalIDViaJavascript(address);
    }

    /// <summary>An entry, with the cell of its label and icon, and the screen that it leads to, if it does.</summary>
    private sealed record TMenuButton(string _m_buttonName, int _m_txt_icon_id, eSCENE? Scene = null, int _m_sitaji_id = 4);
}
