namespace ZevLib.SpriteStudioEngine.Utility;

/// <summary>The parts and buttons below one object, by tag and by name; the base of every view and widget.</summary>
/// <remarks>
/// Whatever is missing or destroyed makes an operation do nothing and a query answer with nothing. What the template never had is
/// noted in <see cref="MissingParts"/>; ask <see cref="Has"/> or <see cref="HasButton"/> first for a part that only some templates have.
/// </remarks>
public partial class TagManager
{
    private const string ParamTagType = "PARAM";

    private static readonly Dictionary<Type, PartKind> Kinds = new()
    {
        [typeof(SpriteStudioEnginePlayerManager)] = PartKind.Panel,
        [typeof(SpriteStudioEnginePlayer)] = PartKind.Image,
        [typeof(SpriteStudioEngineCustomImage)] = PartKind.Image,
        [typeof(SpriteStudioEngineCustomRawImage)] = PartKind.Raw,
        [typeof(Text)] = PartKind.Text,
        [typeof(SpriteStudioEngineCustomText)] = PartKind.Text,
        [typeof(SpriteStudioEngineCustomImageText)] = PartKind.Digits,
        [typeof(Slider)] = PartKind.Slider,
        [typeof(SpriteStudioEngineCustomSlider)] = PartKind.Slider,
        [typeof(SpriteStudioEngineCustomScrollRect)] = PartKind.List,
        [typeof(SpriteStudioEngineCustomScrollPageRect)] = PartKind.Pages,
        [typeof(SpriteStudioEngineCustomPageIcon)] = PartKind.Dots,
        [typeof(SpriteStudioEngineCustomSwitchTab)] = PartKind.Tabs,
        [typeof(SpriteStudioEngineCustomInputField)] = PartKind.Input,
        [typeof(Dropdown)] = PartKind.Dropdown,
    };

    // Hundreds of rows are indexed in one frame and asked a few times each: searching their tags costs less than hashing them.
    private readonly List<(string Type, string Name, GameObject Part)> tagTable = new(capacity: 16);
    private readonly Dictionary<string, SpriteStudioEngineCustomButton> buttonList = [];
    private GameObject? rootObj;

    public TagManager()
    {
    }

    /// <inheritdoc cref="Init"/>
    public TagManager(GameObject? root, bool force = false) => Init(root, force);

    /// <summary>The name of the <c>PARAM</c> tag that a widget binds to unless it is told another.</summary>
    public virtual string? ParamTagName { get; set; }

    /// <summary>Indexes all tags, and the buttons that are switched on. Of two with one name the first wins.</summary>
    /// <param name="force">Also the tags that are not managed.</param>
    public void Init(GameObject? root, bool force = false)
    {
        rootObj = root;
        tagTable.Clear();
        buttonList.Clear();
        if (root != null) Index(root, force, isOn: true);
    }

    /// <summary>Indexes the buttons anew, also those that are switched off.</summary>
    public void InitButton(GameObject? root)
    {
        buttonList.Clear();
        foreach (var button in AllBelow<SpriteStudioEngineCustomButton>(root, includeInactive: true))
            buttonList.TryAdd(button.ButtonName, button);
    }

    public GameObject? GetRootObject() => Living(rootObj);

    public bool Has(string tagType, string tagName) => Indexed(tagType, tagName) != null;

    public GameObject? GetGameObject(string tagType, string tagName) => Tagged(PartKind.Group, tagType, tagName);

    public T? GetComponent<T>(string tagType, string tagName) where T : class
    {
        if (Tagged(KindOf<T>(), tagType, tagName) is not { } part) return null;
        var control = part.GetComponent<T>();
        if (control is null) NoteMissing(KindOf<T>(), tagType, tagName);
        return control;
    }

    /// <summary>The first one on the part or on what is switched on below it.</summary>
    public T? GetComponentInChildren<T>(string tagType, string tagName) where T : class =>
        Tagged(KindOf<T>(), tagType, tagName)?.GetComponentBelow<T>();

    public bool IsActive(string tagType, string tagName) => GetGameObject(tagType, tagName)?.ActiveSelf ?? false;

    /// <summary>Walks the tree as it is now, managed or not, through what is switched on.</summary>
    public static GameObject? SearchGameObject(GameObject? root, string tagType, string tagName) =>
        Search(root, PartKind.Group, tagType, tagName, includeInactive: false);

    public static T? SearchGameObject<T>(GameObject? root, string tagType, string tagName) where T : class =>
        Search(root, KindOf<T>(), tagType, tagName, includeInactive: false)?.GetComponent<T>();

    /// <summary>Walks the tree as it is now, managed or not, switched on or not.</summary>
    public static GameObject? SearchAllGameObject(GameObject? root, string tagType, string tagName) =>
        Search(root, PartKind.Group, tagType, tagName, includeInactive: true);

    public static T? SearchAllGameObject<T>(GameObject? root, string tagType, string tagName) where T : class =>
        Search(root, KindOf<T>(), tagType, tagName, includeInactive: true)?.GetComponent<T>();

    public GameObject? SearchGameObject(string tagType, string tagName) => SearchGameObject(rootObj, tagType, tagName);

    public T? SearchGameObject<T>(string tagType, string tagName) where T : class => SearchGameObject<T>(rootObj, tagType, tagName);

    public GameObject? SearchAllGameObject(string tagType, string tagName) => SearchAllGameObject(rootObj, tagType, tagName);

    public T? SearchAllGameObject<T>(string tagType, string tagName) where T : class => SearchAllGameObject<T>(rootObj, tagType, tagName);

    /// <summary>A widget over an object, such as a row of a list.</summary>
    public static T Bind<T>(GameObject? root) where T : TagManager, new() => Bind(new T(), root);

    /// <summary>A widget over the same object as this.</summary>
    public T As<T>() where T : TagManager, new() => Bind<T>(rootObj);

    /// <summary>A widget over its <c>PARAM</c> part. Without that part it is bound to nothing, and does nothing.</summary>
    public T CreateParamTag<T>(string? tagName = null) where T : TagManager, new()
    {
        var widget = new T();
        return Bind(widget, GetGameObject(ParamTagType, tagName ?? widget.ParamTagName ?? ""));
    }

    public T CreateParamTag<T>(string tagType, string tagName) where T : TagManager, new() => Bind<T>(GetGameObject(tagType, tagName));

    /// <summary>A widget over a button.</summary>
    public T CreateParamBt<T>(string? tagName = null) where T : TagManager, new()
    {
        var widget = new T();
        return Bind(widget, GetButtonGameObject(tagName ?? widget.ParamTagName ?? ""));
    }

    /// <summary>Plain access to the tags of one part, where no widget class is needed.</summary>
    public TagManager CreateParamTag(string tagName) => CreateParamTag<TagManager>(tagName);

    public TagManager CreateParamTag(string tagType, string tagName) => CreateParamTag<TagManager>(tagType, tagName);

    public TagManager CreateParamBt(string tagName) => CreateParamBt<TagManager>(tagName);

    private static T Bind<T>(T widget, GameObject? root) where T : TagManager
    {
        widget.Init(root, force: true);
        return widget;
    }

    private static T? Living<T>(T? entity) where T : Entity => entity is { IsDestroyed: false } ? entity : null;

    private static List<T> AllBelow<T>(GameObject? root, bool includeInactive) where T : class =>
        root == null ? [] : root.GetComponentsBelow<T>(includeInactive);

    private static GameObject? Search(GameObject? root, PartKind kind, string tagType, string tagName, bool includeInactive)
    {
        if (root == null) return null;
        var found = FirstTagged(includeInactive);
        if (found is null && FirstTagged(all: true) is null) MissingParts.Note(root, kind, tagType, tagName);
        return found;

        GameObject? FirstTagged(bool all) =>
            root.GetComponentsBelow<SpriteStudioEngineCustomTag>(all).Find(tag => tag.Is(tagType, tagName))?.GameObject;
    }

    private static PartKind KindOf<T>() => Kinds.GetValueOrDefault(typeof(T), PartKind.Group);

    private void Index(GameObject part, bool force, bool isOn)
    {
        foreach (var component in part.Components)
        {
            if (component is SpriteStudioEngineCustomTag tag && (force || tag.isManage) && Indexed(tag.tagType, tag.tagName) is null)
                tagTable.Add((tag.tagType, tag.tagName, part));
            if (component is SpriteStudioEngineCustomButton button && isOn) buttonList.TryAdd(button.ButtonName, button);
        }

        var children = part.Children;
        for (var i = 0; i < children.Count; i++) Index(children[i], force, isOn && children[i].ActiveSelf);
    }

    private GameObject? Indexed(string tagType, string tagName)
    {
        foreach (var tag in tagTable)
        {
            if (tag.Name == tagName && tag.Type == tagType) return tag.Part;
        }

        return null;
    }

    private GameObject? Tagged(PartKind kind, string tagType, string tagName)
    {
        var part = Indexed(tagType, tagName);
        if (part is null) NoteMissing(kind, tagType, tagName);
        return Living(part);
    }

    private void NoteMissing(PartKind kind, string tagType, string name)
    {
        if (rootObj != null) MissingParts.Note(rootObj, kind, tagType, name);
    }
}
