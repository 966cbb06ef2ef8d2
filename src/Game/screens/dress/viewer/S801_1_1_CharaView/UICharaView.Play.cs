/*
 * Runs the clock of a playing scene and shows it on the play panel as whole seconds, hundredths
 * and a slider. SetTimer gives the length and goes back to 0, ChangePlay starts or halts the
 * clock, and UpdatePlay adds a frame's time and stops the clock once the length is reached.
 */
using ZevLib.SpriteStudioEngine.Utility;

// The play panel: the scene's clock and the count of shots.
public sealed partial class UICharaView
{
    private static readonly string[] TwoDigits = [.. Enumerable.Range(0, 100).Select(number => $"{number:D2}")];

    private readonly UIStatusAllParam001 sceneViewParam;
    private bool isPlayScene;
    private float sceneMaxTimer;

    /// <summary>Seconds played; 0 before the start and after the end.</summary>
    public float sceneTimer { get; private set; }

    private TagManager PlayPanel => uiDatas[UI_NAME_PLAY_SCENE];

    public void SetPictureCount(int shots, int max) => sceneViewParam.SetParamPicture(shots, max);

    public void Flash() => PlayPanel.PlayAnim("Effect", "Flash", "flash", loop: false);

    public void SetTimer(float seconds)
    {
        (sceneTimer, sceneMaxTimer) = (0, seconds);
        ShowSeconds("MaxTime", "MaxDecimalTime", seconds);
        ShowTimer();
    }

    public void ChangePlay(bool isPlay)
    {
        // The clock itself is left alone, so a halted scene goes on from where it stood.
        isPlayScene = isPlay;
        PlayPanel.SetImageCellBt("BT_ControllPlay", "ico_other", isPlay ? 3 : 2);
    }

    /// <returns>Whether the scene still runs after this frame.</returns>
    public bool UpdatePlay()
    {
        if (!isPlayScene) return false;
        sceneTimer += Time.Delta;
        if (sceneTimer >= sceneMaxTimer)
        {
            // Reset before ShowTimer below, so the frame that ends the scene already shows 0 and
            // the caller gets false.
            sceneTimer = 0;
            ChangePlay(false);
        }

        ShowTimer();
        return isPlayScene;
    }

    private void ShowTimer()
    {
        ShowSeconds("PlayTime", "PlayDecimalTime", sceneTimer);
        PlayPanel.SetSliderValue("Slider", "SceneViewSlider", sceneTimer / sceneMaxTimer);
    }

    /// <summary>
    /// Seconds must be at least 0 and below 100, the length of the table: 7.25 shows as 07 and 25.
    /// </summary>
    private void ShowSeconds(string wholeTag, string hundredthsTag, float seconds)
    {
        PlayPanel.SetImageText("ImageText", wholeTag, TwoDigits[(int)seconds]);
        PlayPanel.SetImageText("ImageText", hundredthsTag, TwoDigits[(int)(seconds % 1 * 100.0)]);
    }
}
