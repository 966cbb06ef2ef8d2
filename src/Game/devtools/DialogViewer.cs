/// <summary>An empty screen without the partner, over which to try a dialog.</summary>
public sealed class DialogViewer : VeskSceneBase
{
    public int _m_dialogNo;
    public string _m_titleText = "";
    public string _m_text = "";
    public string _m_buttonText00 = "";
    public string _m_buttonText01 = "";

    protected override void LoadEntry() => ViewCharaActive = false;
}
