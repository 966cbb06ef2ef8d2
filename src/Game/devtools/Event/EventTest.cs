/*
 * Drives two trials at once: the first event from the server on plain controls, and the event
 * board on sample contents. Start needs the active S1000_0_EventTest, runs ShowBoard on it, and
 * waits for its loaded event list before Show fills the pictures, the text and the buttons.
 * ShowBoard publishes a data manager through Instance and DataManager, where the board's widgets
 * look for it, and then fills the tabs and lists in an order that matters.
 */
using Vesk;
using static VeskSceneDefine;

namespace GameEvent;

/// <summary>Sample contents for the event board.</summary>
public sealed class PackTest : Asset
{
    public Pack.Info info = new();
    public Pack.View view = new();
}

/// <summary>Shows the first event with plain controls, and the board with sample contents. Its widgets find their data here.</summary>
public sealed class EventTest : Component
{
    public Image bgImage = null!;
    public Image gachaImage = null!;
    public Text startEndText = null!;
    public Button gachaButton = null!;
    public Button questButton = null!;
    public Button orderButton = null!;
    public MetaPrefab board = null!;
    public PackTest testInfo = null!;
    public PackTest testView = null!;

    private readonly AssetBundleLoader<Sprite> spriteLoader = new();

    public static EventTest? Instance { get; private set; }

    public Pack.Manager? DataManager { get; set; }

    /// <param name="screen">Tells the player if the items' pictures take too long.</param>
    public IEnumerator ShowBoard(GameObject placed, VeskSceneBase screen)
    {
        DataManager = new Pack.Manager(testInfo.info);
        // The lists are built only after the pictures have been loaded.
        yield return DataManager.LoadIcons(screen);

        if ((placed.GetComponent<TabList>(), placed.GetComponent<OrderList>()) is not ({ } tabs, { } orders)) yield break;
        // Zip stops at the shorter side, so a tab without a record, or a record without a tab,
        // gets no handler.
        foreach (var (tab, record) in tabs.tabs.Zip(testView.view.tabs))
        {
            tab.toggle.Changed += isOn =>
            {
                // A toggle also reports being switched off. Only the tab that goes on may rebuild
                // the orders.
                if (!isOn) return;
                orders.scrollView.Content?.DeleteAllChildNow();
                orders.Init(record.orderIDs);
            };
        }

        // Runs after the handlers are attached, so a tab that Init switches on already fills the
        // order list.
        tabs.Init(testView.view.tabs);
        placed.GetComponent<ItemCountList>()?.Init(testView.view.deliveryItems);
    }

    protected override void OnEnabled() => Instance = this;

    protected override void OnDisabled() => Instance = null;

    protected override void Start()
    {
        if (S1000_0_EventTest.Instance is not { } screen) return;
        StartTask(ShowBoard(board.ghostPrefab!, screen));
        screen.ObservableOnLoaded.Then(loaded =>
        {
            // An empty list matches nothing here, and the controls keep what they showed.
            if (loaded.Value is [var first, ..]) Show(first);
        });
    }

    /// <summary>
    /// Looks the screen up at the click, not at binding, so a click after the screen is disabled
    /// does nothing.
    /// </summary>
    private static void Bind(Button button, eSCENE scene) => button.Clicked += () => S1000_0_EventTest.Instance?.Push(scene);

    private void Show(Packdata.Event shown)
    {
        Log.Info(Json.Write(shown));
        LoadInto(bgImage, shown.master_event.bg);
        LoadInto(gachaImage, shown.master_event.banner_gacha);
        startEndText.Value = shown.master_event.start_end_string;
        Bind(gachaButton, eSCENE.S350_1_GachaView);
        Bind(questButton, eSCENE.S200_1_QuestHome);
        Bind(orderButton, eSCENE.S111_Coupon);
    }

    private void LoadInto(Image image, string archive) => spriteLoader.ObservableLoad(archive).Then(load =>
    {
        // The load ends later, when the image may be gone or the picture may not have been found.
        if (image == null || load.Value == null) return;
        (image.Sprite, image.Color) = (load.Value, Color.White);
        // Needs the sprite assigned above, since the size is taken from it.
        image.SetNativeSize();
    });
}
