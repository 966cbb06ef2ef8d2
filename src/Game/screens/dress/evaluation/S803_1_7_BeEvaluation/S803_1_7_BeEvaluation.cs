/// <summary>Four empty places for the stamps of other players.</summary>
public sealed class S803_1_7_BeEvaluation() : StampsScene("803_1_7_BeEvaluation")
{
    protected override void LoadFinish() => HideStamps(tagManager);
}
