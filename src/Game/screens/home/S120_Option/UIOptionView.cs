using Localdata;
using ZevLib;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The two pages of the options. It draws what is chosen and reports it; the screen applies and keeps it.</summary>
public sealed class UIOptionView : TagManager
{
    public const string Template = "120_Option";
    public const string SOUND_LIST = "SoundList";
    public const string CHARA_LIST = "CharaList";
    public const int MAX_VOLUME_NUM = OptionData.MAX_VOLUME + 1;

    private readonly LocalDataSet localData;
    private readonly List<OptionState> charaStates;
    private readonly List<UIStatusAllParam022> charaMgr = [];

    /// <summary>The controls of the first page, which are the only row of their list.</summary>
    private TagManager optionMgr = new();

    private CbSetVolume? cbBgmVolume;
    private CbSetVolume? cbSeVolume;
    private CbSetVolume? cbVoiceVolume;
    private CbSetBool? cbPush;
    private CbCharaVoice? cbChara;
    private DialogManager.CbFuncBtEvent? cbTitleBack;

    public UIOptionView(GameObject root, List<OptionState> states, LocalDataSet localData) : base(root, force: true)
    {
        (charaStates, this.localData) = (states, localData);
        foreach (var state in states) state.voiceOn = localData.option.GetCharaData(state.charaID).VoiceON;
        FillList("List", SOUND_LIST, [localData.option], (row, _) => optionMgr = row);
        FillList("List", CHARA_LIST, states, FillCharacter);
    }

    public delegate void CbSetVolume(int step);

    public delegate void CbSetBool(bool isOn);

    public delegate void CbCharaVoice(int charaID, bool isOn);

    public enum OptionType { OPTION, CHARA }

    /// <summary>The page that is shown.</summary>
    public OptionType type { get; private set; }

    public void SetCb(
        CbSetVolume bgm, CbSetVolume se, CbSetVolume voice, CbSetBool push, CbCharaVoice chara, DialogManager.CbFuncBtEvent titleBack) =>
        (cbBgmVolume, cbSeVolume, cbVoiceVolume, cbPush, cbChara, cbTitleBack) = (bgm, se, voice, push, chara, titleBack);

    public void Open()
    {
        ChangeViewType(type);
        PlayAnim("in", next: "default");
    }

    /// <summary>The first page reports what is stored, each time that it comes.</summary>
    public void ChangeViewType(OptionType page)
    {
        type = page;
        SetTitle(page == OptionType.CHARA ? "キャラ別設定" : "オプション");
        SetActive("PARAM", "Option", page == OptionType.OPTION);
        SetActive("PARAM", "Chara", page == OptionType.CHARA);
        if (page != OptionType.OPTION) return;

        var option = localData.option;
        SetBGMVolem(option.BGMVolme);
        SetSEVolem(option.SEVolume);
        SetVoiceVolem(option.VoiceVlome);
        SetPushButtonOn(option.Push);
        optionMgr.SetStatusDefault("BT_CharaChange");       // its page was hidden in the middle of its press
    }

    public void SetTitle(string text) => SetText("Text", "Txt_Title", text);

    public void SetBGMVolem(int step) => SetVolume("BGM", step, cbBgmVolume);

    public void SetSEVolem(int step) => SetVolume("SE", step, cbSeVolume);

    public void SetVoiceVolem(int step) => SetVolume("Voice", step, cbVoiceVolume);

    public void SetVolumeButtonOn(string scale, int step)
    {
        for (var n = 0; n < MAX_VOLUME_NUM; n++) optionMgr.SetImageCell("Button", $"BT_{scale}_{n}", "bt_menu_sitaji", n == step ? 1 : 0);
    }

    public void SetPushButtonOn(bool isOn)
    {
        ShowSwitch(optionMgr, "BT_PUSH_OFF", "BT_PUSH_ON", isOn);
        cbPush?.Invoke(isOn);
    }

    public void SetCharaVoice(int row, bool isOn)
    {
        ShowSwitch(charaMgr[row], "BT_Left", "BT_Right", isOn);
        cbChara?.Invoke(charaStates[row].charaID, isOn);
    }

    public bool EventItem(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_OK": ChangeViewType(OptionType.OPTION); return true;
            case "BT_CharaChange": ChangeViewType(OptionType.CHARA); return true;
            case "BT_Common_02_Item": ChooseStep(info.gameObj); return true;
            case "BT_PUSH_OFF": SetPushButtonOn(false); return true;
            case "BT_PUSH_ON": SetPushButtonOn(true); return true;
            case "BT_Left": SetCharaVoice(info.buttonID, false); return true;
            case "BT_Right": SetCharaVoice(info.buttonID, true); return true;
            case "BT_BackTitle": return cbTitleBack?.Invoke() ?? true;
            default: return false;
        }
    }

    private static void ShowSwitch(TagManager parts, string offButton, string onButton, bool isOn)
    {
        parts.SetImageCellBt(offButton, "image_color", isOn ? 0 : 1);
        parts.SetImageCellBt(onButton, "image_color", isOn ? 1 : 0);
    }

    private void FillCharacter(TagManager row, OptionState state)
    {
        var widget = new UIStatusAllParam022(row.GetRootObject());
        widget.SetParam(state.charaImage, state.charaName);
        widget.leftBT.SetParam("OFF", null, null, visible: false);
        widget.rightBT.SetParam("ON", null, null, visible: false);
        ShowSwitch(widget, "BT_Left", "BT_Right", state.voiceOn);
        charaMgr.Add(widget);
    }

    private void SetVolume(string scale, int step, CbSetVolume? report)
    {
        SetVolumeButtonOn(scale, step);
        report?.Invoke(step);
    }

    /// <summary>All steps go by one name. The tag two objects above tells them apart.</summary>
    private void ChooseStep(GameObject? button)
    {
        switch (button?.Parent?.Parent?.GetComponent<SpriteStudioEngineCustomTag>()?.TagName.Split('_'))
        {
            case [_, "BGM", var step]: SetBGMVolem(int.Parse(step)); break;
            case [_, "SE", var step]: SetSEVolem(int.Parse(step)); break;
            case [_, "Voice", var step]: SetVoiceVolem(int.Parse(step)); break;
        }
    }

    /// <summary>One character's row.</summary>
    public sealed class OptionState
    {
        public int charaID;
        public string charaName = "";
        public Sprite? charaImage;
        public bool voiceOn;
    }
}
