namespace CutSceneMaker;

// For those who write stories. Playing reads none of it.
public sealed partial class NodeSpeak
{
    /// <summary>What the balloon is made for.</summary>
    public const int LongestLine = 45;

    public float baloonPosX = 0.5f;
    public float baloonPosY = 0.8f;
    public Vector2 scrollpos;
    public bool isNotDefaltSpeed;

    /// <summary>From 2 on the speaker was chosen from the cast.</summary>
    public int speakerPopupIndex;

    public string motionTag = "立ちポーズ";
    public bool isFacial;
    public int facialpopup;
    public int facialID;
    public bool isMotion;
    public string motionName = "";
    public string motionNameHead = "";
    public string motionNameArm = "";
    public int popupid;
    public int popupid_head;
    public int popupid_arm;
    public bool isHeadTargetCamera;
    public int tagid;
    public bool isChangeCheck;
    public bool isReading;

    public override string addMessage => AddLabel("会話");

    private bool LacksClip => voiceNode is { clip: null };

    private bool LacksTagText => showTagText && contentwithtag == "";

    private bool LacksPuppet => speakerPopupIndex >= 2 && lipsyncTargetID == 0;

    public override bool CheckNode() => content.Length <= 74 && !LacksClip && !LacksTagText && !LacksPuppet;

    public override string DebugText()
    {
        (bool Applies, string Text)[] warnings =
        [
            (content.Length > LongestLine, "文字数オーバーしています。"),
            (LacksClip, "音声ファイルがありません。"),
            (isFacial && facialID == -1, "表情IDが設定されていません。"),
            (isMotion && motionName + motionNameHead + motionNameArm == "",
                "モーションIDが設定されてない、あるいは該当のモーションIDにトリガー名が設定されていません。"),
            (LacksTagText, "タグテキストが未入力です。"),
            (speakerPopupIndex < 2, "puppetIDの確認をしてください。"),
            (LacksPuppet, "puppetIDの値が不正です。"),
            (puppetmultiaction?.motionIDs.Contains("") ?? false, "複数パペットアクションに、アクションが設定されていない項目があります。"),
        ];
        return string.Concat(warnings.Where(warning => warning.Applies).Select(warning => warning.Text + "\n"));
    }

    public override List<string> GetInfo() => [.. base.GetInfo(), content];

    public float CalcAutoSpeakTime() => content.Length * 0.2f;

    public Vector2 CalcBaloonPos() => Vector2.Zero;

    public Vector2 GetBaloonSize() => new(300, 100);

    public void SetPuppetID(int id) { }

    public void ReadingProcess() { }
}
