using ZevLib;

/// <summary>A school's crest: its level, the way to the next, and what it does.</summary>
public sealed class DialogParts_29() : DialogPartsContent(29, "KousyouInfo")
{
    public TInfo _m_info;

    public void SetParam(string title, int schoolID, int level, int exp, int expNext, string infomation) =>
        _m_info = new TInfo(title, schoolID, level, exp, expNext, infomation);

    public override void Build()
    {
        _m_tagMgr.SetText("Text", "Title", _m_info._m_title);
        _m_tagMgr.SetImageCell("bt_kousyo", _m_info._m_schoolID - 1);
        _m_tagMgr.SetNumber("Lv", _m_info._m_level);
        _m_tagMgr.SetNumber("ExpNow", _m_info._m_exp);
        _m_tagMgr.SetNumber("ExpNext", _m_info._m_exp_next);
        _m_tagMgr.SetGauge("Exp", _m_info._m_exp, _m_info._m_exp_next);
        _m_tagMgr.SetText("Text", "Info", _m_info._m_infomation);
        base.Build();
    }

    public override bool CbBtEvent(EventInfo info) => CloseOn(info, "BT_CLOSE");

    /// <summary>What it shows.</summary>
    public record struct TInfo(string _m_title, int _m_schoolID, int _m_level, int _m_exp, int _m_exp_next, string _m_infomation);
}
