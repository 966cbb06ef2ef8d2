/*
 * Lists received presents: SetParam filters and sorts them into a list of its own, and Build makes
 * each a row with its time above its name.
 */
using VeskJ.UI;

/// <summary>What was taken out of the present box and when, the latest first.</summary>
public sealed class DialogParts_11() : DialogPartsContent(11, "GetItemHistoryList")
{
    public List<Packdata.Present> presents = [];

    public DialogParts_11 SetParam(IEnumerable<Packdata.Present> valueList)
    {
        // A negative time leaves the present out; 0 still counts as received.
        presents = [.. valueList.Where(present => present.received_at_ut >= 0).OrderByDescending(present => present.received_at_ut)];
        return this;
    }

    public override void Build()
    {
        ShowRows("TextList", presents, (row, present) =>
            row.SetText("Text", "Txt_Info", $"{Define.GetTimeText(Define.GetTime(present.received_at_ut))}\n{present.Name}"));
        base.Build();
    }
}
