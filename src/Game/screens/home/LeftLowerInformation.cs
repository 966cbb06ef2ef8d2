/// <summary>The line of hints in the lower left corner.</summary>
public sealed class LeftLowerInformation : Immortal<LeftLowerInformation>
{
    public void ClaerList() { }

    public void SetText(List<string>? texts) { }

    public void StartText() { }

    public void OutAnim() { }
}
