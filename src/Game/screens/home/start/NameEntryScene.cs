using ZevLib;

/// <summary>A screen of the first run that asks for one name, and stays until the server has taken it.</summary>
public abstract class NameEntryScene(string title, string explanation, int min, int max) : VeskSceneBase
{
    protected UITextImputView viewInput { get; private set; } = null!;

    /// <summary>The server counts no blanks at the ends of a name, so it may refuse what the view has let through.</summary>
    public static void FuncGameErrorNameTooShort(UITextImputView input) => Refuse(input, "不正な名前", "２文字以上入力してください");

    public override void CbRequestFatalError(ApiException error) =>
        ShowRefusal(error, IsLostOnError ? CbNextTitle : viewInput.TypeAgain);

    protected static void Refuse(UITextImputView input, string title, string text)
    {
        UIConnectionManager.Instance.Close();
        DialogManager.Instance.OpenText(title, text, input.TypeAgain);
    }

    protected abstract void Submit(string name);

    protected override void LoadEntry()
    {
        LoadUI(UITextImputView.Template, main: true);
        SideMenuManager.Instance.Active = false;
    }

    protected override void LoadFinish()
    {
        viewInput = new UITextImputView(uiObjTable[UITextImputView.Template]) { AutoClose = false };
        viewInput.SetText("Text", "Explanation", explanation);
        viewInput.Open(title, GameSettings.ShortTitle, min, max, cancel: false, name =>
        {
            Log.Info($"USER NAME {name}");
            UIConnectionManager.Instance.Open();
            Submit(name);
        });
    }

    protected override bool OnGUIEvent(EventInfo info) => viewInput.EventItem(info);
}
