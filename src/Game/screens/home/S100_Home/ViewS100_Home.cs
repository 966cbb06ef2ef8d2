using ScenarioWriter.Brelk.Components;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

/// <summary>The frame of home: level, AP, and the buttons with their counts.</summary>
public sealed class ViewS100_Home : TagManager
{
    private const int MaxCount = 99;

    private readonly SpriteStudioEnginePlayerManager? animManage;

    public ViewS100_Home(GameObject root) : base(root)
    {
        animManage = root.GetComponentBelow<SpriteStudioEnginePlayerManager>(includeInactive: true);
        foreach (var place in new[] { "Home", "Member", "Badge", "Gacha", "Menu", "Presentbox", "Information", "Quest" })
            SetButtonChildActive($"BT_Home_{place}", "ICON", "Num", false);
    }

    public void SetPlayerStatus(int level, int expNow, int expNext)
    {
        SetImageText("ImageText", "ImageTxt_UserLv", $"{level}");
        SetImageText("ImageText", "ImageTxt_UserExp", $"{expNow}");
        SetImageText("ImageText", "ImageTxt_UserNextExp", $"{expNext}");
        SetSliderValue("Slider", "Slider_UserExp", expNext > 0 ? (float)expNow / expNext : 0);
    }

    public void SetQuestBt(int ap, int maxAp, TimeSpan untilFull, bool isNew)
    {
        SetImageText("ImageText", "ImageTxt_UserAp", ap.ToString());
        SetImageText("ImageText", "ImageTxt_UserMaxAP", maxAp.ToString());
        SetImageText("ImageText", "ImageTxt_Refresh", VeskJ.UI.Define.GetSpanTime(untilFull));
        SetSliderValue("Slider", "Slider_UserAp", maxAp > 0 ? (float)ap / maxAp : 0);
        SetActive("PARAM_BT", "NEW_ICON", isNew);
    }

    public void SetPboxNum(int count) => SetCount("BT_Home_Presentbox", count);

    public void SetOrderNum(int count) => SetCount("BT_Home_Home", count);

    public void SetSpeechActive(bool active) => GetGameObject("Text", "SpeakerName")?.Parent?.SetActive(active);

    public void ShowSpeech(string speaker, string line, float secondsPerLetter)
    {
        SetSpeechActive(true);
        SetText("Text", "SpeakerName", speaker);
        GetComponent<ScenarioWriterText>("Scenario", "ScenarioText")?.ShowText(line, secondsPerLetter);
    }

    public void AnimOut() => animManage?.PlayAnimation("out", loop: false, () => SetActive(false));

    private void SetCount(string buttonName, int count)
    {
        var button = new TagManager(GetButtonGameObject(buttonName));
        button.SetText("Text", "Num", $"{Math.Min(count, MaxCount)}");
        button.SetActive("Text", "Plus", count > MaxCount);
        button.SetActive("ICON", "Num", count != 0);
    }
}
