using VeskNetwork.Api.Instance;
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using static MasterData.Material;
using static VeskSceneDefine;
using static ViewS901_4_DyeingEdit;

/// <summary>The dye editor: colours and patterns that are dropped on the parts show on the model, and OK makes them last.</summary>
public sealed class S901_4_DyeingEdit : VeskSceneBase
{
    private const string Template = "901_4_DyeingEdit";

    private readonly MaterialDragDropEvent ddEvent = new(UISensyokuzai001.BUTTON_ON, TagManager.Bind<UISensyokuzai001>);
    private ModelS901_4_DyeingEdit model = null!;
    private ViewS901_4_DyeingEdit view = null!;
    private DyeStage stage = null!;
    private string selectType = "";

    private static SceneStatusData Status => StatusManager.Instance.SceneData;

    protected override IEnumerator PrepareAlone(string name)
    {
        yield return base.PrepareAlone(name);
        Status.Dyeing.costumeID = Cache.costumes?.Find(holding => holding.Dye)?.db.id ?? -1;
    }

    protected override void RequestNetworkAPI()
    {
        if (CachedOrHome(ModelS901_4_DyeingEdit.CreateModel(WardrobeData.Of(Cache), Status.Dyeing.costumeID)) is not { } found) return;
        model = found;
        APIRequestComplete = true;
    }

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        foreach (var dye in model.materialModel.allModelList.Select(unit => unit.pack.master_material).Distinct())
        {
            Load(dye.asset_id_icon, isBundle: true);
            Load(dye.asset_id, isBundle: true);     // its tile, so that a drop shows at once
        }
    }

    protected override void LoadFinish()
    {
        Status.Member._m_character_id = (int)model.costume.master.character_id;
        (view, stage) = (new(uiObjTable[Template], ddEvent, model.costume.master), new(uiObjTable[Template]));
        ReflashList(TYPE_RANDOM);
        stage.Load(model.costume);
        ddEvent.OnChange = TryOn;
    }

    protected override void AlwaysUpdate() => stage?.Update();

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (stage.Claims(info)) return stage.OnGUIEvent(info);
        if (info.type != EventTrigger.Type.PointerClick) return ddEvent.OnGUIEvent(info);
        switch (info.buttonName)
        {
            case BT_RETURN: Pop(); return true;
            case BT_OK: OpenCheckDialog(); return true;
            case BT_PaletteRandom: ReflashList(TYPE_RANDOM); return true;
            case BT_PaletteAppoint: ReflashList(TYPE_FIX); return true;
            case BT_PalettePattern: ReflashList(TYPE_PATTERN); return true;
            case BT_Sort:
                view.ChangeSort();
                ReflashList(selectType);
                return true;
            default: return false;
        }
    }

    protected override void Term()
    {
        ddEvent.DestroyDragObj();
        stage?.Clear();
    }

    private void ReflashList(string type)
    {
        selectType = type;
        view.BuildListMaterialItem(type, model.DyesOf(type));
    }

    private void TryOn()
    {
        foreach (var slot in ddEvent.materialLocations) stage.charaMgr.SetCustomColor(slot.Number, slot.Dye?.asset_id);
        view.SetOkButtonEnable(view.GetPartsInfoList() is not []);
    }

    private void OpenCheckDialog() =>
        DialogManager.Instance.OpenDialog901_6(model.costume.master.name, view.GetCreateDialogItems(), CbClose, CbOkEvent);

    private bool CbClose()
    {
        CloseDialog();
        return true;
    }

    private bool CbOkEvent()
    {
        var api = Calls.API_CostumeDye;
        (api.Request.costume_id, api.Request.materials) = (model.costume.db.id, view.GetPartsInfoList());
        SendCovered(api, ShowResult);
        return true;
    }

    private void ShowResult(ResponseCostumeDye reply)
    {
        var dyed = reply.costumes.Find(holding => holding.db.id == model.costume.db.id);
        if (dyed != null) stage.charaMgr.ShowDyed(dyed);
        CloseDialog();
        DialogManager.Instance.OpenDialog901_7((dyed ?? model.costume).master.name, model.piece.character == null ? null : CbGoRoom, CbPop);
        stage.ShowBesideDialog();
    }

    private bool CbGoRoom()
    {
        Push(eSCENE.S400_3_1_MemberProfile);
        return true;
    }
}
