// The dialogs about what the player has.
public sealed partial class DialogManager
{
    /// <summary>A school's crest.</summary>
    public void OpenDialog200_9(DialogParts_29.TInfo info) => OpenParts(new DialogParts_29 { _m_info = info }, Cross());

    /// <summary>The jewels that were bought, and those that were given.</summary>
    public void OpenDialogPayInfomation(int toll, int free) =>
        OpenSelfClosing(Title($"所持{Jewel}内訳"), Cross(), new DialogParts_32().SetParam(toll, free));
}
