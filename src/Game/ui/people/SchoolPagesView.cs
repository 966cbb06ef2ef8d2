using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;
using static UIStatusAllParamChara001;
using static ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollPageRect;

/// <summary>One page for each school, with its four people under its name and crest. Its template part is school_pages.</summary>
public abstract class SchoolPagesView : TagManager
{
    private readonly UIStatusAllParamBadge004.eMODE mode;
    private readonly SpriteStudioEngineCustomScrollPageRect? _m_pageRect;
    private IReadOnlyList<TInfoPage> _m_list = [];
    private GameObject[] _m_pageList = [];

    /// <param name="mode">How much the cards tell.</param>
    protected SchoolPagesView(GameObject root, UIStatusAllParamBadge004.eMODE mode) : base(root)
    {
        this.mode = mode;
        _m_pageRect = GetComponent<SpriteStudioEngineCustomScrollPageRect>("List", "CharaList");
        SetActive("DECO", "DECO_KOSYO", false);
    }

    public int PageNum => _m_pageRect?.PageNum ?? 0;

    public bool IsDrag => _m_pageRect?.isDrag ?? false;

    public void SetTeamList(IReadOnlyList<TInfoPage> pages, int first = 0)
    {
        (_m_list, _m_pageList) = (pages, new GameObject[pages.Count]);
        var dots = GetComponent<SpriteStudioEngineCustomPageIcon>("PageIcon", "PageIcons");
        SetPageList("List", "CharaList", pages.Count, FuncListItemEvent, FuncItemEventPageChange, dots);
        dots?.SettingPage(PageNum);
        _m_pageRect?.ShowPage(first);
    }

    /// <param name="buttonID">That of any button on the present page.</param>
    public int GetCharacterID(int buttonID) => _m_list[PageNum]._m_members[buttonID]._m_charaID;

    private void FuncListItemEvent(ItemEvent happened, int index, GameObject page)
    {
        if (happened != ItemEvent.Create) return;
        _m_pageList[index] = page;
        Bind<UIStatusAllParamChara001>(page).SetParam(_m_list[index], mode);
    }

    private void FuncItemEventPageChange(int oldPage, int newPage)
    {
        // A page that is still sliding out would answer with the people of the new one.
        foreach (var (index, page) in _m_pageList.Index())
        {
            foreach (var button in page.GetComponentsBelow<SpriteStudioEngineCustomButton>())
                button.SetEnable(index == newPage && _m_list[index]._m_members[button.ButtonID]._m_open);
        }

        // The marks are named for the way in which the pages move.
        SetActive("Icon", "LeftPoint", newPage < _m_list.Count - 1);
        SetActive("Icon", "RightPoint", newPage > 0);
        if (_m_list.ElementAtOrDefault(newPage) is not { _m_schoolID: var school }) return;
        SetImageCell("txt_gakuen", school - 1);
        SetImageCell("ico_schoolSimbol", school - 1);
    }
}
