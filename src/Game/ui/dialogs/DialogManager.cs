/// <summary>The one dialog window of the game.</summary>
public sealed class DialogManager : Immortal<DialogManager>
{
    public delegate bool CbFuncBtEvent();

    public void OpenText(string title, string text, CbFuncBtEvent? callback) => Log.Warning($"{title}: {text}");

    /// <summary>Tells the player that a button leads to a screen which the game does not have yet.</summary>
    public void OpenNotReady() => OpenText("", "準備中です", null);

    public void Open(string id) => Log.Warning($"There is no dialog {id}.");

    public void Close() { }
}
