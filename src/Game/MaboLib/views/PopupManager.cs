/// <summary>Shows one plain pop-up at a time. A button only runs its action; that closes it by <see cref="UnsummonPopup"/>.</summary>
public sealed class PopupManager : MasterChildBase, IOperations
{
    /// <summary>Its root carries a <see cref="PopupView"/>.</summary>
    public GameObject popupPrefab = null!;

    public GameObject parent = null!;

    private FrameTask? summoning;

    public override void InitializeMasterChild()
    {
        Log.Info("Init Popupmanager");
        OnEndOfInitializeMasterChild();
    }

    /// <summary>Replaces the pop-up that is shown or still to come.</summary>
    /// <param name="actions">One for each title.</param>
    /// <param name="onSummon">Called when the old one is gone, before the new one is built.</param>
    public void SummonPopup(string title, string contents, List<string> buttonTitles, List<Action> actions, Action? onSummon = null)
    {
        summoning?.Stop();
        summoning = StartTask(_SummonPopup(title, contents, buttonTitles, actions, onSummon));
    }

    public void SummonSinglePopup(string title, string contents, string buttonTitle, Action action, Action? onSummon = null) =>
        SummonPopup(title, contents, [buttonTitle], [action], onSummon);

    public void SummonOKNGPopup(string title, string contents, Action onOK, Action onNG, Action? onSummon = null) =>
        SummonPopup(title, contents, ["OK", "NG"], [onOK, onNG], onSummon);

    public void UnsummonPopup() => parent.DeleteAllChild();

    public void SummonPopupTest()
    {
        SummonPopup("test", "dummy contents", ["OK", "cancel"], [() => Answer("OK"), () => Answer("NG")]);

        void Answer(string word)
        {
            Log.Info(word);
            UnsummonPopup();
        }
    }

    public bool Perform(string operation)
    {
        switch (operation)
        {
            case nameof(UnsummonPopup): UnsummonPopup(); return true;
            case nameof(SummonPopupTest): SummonPopupTest(); return true;
            default: return false;
        }
    }

    private IEnumerator _SummonPopup(string title, string contents, List<string> buttonTitles, List<Action> actions, Action? onSummon)
    {
        UnsummonPopup();
        while (parent.Children.Count > 0) yield return null;
        onSummon?.Invoke();
        parent.InstantiatePrefabParentOf(popupPrefab).GetComponent<PopupView>()!.Setup(title, contents, buttonTitles, actions);
    }
}

/// <summary>The title, the text and the buttons of a pop-up.</summary>
public sealed class PopupView : Component
{
    public Text title = null!;
    public Text contents = null!;
    public GameObject btnParent = null!;
    public GameObject btnPrefab = null!;
    public List<Button> buttons = [];

    public void Setup(string heading, string body, List<string> buttonTitles, List<Action> actions)
    {
        (title.Value, contents.Value) = (heading, body);
        for (var i = 0; i < buttonTitles.Count; i++) AddButton(buttonTitles[i], actions[i]);
    }

    public void AddButton(string label, Action action)
    {
        var copy = btnParent.InstantiatePrefabParentOf(btnPrefab);
        buttons.Add(copy.GetComponent<Button>()!);
        buttons[^1].Clicked += action;
        copy.GetComponentBelow<Text>()!.Value = label;
    }
}
