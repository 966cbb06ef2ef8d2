using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>Shows the one modal dialog of the game. There is no stack and no queue: a new dialog replaces the shown one at once.</summary>
public sealed partial class DialogManager : Immortal<DialogManager>
{
    public const int DIALOG_NUM = 32;
    public const string WindowTemplate = "UI/SpriteStudio/000_Common/fc_wd_common_01";

    private readonly DialogInstance _m_instance = new();
    private readonly GameObject?[] prefabTable = new GameObject?[DIALOG_NUM];
    private readonly Dictionary<string, GameObject?> dialogObj = [];
    private GameObject? windowPrefab;

    /// <returns>True if the press was handled.</returns>
    public delegate bool CbFuncBtEvent();

    public delegate bool CbFuncBtEventInfo(EventInfo info);

    public delegate void CALLBACK(GameObject? template);

    /// <summary>The window as it is drawn in the first template. Parts keep the distances that they have from its edges.</summary>
    public Rect WindowBaseRect { get; set; }

    /// <summary>Holds all dialog windows.</summary>
    public GameObject DialogRoot { get; set; } = null!;

    /// <summary>The window of the dialog that was set up last. The next dialog destroys it.</summary>
    public GameObject? Window => _m_instance.root;

    public bool IsDebugMode => false;

    public static string PartTemplate(int number) => $"UI/SpriteStudio/020_{number:000}_Dialog/020_{number:000}_Dialog";

    /// <summary>An id that the table does not hold changes nothing.</summary>
    public void Open(string? dialogID)
    {
        Log.Info($"DialogID {dialogID}をOpenします");
        if (SetupByID(dialogID)) Show();
    }

    /// <summary>Does nothing while no dialog is open.</summary>
    public void Close()
    {
        if (!GetActive()) return;
        _m_instance.Close();
        SoundManager.Instance.playSEResident(ResidentSound.Close);
    }

    /// <summary>For a button that only closes.</summary>
    public bool CbEventClose()
    {
        Close();
        return true;
    }

    /// <summary>True from opening until closing is asked for.</summary>
    public bool GetActive() => _m_instance.Active;

    public DialogInstance.AnimationType GetAnimType() => _m_instance.GetAnimType();

    /// <summary>Template n is at index n − 1. Null for one that is missing.</summary>
    public GameObject? GetPrefabObject(int index) => prefabTable.ElementAtOrDefault(index);

    /// <summary>An empty window with its plate; null if its template is missing.</summary>
    public GameObject? CreateWindow()
    {
        if (windowPrefab == null) return null;
        var window = windowPrefab.Copy(DialogRoot);
        var body = TagManager.SearchAllGameObject(window, "Window", "Base");
        TagManager.SearchAllGameObject(prefabTable[0], "Window", "Sitaji")?.Copy(body);
        window.SetLayerOfTree(DialogRoot.Layer);
        return window;
    }

    /// <summary>Waits for a template, keeps it and calls back. One that is kept already calls nobody.</summary>
    public IEnumerator LoadSetUp(ResourceItem item, CALLBACK? callBack)
    {
        if (callBack == null || dialogObj.ContainsKey(item.GetName()))
        {
            yield return null;
            yield break;
        }

        while (!item.IsComplete) yield return null;
        callBack(dialogObj[item.GetName()] = item.GetResource<GameObject>());
    }

    // Not left until Start: the boot may have bad news before the first frame.
    protected override void OnCreated()
    {
        base.OnCreated();
        DialogRoot = LayerManager.Instance.SetGameObject(VeskDefine.Layer.POPUP, new GameObject(nameof(DialogRoot)), copy: false);
        DialogRoot.LocalScale = Vector3.One;

        var shelf = Host.Current.BuiltIn;
        windowPrefab = shelf.Load<GameObject>(WindowTemplate);
        for (var number = 1; number <= DIALOG_NUM; number++)
        {
            var path = PartTemplate(number);
            if (shelf.Has(path)) prefabTable[number - 1] = shelf.Load<GameObject>(path);
        }

        WindowBaseRect = TagManager.SearchAllGameObject(prefabTable[0], "Window", "Rect")?.Rect ?? default;
    }

    protected override void Update() => _m_instance.Update();

    /// <summary>Opens the window as it is set up, with its sound.</summary>
    private void Show()
    {
        _m_instance.Open();
        SoundManager.Instance.playSEResident(ResidentSound.Open);
    }

    /// <summary>A button of a list of choices.</summary>
    public readonly record struct TButtonCreateInfo(string buttonText, CbFuncBtEvent? buttonLEventC);

    /// <summary>The player whom a dialog offers to follow.</summary>
    public record struct TFollowDialogInfo(
        string _m_userName,
        int _m_level,
        int _m_hp,
        int _m_atk,
        Sprite? _m_badgeImage,
        int _m_badgeLevel,
        string _m_greetingText,
        int _m_followNum,
        int _m_followMax);
}
