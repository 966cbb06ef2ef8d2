/// <summary>Puts texts on the machine's clipboard.</summary>
public static class ClipboardHelper
{
    private static (Host? Host, string? Text) valueText;

    /// <summary>Reads as what this game put there last, never as what another program did.</summary>
    public static string? clipBoard
    {
        get => valueText.Host == Host.Current ? valueText.Text : null;
        set => (valueText, Host.Current.Options.Device.Clipboard) = ((Host.Current, value), value ?? "");
    }
}
