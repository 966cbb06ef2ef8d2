/*
 * Lets the player change one character's costume and accessories and see the result on the 3D
 * figure. LoadEntry builds a ModelCostume and loads its icons and the figure; LoadFinish then
 * makes the cards from those icons and hands them to the view. A dropped card, or a heading that
 * acts on the accessories, changes the model first, and UpdateCharacter reloads the figure from
 * it. SetUnsaved marks such changes as open until SaveCostumeData has written them to the studio's
 * record or sent them to the server.
 */
using ZevLib;
using static ModelS802_1_CostumeChange;
using static ViewS802_1_CostumeChange;

/// <summary>
/// Dressing up: a card that is dropped on the friend is put on at once, and OK keeps it. Opened from the photo studio, it dresses them
/// for the photo only.
/// </summary>
public sealed class S802_1_CostumeChange : WardrobeScene
{
    private const string Template = "802_1_CostumeChange";

    // Where the soles and the tips of a crown are on the canvas.
    private const float FloorY = -115;
    private const float CeilingY = 314;

    private static readonly Rect DROP_RECT = new(-438, -40, 870, 360);

    private readonly ItemDragDropEvent _m_DDEvent = new();
    private ViewS802_1_CostumeChange view = null!;
    private ModelCostume modelCostume = null!;
    private bool isForPhoto;
    /// <summary>
    /// True while the model holds changes that OK has not kept yet.
    /// </summary>
    private bool _m_IsDontSave;

    private static ViewCharacterManager Figure => ViewCharacterManager.Instance;

    private static SceneStatusCharaView Studio => StatusManager.Instance.SceneData.CharaView;

    private bool ShowsAccessories => view.GetSelectTab() == TabType.ACCESSORY;

    protected override void LoadEntry()
    {
        modelCostume = ModelCostume.CreateModel(wardrobe.Member, wardrobe.Costumes);
        isForPhoto = SceneManager.Instance.OldSceneName == nameof(VeskSceneDefine.eSCENE.S801_1_1_CharaView);
        // Must come before LoadCharacter, so that the figure is loaded in the studio's clothes and
        // not in those from the character's own record.
        if (isForPhoto) modelCostume.TakeOver(Studio.GetCostumeData());

        LoadUI(Template, main: true);
        foreach (var icon in modelCostume.GetAssetIDList()) Load(icon, isBundle: true);
        LoadCharacter(modelCostume.GetSetupInfo());
        if (isForPhoto) SideMenuManager.Instance.Active = false;
    }

    protected override void LoadFinish()
    {
        view = new(uiObjTable[Template], _m_DDEvent);
        // The heading for all costumes is no slot name, so ListItemCostume answers it with every
        // costume of the character.
        view.SetupCostumeItemTypeList(Cards(GetCostumeCategory(modelCostume.ListViewCostume()), modelCostume.ListItemCostume));
        view.SetupAccessoryItemTypeList(Cards(GetAccessoryCategory(modelCostume.ListViewAccessory()), modelCostume.ListItemAccessory));
        // The view starts on no tab, so this opens the costume tab.
        view.ChangeNextTab();
        MarkWorn();
        _m_DDEvent.OnRelease = PutOn;
    }

    /// <summary>The whole figure stands above the cards, as large as it fits.</summary>
    protected override void InitFinish()
    {
        // Without a figure there is no height to measure; StartScene reports the failure.
        if (!Figure.IsSetup) return;
        var floor = Figure.GetCharaMain.Position.Y;
        // World units for one canvas unit. A figure 4.29 high over the 429 units from -115 to 314
        // gives 0.01; the camera then stands 1.15 above the floor, which puts the soles at -115.
        var perUnit = Figure.MainHeight / (CeilingY - FloorY);
        var camera = LayerManager.Instance.GetCamera(VeskDefine.CAMERA_TYPE.WORLD3D);
        camera.HalfHeight = perUnit * VeskDefine.LayerCanvasResolution.Y / 2;
        camera.GameObject.Position = ViewCharacterManager.DEFAULT_POS with { Y = floor - perUnit * FloorY };
    }

    protected override void StartScene()
    {
        if (!Figure.IsSetup) OnAssetBundleDownloadError();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return _m_DDEvent.OnGUIEvent(info);
        _m_DDEvent.DestroyDragObj();
        switch (info.buttonName)
        {
            case BT_RETURN: MenuPop(); return true;
            case BT_OK: SaveCostumeData(); return true;
            case BT_ChangeTab: view.ChangeNextTab(); break;
            // Stands before the general case, because buttons 0 and 1 are lists on the costume tab
            // but actions on the accessory tab.
            case BT_TYPE_BUTTON when ShowsAccessories && info.buttonID is TakeOffAll or MatchCostume:
                ReplaceAccessories(match: info.buttonID == MatchCostume);
                break;
            case BT_TYPE_BUTTON: view.ChangeTypeList(info.buttonID); break;
            default: return false;
        }

        // A new tab or heading refills the row, and an action changes what is worn, so the mark is
        // set anew.
        MarkWorn();
        return true;
    }

    protected override bool AskBeforeLeaving(DialogManager.CbFuncBtEvent leave, DialogManager.CbFuncBtEvent stay)
    {
        // The dialog answers through leave or stay; the result only tells whether it was opened.
        if (_m_IsDontSave) DialogManager.Instance.OpenDialog802_2(leave, stay);
        return _m_IsDontSave;
    }

    protected override void Term() => _m_DDEvent.DestroyDragObj();

    private List<ItemList> Cards(string[] headings, Func<string, List<Packdata.Costume>> holdingsOf) =>
    [
        .. headings.Select(heading => new ItemList(heading, holdingsOf(heading).ConvertAll(holding =>
            ItemDragDropEvent.ItemSource.Of(holding, GetResourceSprite(holding.master.asset_id))))),
    ];

    private void MarkWorn() =>
        view.SetListCommonAnim(ShowsAccessories ? modelCostume.GetAccessoryID(view.GetSelectType()) : modelCostume.GetCostumeID());

    private void PutOn(Vector2 at)
    {
        // Rounded, so that the edges stay where they are after the way through pixels.
        if (_m_DDEvent.GetDragData is not { } item || !DROP_RECT.Contains(Vector2.Round(at * 100) / 100) || !Figure.IsSetup) return;
        if (ShowsAccessories) modelCostume.SetAccessoryID(item.itemID);
        else modelCostume.SetCostumeID(item.itemID);
        MarkWorn();
        SetUnsaved(true);
        UpdateCharacter();
    }

    private void ReplaceAccessories(bool match)
    {
        // Read before clearing, so that it does not count as a change when no accessory was worn
        // and none is put on.
        var woreAny = modelCostume.IsEquipAccessory();
        modelCostume.AllRemoveAccessory();
        if (match) modelCostume.GetCostumeRandom();
        if (woreAny || modelCostume.IsEquipAccessory()) SetUnsaved(true);
        UpdateCharacter();
    }

    private void UpdateCharacter()
    {
        UIConnectionManager.Instance.Open();
        Figure.ReloadChara(modelCostume.GetSetupInfo(), hasFailed =>
        {
            // By now the overlay may be the next screen's.
            if (IsLeft) return;
            UIConnectionManager.Instance.Close();
            if (hasFailed) OnAssetBundleDownloadError();
        });
    }

    private void SaveCostumeData()
    {
        if (isForPhoto)
        {
            // The accessories go in as a copy, so later changes to the model do not reach the
            // record.
            var record = Studio.GetCostumeData();
            (record.costumeID, record.accessoryDict) = (modelCostume.GetCostumeID(), modelCostume.GetAccessoryID().ToDictionary());
            Studio.SetCostumeData(record);
        }
        else if (modelCostume.CreateRequest() is { } request)
        {
            var api = Calls.API_CustomUpdate;
            (api.Request.character_id, api.Request.costume_ids) = (request.character_id, request.costume_ids);
            // The unsaved state ends only in the callback, so until the reply arrives leaving
            // still asks.
            SendCovered(api, _ => SetUnsaved(false));
            return;
        }

        SetUnsaved(false);
    }

    private void SetUnsaved(bool isUnsaved)
    {
        _m_IsDontSave = isUnsaved;
        view.SetOKButtonEnable(isUnsaved);
    }
}
