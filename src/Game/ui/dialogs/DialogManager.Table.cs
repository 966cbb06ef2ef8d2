// The dialogs that screens open by id. They carry no callbacks: the screen answers their buttons by name.
public sealed partial class DialogManager
{
    private static readonly Dictionary<string, Action<DialogManager>> Table = new()
    {
        ["999_998"] = dialogs => dialogs.OpenText("エラー", "レベルを上げることができません　：　レベルが最大値です", null),
        ["999_999"] = dialogs => dialogs.OpenText("エラー", "レベルを上げることができません　：　所持金が足りません", null),
        ["9999998"] = dialogs => dialogs.OpenText("エラー", "エラーが発生しました", null),
    };

    private bool SetupByID(string? dialogID)
    {
        if (dialogID == null || !Table.TryGetValue(dialogID, out var setUp)) return false;
        setUp(this);
        return true;
    }
}
