using ScenarioWriter.Brelk.Components;

namespace CutSceneMaker;

/// <summary>The balloon: a name, a line that writes itself, and a mark when it is complete. Without a line it is hidden.</summary>
public sealed class BaloonView : Component
{
    private FrameTask? reveal;
    private string textValue = "";
    private int notagtextcount;

    public ScenarioWriterText? msg { get; set; }

    public Text? nameText { get; set; }

    /// <summary>Holds all the other parts.</summary>
    public GameObject? frame { get; set; }

    public GameObject? namePlate { get; set; }

    public GameObject? nextIcon { get; set; }

    public AudioSource? soundfile
    {
        get => field ??= ScenarioUtil.FindAudioManager()?.audioSoureces.GetValueOrDefault(nameof(ScenarioAudioManager.AUDIO_TYPE.VOICE));
        set;
    }

    public BaloonManager? baloonmanager => ScenarioUtil.FindBaloonManager();

    /// <summary>Nothing is left to write: so also before the first line.</summary>
    public bool Endtext { get; set; } = true;

    public bool Endsound
    {
        get
        {
            if (soundfile == null) Log.Error("オーディオソースが存在しません！");
            return soundfile is not { IsPlaying: true };
        }
    }

    public bool isFinish => Endtext && Endsound;

    private static ScenePlayer Player => ScenarioUtil.FindScenePlayer()!;

    public void BaloonInit(ScenarioWriterText? writer, Text? name) => (msg, nameText) = (writer, name);

    /// <param name="text">With markup; empty takes the balloon away.</param>
    /// <param name="interval">Seconds for each character; at 0 one comes in each frame.</param>
    /// <param name="count">The characters to wait for in a text without tags.</param>
    public void Setup(string text, string speaker, float interval, int count, bool isTagged)
    {
        reveal?.Stop();
        (textValue, notagtextcount, Endtext) = (text, count, text == "");
        nameText?.Value = speaker;
        frame?.SetActive(text != "");
        namePlate?.SetActive(speaker != "");
        nextIcon?.SetActive(false);
        if (msg == null) Log.Warning("ScenarioWriterTextが読み込まれる前にメッセージを表示しようとしているか、\nScenarioWriterTextが作られていません。");
        else (msg.VisibleLength, msg.Text) = (0, text);
        if (!Endtext) reveal = StartTask(ShowText(interval, isTagged));
    }

    public void Clear() => Setup("", "", interval: 0, count: 0, isTagged: false);

    /// <summary>Follows the clock, so a fast speed brings several characters in one frame.</summary>
    public IEnumerator ShowText(float interval, bool isTagged)
    {
        var isSkipping = Player.type == PlayType.Skip;
        Log.Info(textValue + (isSkipping ? " スキップ会話" : " ノーマル会話"));
        if (isSkipping || msg == null)
        {
            ShowAll();
            Endtext = true;
            yield break;
        }

        var last = Math.Min(isTagged ? msg.GetTextLength() : notagtextcount, textValue.Length);
        for (var shown = 0f; shown < last + 1; shown += interval > 0 ? Time.Delta / interval : 1)
        {
            msg.VisibleLength = (int)shown;
            yield return null;
        }

        ShowAll();
        while (NodeBase.isPlayCorutine) yield return null;
        Complete();
    }

    /// <summary>Completes the line, and no longer waits for its sub nodes.</summary>
    public void ShowTextOnTap()
    {
        if (Endtext) return;
        reveal?.Stop();
        if (Player.type != PlayType.Skip) Player.state = PlayState.Busy;
        ShowAll();
        Complete();
    }

    private void ShowAll() => msg?.VisibleLength = textValue.Length;

    private void Complete()
    {
        Endtext = true;
        nextIcon?.SetActive(true);
    }
}
