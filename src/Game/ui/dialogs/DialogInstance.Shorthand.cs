/*
 * Turns a description made of enums and labels into dialog parts and hands them to the general
 * Setup, which destroys the present window and builds a hidden one. The setters then look a row up
 * by its place in the middle column, so they must come after Setup and be repeated after the next
 * one. Opening is left to the owner.
 */
using static DialogDefine;

// A dialog described in one line, and the setters that fill its rows. A row that is missing, or of another kind, is left alone.
public sealed partial class DialogInstance
{
    /// <summary>Its rows start empty and its buttons have no callbacks.</summary>
    /// <param name="BtBatsu">Whether it has a cross in its corner.</param>
    public void Setup(string? title, eTxtIcon icon, bool BtBatsu, eCT[] ctParam, eBT buttonType, string? buttonName01, string? buttonName02)
    {
        // Arrange passes the remaining height from part to part in this order, so the buttons stay
        // last, below the rows.
        DialogPartsBase?[] parts =
        [
            title == null ? null : new DialogPartsHeaderTitle { TitleText = title },
            icon == eTxtIcon.None ? null : new DialogPartsHeaderIcon { IconType = icon },
            BtBatsu ? new DialogPartsHeaderRight() : null,
            .. ctParam.Select(NewRow),
            NewButtons(buttonType, buttonName01, buttonName02),
        ];
        // OfType drops the nulls of absent parts. No callback is passed, so an eventCallback set
        // earlier is lost.
        Setup([.. parts.OfType<DialogPartsBase>()]);
    }

    public void SetPartsTextC(int indexCt, string? text, bool title) => Row<DialogPartsFooterParts>(indexCt)?.SetPartsTextC(text, title);

    public void SetPartsTextL(int indexCt, string? text, bool title) => Row<DialogPartsFooterParts>(indexCt)?.SetPartsTextL(text, title);

    public void SetPartsImgText(int indexCt, string? text, bool title, eStrTxtIcon icon) =>
        Row<DialogPartsFooterParts>(indexCt)?.SetPartsImgText(text, title, icon);

    public void SetLoadParam(int indexCt, float rate) => Row<DialogPartsFooterLoad>(indexCt)?.SetLoadParam(rate);

    public void SetSujiParam(int indexCt, eStrTxtIcon icon, string param1, string? param2, string? text, eStrParaIcon paraIcon) =>
        Row<DialogPartsFooterSujiChange>(indexCt)?.SetSujiParam(icon, param1, param2, text, paraIcon);

    private static DialogPartsCenter? NewRow(eCT kind, int index) => kind switch
    {
        eCT.Parts => new DialogPartsFooterParts { Index = index },
        eCT.Suji => new DialogPartsFooterSujiChange { Index = index },
        eCT.Load => new DialogPartsFooterLoad { Index = index },
        _ => null,
    };

    /// <summary>
    /// Cmn001 uses only the first name and Qs only the second, turned into a label; SpS takes both.
    /// </summary>
    private static DialogPartsFooter? NewButtons(eBT kind, string? first, string? second) => kind switch
    {
        eBT.Cmn001 => new DialogPartsHeaderBtCommon { buttonName = first },
        eBT.Qs => new DialogPartsHeaderBtQs { txtIconType02 = DialogPartsHeaderBtQs.LabelOf(second) },
        eBT.SpS => new DialogPartsFooterBtSps { buttonNameL = first, buttonNameR = second },
        _ => null,
    };

    /// <summary>
    /// Counts the rows that were built, not their Index. If the first of Parts, Suji, Load lacks
    /// its template, Load is found at 1, and 2 gives null.
    /// </summary>
    private T? Row<T>(int indexCt) where T : DialogPartsCenter => Slot(DialogPartsBase.Layout.CCenter).ElementAtOrDefault(indexCt) as T;
}
