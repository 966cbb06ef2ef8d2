/*
 * Builds a wheel of schools with their members' faces from tables that depend on the goal in the
 * shared status. A pick stores the friend there and pushes the list of stories or chats. The base
 * class has stories and flagModel ready before LoadEntry makes the model from them.
 */
using ZevLib;
using static SchoolWheelView;
using static VeskDefine;
using static VeskSceneDefine;

/// <summary>The player turns the wheel of schools, and picks the friend whose stories or chats they want to see again.</summary>
public sealed class S116_4_CollectionCharaSelect : CollectionScene
{
    private ModelS116_4_CollectionCharaSelect model = null!;
    private ViewUICharacterSelect2 view = null!;

    // The guides have no stories of their own.
    private static int[] Schools => IsForChats ? SCHOOL_TABLE_FULL : SCHOOL_TABLE_PLAYABLE;

    /// <summary>
    /// Matched with Schools by position, so both must choose their table by the same test.
    /// </summary>
    private static int[][] People => IsForChats ? SCHOOL_CHARA_TABLE_FULL : SCHOOL_CHARA_TABLE_PLAYABLE;

    public bool BtCheckCharacter(int buttonID, int place)
    {
        // Only buttons with ID 0 count as a pick; others are left unhandled.
        if (buttonID != 0) return false;
        Status._m_character_id = view.SetBtSelectOn(place);
        // Chats have a list of their own in between, as their goal is the messenger itself. For
        // stories the goal already is the list.
        Push(IsForChats ? eSCENE.S116_5_CollectionEventMessenger : Status._m_sceneEntry);
        return true;
    }

    protected override IEnumerator PrepareAlone(string name)
    {
        // Opened by itself, the screen has no goal yet, so it takes the stories.
        Status._m_sceneEntry = eSCENE.S116_3_CollectionEvent;
        yield break;
    }

    protected override void LoadEntry()
    {
        model = ModelS116_4_CollectionCharaSelect.CreateModel(stories, flagModel);
        LoadUI(ViewUICharacterSelect2.Template, main: true);
        foreach (var id in People.SelectMany(school => school)) Load(GetTexPath(id), isBundle: true);
    }

    protected override void LoadFinish()
    {
        view = new ViewUICharacterSelect2(uiObjTable[ViewUICharacterSelect2.Template]);
        if (IsForChats) view.SetMessangerText();
        List<TListItem> schools = [.. Schools.Zip(People, (school, ids) => new TListItem(school, Array.ConvertAll(ids, Face)))];
        view.SetupLoopList(schools);
        // One missing face is enough to hide the wheel and show the error, whose button leads
        // back.
        if (schools.TrueForAll(school => school._m_charaTable.All(face => face._m_image != null))) return;

        view.SetListActive(false);
        DialogManager.Instance.OpenText("エラー", "データのダウンロードに失敗しました。", CbPop);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // The wheel sees every event first, since turning it takes more than clicks.
        if (view.TurnsOn(info) || info.type != EventTrigger.Type.PointerClick) return false;
        if (PlaceOf(info.buttonName) is { } place) return BtCheckCharacter(info.buttonID, place);
        return info.buttonName == "BT_BACK" && CbPop();
    }

    /// <summary>
    /// Chats are judged by the flags alone; the debug switch opens everybody for stories only.
    /// </summary>
    private bool IsOpen(int id) => IsForChats
        ? model.flagModel.GetOpenMessangerCharaIDTable(id)
        : model.IsCharacterOpen(id) || StatusManager.Instance.SceneData.Debug.EventCollectionAllOpen;

    /// <summary>
    /// A null name marks a friend with nothing to replay. An open one whom the player lacks gets an
    /// empty name instead.
    /// </summary>
    private TCharaItem Face(int id) => new(id, GetResourceSprite(GetTexPath(id)), IsOpen(id) ? stories.GetName(id) : null);
}
