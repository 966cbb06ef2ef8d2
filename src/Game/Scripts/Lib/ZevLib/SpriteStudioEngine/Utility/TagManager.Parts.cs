namespace ZevLib.SpriteStudioEngine.Utility;

// Showing and hiding, animations, pictures, places and sizes.
public partial class TagManager
{
    public static Sprite? GetResourceSprite(string name) => ResourceManager.Instance.GetItem(name)?.GetResourceSprite();

    public static T? GetResource<T>(string name) where T : class => ResourceManager.Instance.GetItem(name)?.GetResource<T>();

    public void SetActive(bool active) => GetRootObject()?.SetActive(active);

    public void SetActive(string tagType, string tagName, bool active) => GetGameObject(tagType, tagName)?.SetActive(active);

    /// <summary>For a part that is never shown, and that a template may therefore leave out.</summary>
    public void HideIfPresent(string tagType, string tagName) => Living(Indexed(tagType, tagName))?.SetActive(false);

    /// <summary>Switches all cell parts of that name.</summary>
    public void SetActive(string tagNameCellFrame, bool active) => SwitchCells(GetRootObject(), tagNameCellFrame, active);

    public void SetActive(string tagType, string tagName, string tagNameCellFrame, bool active) =>
        SwitchCells(GetGameObject(tagType, tagName), tagNameCellFrame, active);

    public void SetImageActive(string tagNameCellFrame, bool active) => SetActive(tagNameCellFrame, active);

    public void SetImageActive(string tagType, string tagName, string tagNameCellFrame, bool active) =>
        SetActive(tagType, tagName, tagNameCellFrame, active);

    /// <summary>Switches all parts of these tag types.</summary>
    public void SetActiveAll(bool active, params ReadOnlySpan<string> tagTypes)
    {
        foreach (var (type, _, part) in tagTable)
        {
            if (tagTypes.Contains(type)) part.SetActive(active);
        }
    }

    /// <summary>Also reaches a part that is not indexed.</summary>
    public void SetAllActive(string tagType, string tagName, bool active) => SearchAllGameObject(tagType, tagName)?.SetActive(active);

    /// <summary>Hides only the part's own picture; it stays switched on.</summary>
    public void SetVisible(string tagType, string tagName, bool visible) =>
        GetComponent<SpriteStudioEngineCustomImage>(tagType, tagName)?.Invisible = !visible;

    public void PlayAnim(string animName, bool loop) => RootAnimator()?.PlayAnimation(animName, loop, child: false);

    /// <summary>Plays one animation once, and then loops the next.</summary>
    public void PlayAnim(string animName, string next) => RootAnimator()?.PlayAnimation(animName, next);

    public void PlayAnim(string tagType, string tagName, string animName, bool loop) =>
        Animator(tagType, tagName)?.PlayAnimation(animName, loop, child: false);

    public void PlayAnim(string tagType, string tagName, string animName, string next) =>
        Animator(tagType, tagName)?.PlayAnimation(animName, next);

    /// <summary>Switches everything on, and plays "in".</summary>
    public void SlideIn(SpriteStudioEnginePlayerManager.CbEventAnimEnd? onEnd = null)
    {
        SetActive(true);
        if (RootAnimator() is { } animator) animator.PlayAnimation("in", loop: false, onEnd);
        else onEnd?.Invoke();
    }

    /// <summary>Plays "out", and then switches everything off.</summary>
    public void SlideOut() => RootAnimator()?.PlayAnimation("out", loop: false, () => SetActive(false));

    /// <summary>Too late once the present animation has ended.</summary>
    public void SetNextAnim(string animName) => RootAnimator()?.SetNextAnimation(animName);

    public void SetNextAnim(string tagType, string tagName, string animName) => Animator(tagType, tagName)?.SetNextAnimation(animName);

    /// <summary>Shows a picture in place of the template's; none gives that back.</summary>
    public void SetImage(string tagType, string tagName, Sprite? image) => Player(tagType, tagName)?.SetImage(image);

    /// <inheritdoc cref="SpriteStudioEnginePlayer.LoadImage"/>
    public void LoadImage(string tagType, string tagName, string? archive, Action<Sprite>? onShown = null, Action? onFailed = null) =>
        Player(tagType, tagName)?.LoadImage(archive, onShown, onFailed);

    public Sprite? GetImage(string tagType, string tagName) => Player(tagType, tagName)?.GetImage();

    public void SetImage(string tagType, string tagName, string tagType2, string tagName2, Sprite? image) =>
        new TagManager(Player(tagType, tagName)?.GameObject).SetImage(tagType2, tagName2, image);

    public void SetImage(string tagType, string tagName, string tagNameCellFrame, Sprite? image)
    {
        foreach (var cells in Cells(GetGameObject(tagType, tagName), tagNameCellFrame, includeInactive: false))
            cells.GetComponent<SpriteStudioEnginePlayer>()?.SetImage(image);
    }

    public void SetImageBt(string Button, Sprite? image) =>
        GetButtonObject(Button)?.GetComponent<SpriteStudioEnginePlayer>()?.SetImage(image);

    public void SetImageBt(string Button, string tagType, string tagName, Sprite? image) =>
        new TagManager(GetButtonGameObject(Button)).SetImage(tagType, tagName, image);

    /// <summary>Chooses the picture of all cell parts of that name. Those that are switched off keep theirs.</summary>
    public void SetImageCell(string tagNameCellFrame, int cellIndex) => ChooseCell(GetRootObject(), tagNameCellFrame, cellIndex);

    public void SetImageCell(string tagType, string tagName, string tagNameCellFrame, int cellIndex) =>
        ChooseCell(GetGameObject(tagType, tagName), tagNameCellFrame, cellIndex);

    public void SetImageCellBt(string buttonName, string tagNameCellFrame, int cellIndex) =>
        ChooseCell(GetButtonGameObject(buttonName), tagNameCellFrame, cellIndex);

    public void SetRawImage(string tag, Texture? image) => GetComponent<SpriteStudioEngineCustomRawImage>("RawImage", tag)?.Texture = image;

    /// <summary>From now on the part's animation no longer moves it.</summary>
    public void SetPosition(string tagType, string tagName, Vector2 position)
    {
        if (Player(tagType, tagName) is not { } player) return;
        player.SetAttar(SpriteStudioEnginePlayer.ATTR.POS, false);
        player.GameObject.LocalPosition = new Vector3(position, 0);
    }

    public Vector2 GetPosition(string tagType, string tagName) =>
        GetGameObject(tagType, tagName)?.LocalPosition.AsVector2() ?? Vector2.Zero;

    public void SetSize(string tagType, string tagName, Vector2 size) => Player(tagType, tagName)?.SetSize(size);

    /// <summary>A copy of everything bound, for following the pointer: presses and drops go through it. The caller destroys it.</summary>
    public GameObject? CopyDrag()
    {
        if (rootObj == null || LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, rootObj, true) is not { } copy) return null;
        copy.SetActive(true);       // a row that is out of view is switched off
        copy.GetComponentBelow<SpriteStudioEngineCustomButton>()?.DestroyNow();
        foreach (var graphic in copy.GetComponentsBelow<Graphic>(includeInactive: true)) graphic.TakesHits = false;
        return copy;
    }

    private static void SwitchCells(GameObject? root, string name, bool active)
    {
        foreach (var cells in Cells(root, name, includeInactive: true)) cells.GameObject.SetActive(active);
    }

    private static void ChooseCell(GameObject? root, string name, int cellIndex)
    {
        foreach (var cells in Cells(root, name, includeInactive: false))
            cells.GetComponent<SpriteStudioEnginePlayer>()?.SetImage(cellIndex);
    }

    private static List<SpriteStudioEngineCustomFrameCellTag> Cells(GameObject? root, string name, bool includeInactive)
    {
        var found = Named(includeInactive);
        if (found is [] && root != null && Named(all: true) is []) MissingParts.Note(root, PartKind.Cells, tagType: "", name);
        return found;

        List<SpriteStudioEngineCustomFrameCellTag> Named(bool all) =>
            AllBelow<SpriteStudioEngineCustomFrameCellTag>(root, all).FindAll(cells => cells.TagName == name);
    }

    private SpriteStudioEnginePlayer? Player(string tagType, string tagName) => GetComponent<SpriteStudioEnginePlayer>(tagType, tagName);

    private SpriteStudioEnginePlayerManager? RootAnimator() => GetRootObject()?.GetComponentBelow<SpriteStudioEnginePlayerManager>();

    private SpriteStudioEnginePlayerManager? Animator(string tagType, string tagName) =>
        GetComponentInChildren<SpriteStudioEnginePlayerManager>(tagType, tagName);
}
