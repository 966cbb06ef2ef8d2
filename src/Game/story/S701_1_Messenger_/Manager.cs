/*
 * Plays a chat that the scene has named. Start lends the interface to the UI layer and runs Load,
 * which fetches the script, then its pictures, and ends in Init or DownloadError. Both report
 * through LoadComplete, for which the scene waits. Init turns every message into an Entry with
 * hidden objects, so it may run only once spriteLoader holds the pictures. After that, Update
 * calls whatever delegate action holds, once a frame.
 */
using Vesk;
using ZevLib;

namespace Messenger;

/// <summary>Loads a chat and plays it: its messages come at a steady pace, which stops at a question until the player answers.</summary>
public sealed partial class Manager : Component
{
    private const string ScriptFolder = "Messenger/Data/";
    private const string LogPrefix = "<b><color=lime>[Messenger]</color></b> ";

    public GameObject uiRoot = null!;
    public GameObject uiOriginalRoot = null!;

    /// <summary>It stands on the lower edge of its scroll view.</summary>
    public GameObject content = null!;

    public GameObject characterMessageTemplate = null!;
    public GameObject playerMessageTemplate = null!;
    public GameObject choiceButtonTemplate = null!;
    public Text titleText = null!;
    public Dropdown choiceDropdown = null!;
    public Button sendButton = null!;
    public Button backButton = null!;

    /// <summary>For developers: plays <see cref="unitTestJsonAsset"/> in place of the chosen chat.</summary>
    public bool unitTest;

    public TextAsset? unitTestJsonAsset;

    private readonly AssetBundleLoader<Sprite> spriteLoader = new();
    /// <summary>
    /// In script order, one entry per message; empty until Init has run.
    /// </summary>
    private List<Entry> contentData = [];

    /// <summary>Its listeners are dropped when the chat ends or is left.</summary>
    public static event Action? OnCompleted;

    /// <summary>Done when all faces and stamps are there, or with the first that fails.</summary>
    public Pending DataLoader(ScenarioData script)
    {
        // A player's entry has the ID -1 and drops out here, as do pauses and merges.
        var faces = script.MessageList.Select(data => data.Speaker.ID).Where(id => id > 0)
            .Select(id => Message.CharacterPath + Message.FaceName(id));
        // OfType drops the messages whose StampID is null.
        var stamps = script.MessageList.Select(data => data.StampID).OfType<int>().Select(id => Message.StampPath + Message.StampName(id));
        return Pending.All([.. faces.Concat(stamps).Distinct().Select(spriteLoader.ObservableLoad)]);
    }

    public void Init(ScenarioData script)
    {
        LoadComplete(isError: false);
        Log.Info($"{LogPrefix}Name: {script.Name}\n");
        foreach (var data in script.MessageList) Log.Info($"{LogPrefix}{data}\n");
        titleText.Value = script.Name;
        // Entries without a bubble stay in the list too, so that its order remains that of the
        // script.
        contentData = script.MessageList.ConvertAll(data => new Entry(data, MakeMessage(data), MakeChoiceButton(data)));
        ChoiceDropdownClear();
        ChoiceDropdownSetCaptionText();
        // These handlers are added on each call, so a second Init would make one click count
        // twice.
        sendButton.Click += SendButtonClick;
        backButton.Click += Leave;
        (time, action) = (dueTime, MessageTimer);
    }

    /// <summary>
    /// The scene must hear of a failure as well: its LoadWait looks only at LoadComplete, and
    /// LoadError is read after that.
    /// </summary>
    public void DownloadError(Exception error)
    {
        GameObject.SetActive(false);
        Log.Info("Error");
        Log.Error(error.Message);
        LoadComplete(isError: true);
    }

    protected override void OnCreated() => OnCompleted += () => Log.Info($"{LogPrefix}event call OnCompleted\n");

    protected override void Start()
    {
        // With copy: false the object itself goes to the layer, which is why OnDisabled has to
        // hand it back.
        LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, uiRoot, copy: false);
        StartTask(Load());
    }

    protected override void Update() => action?.Invoke();

    // The layer outlives the screen, so what was lent to it comes back.
    protected override void OnDisabled()
    {
        OnCompleted = null;
        if (uiRoot != null && uiOriginalRoot != null) uiRoot.SetParent(uiOriginalRoot);
    }

    private static void LoadComplete(bool isError)
    {
        // Without a scene there is nobody to tell, and the chat runs all the same.
        if (S701_1_Messenger_.Instance is { } scene) (scene.LoadComplete, scene.LoadError) = (true, isError);
    }

    private IEnumerator Load()
    {
        // The scene sets this before; "chat_005" gives the archive "Messenger/Data/chat_005".
        var id = StatusManager.Instance.SceneData.Collection._m_messangerAssetID;
        var script = unitTest
            ? NetworkAPI.ObservableLoadScenarioData(unitTestJsonAsset)
            : NetworkAPI.ObservableLoadScenarioData(id, ScriptFolder + id);
        yield return script;

        // A failed script stands in for the pictures, so that one check below sees either error.
        // NetworkAPI never finishes without both value and error, so a null Error means that Init
        // gets a script.
        var all = script.Value == null ? script : DataLoader(script.Value);
        yield return all;
        if (all.Error != null) DownloadError(all.Error);
        else Init(script.Value!);
    }

    private Message? MakeMessage(MessageData data)
    {
        // Pauses, branches and merges show nothing. An answer gets the player's bubble here,
        // besides its button.
        if (data.Speaker.Type is not (SpeakerType.Character or SpeakerType.Player or SpeakerType.Choice)) return null;
        var message = MakeHidden<Message>(data.Speaker.Type == SpeakerType.Character ? characterMessageTemplate : playerMessageTemplate);
        message.Init(data, spriteLoader);
        return message;
    }

    private ChoiceButton? MakeChoiceButton(MessageData data)
    {
        if (data.Speaker.Type != SpeakerType.Choice) return null;
        var button = MakeHidden<ChoiceButton>(choiceButtonTemplate);
        button.Init(data, Choice);
        // Answers stand 60 apart from the top down: ID 1 at 40, ID 2 at -20, ID 3 at -80.
        button.GameObject.LocalPosition = new Vector3(330, 100 - 60 * data.Speaker.ID, 0);
        return button;
    }

    private T MakeHidden<T>(GameObject template) where T : Component
    {
        var copy = template.Copy(content);
        copy.SetActive(false);
        // The template must carry a T; the exclamation mark checks nothing at run time.
        return copy.GetComponent<T>()!;
    }

    /// <summary>Only once: the button is still there while the screen fades.</summary>
    private void Leave()
    {
        backButton.Click -= Leave;
        SceneManager.Instance.GetActiveScene<VeskSceneBase>()?.Pop();
    }

    /// <summary>
    /// Both objects are null for pauses, branches and merges; only an answer has both.
    /// </summary>
    private sealed record Entry(MessageData Data, Message? Message, ChoiceButton? ChoiceButton)
    {
        public Speaker Speaker => Data.Speaker;
    }
}
