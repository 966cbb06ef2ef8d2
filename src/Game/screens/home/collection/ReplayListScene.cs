/*
 * Lets a subclass say what there is to replay, through Entries, and what a press does, through
 * Replay. LoadFinish turns the entries into rows and counts them, and StartScene opens the message
 * if there were none. The friend comes from the shared collection status, which the selection
 * screen fills before it pushes this one.
 */
using ZevLib;
using static ViewS116_3_CollectionEvent;

/// <summary>What the chosen friend has to replay, as a list beside their picture. With nothing to list it says so, and returns.</summary>
public abstract class ReplayListScene(string nothingToList) : CollectionScene
{
    private const int SampleFriend = 5;

    private int count;

    protected static int Friend => Status._m_character_id;

    protected ViewS116_3_CollectionEvent view { get; private set; } = null!;

    protected abstract IEnumerable<(string ID, string Title)> Entries { get; }

    public bool CbOK() => CbPop();

    protected abstract void Replay(string id);

    protected override IEnumerator PrepareAlone(string name)
    {
        // Opened by itself, the screen has no selection before it, so a sample friend stands in.
        Status._m_character_id = SampleFriend;
        yield break;
    }

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        // LoadFinish fetches both pictures by these same names, so the two places must change
        // together.
        Load(GetResourceCharaTex(Friend), isBundle: true);
        Load(GetResourceCharaTexL(Friend), isBundle: true);
    }

    protected override void LoadFinish()
    {
        var face = GetResourceSprite(GetResourceCharaTex(Friend));
        // Entries may be a lazy query. Spreading it into a list runs it once, so the count and the
        // rows agree. All rows share one face.
        List<TListItem> rows =
            [.. Entries.Select(entry => new TListItem { _m_scenarioID = entry.ID, _m_title = entry.Title, _m_charaImage = face })];
        count = rows.Count;
        view = new ViewS116_3_CollectionEvent(uiObjTable[Template]);
        view.SetCharaName(stories.GetName(Friend));
        view.SetCharaImage(GetResourceSprite(GetResourceCharaTexL(Friend)));
        view.SetList(rows);
        view.SetButtonActive("BT_HELP", false);
    }

    protected override void StartScene()
    {
        if (count == 0) DialogManager.Instance.OpenText("", nothingToList, CbOK);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_RETURN": Pop(); return true;
            // The button's ID is the row's position, which the view turns back into the entry's
            // ID.
            case "BtItem": Replay(view.GetScenarioButton(info.buttonID)); return true;
            default: return false;
        }
    }
}
