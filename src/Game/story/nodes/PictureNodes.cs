/*
 * Turns story nodes for still pictures and screen effects into calls on Effects. Played and
 * skipped stills both go through Show and differ only in the seconds they hand over; playing then
 * waits until Effects.Still.IsStill turns false, and EndProcess ends the tween early. A screen
 * effect passes a numbered picture to Effects.StartEffect, with the node's own time when played
 * and a hundredth of a second when skipped.
 */
using static ImageEffectStill;

namespace CutSceneMaker;

/// <summary>Shows or hides a picture that fills the screen, or a small one.</summary>
public sealed class NodeStill : NodeBase
{
    public const float MINI_STILL_SIZE = 512;
    public const float MAIN_SIZE = 0.75f;
    public const float SMALL_SIZE = 0.625f;
    public const float MINI_SIZE = 0.5f;
    public const float WINDOW_MARGIN = 100;

    public const string STILL_PATH = "2DStill/";
    public const string MINI_PATH = "2DMiniStill/";
    public const string MINI_STILL_PATH = MINI_PATH + "mstill_";

    public STILL_TYPE still_type;

    /// <summary>Null keeps the picture that was shown last.</summary>
    public Sprite? stillImage;

    public Sprite? miniStillImage;
    public int StillID = -1;

    /// <summary>From 0 on it makes this a small one, whatever its type.</summary>
    public int miniStillID = -1;

    public string StillAssetID = "";
    public string miniStillAssetID = "";
    public float fadeTime;

    /// <summary>It fades; otherwise it changes at once.</summary>
    public bool away;

    public bool visible;
    public SetMiniStillPos miniPos = SetMiniStillPos.Center;
    public MINI_STILL_SET_SIZE size;
    public bool draw;

    public enum STILL_TYPE { STILL, MINI_STILL }

    public enum SetMiniStillPos { TopLeft, TopRight, Center, BottomLeft, BottomRight }

    public enum MINI_STILL_SET_SIZE { Main, Small, Mini }

    public override bool WaitLoad => !Effects.Still.IsStill;

    public override string addMessage => AddLabel("スチル");

    private bool IsMini => still_type == STILL_TYPE.MINI_STILL || miniStillID >= 0;

    /// <summary>
    /// Looks only at the number that IsMini selects, since a null sprite is a valid choice. With
    /// StillID 3 and miniStillID -1, a STILL node passes and a MINI_STILL node fails.
    /// </summary>
    public override bool CheckNode() => (IsMini ? miniStillID : StillID) >= 0;

    public override string DebugText() => CheckNode() ? "" : $"{(IsMini ? "ミニ" : "")}スチルを選択してください。\n";

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        Show(away ? fadeTime : 0);
        while (!WaitLoad) yield return null;
    }

    public override void SkipMySelf() => Show(seconds: 0);

    public override void EndProcess()
    {
        if (IsMini) Effects.Still.MiniEndTween();
        else Effects.Still.EndTween();
    }

    private void Show(float seconds)
    {
        Effects.Still.Play(IsMini ? StillType.Mini : StillType.Normal, IsMini ? miniStillImage : stillImage, seconds, visible);
        if (!IsMini) return;

        // The switch binds tighter than the multiplication, so Main gives 512 * 0.75 = 384, Small
        // 320, Mini 256, and an undefined value the full 512.
        var side = MINI_STILL_SIZE * size switch
        {
            MINI_STILL_SET_SIZE.Main => MAIN_SIZE,
            MINI_STILL_SET_SIZE.Small => SMALL_SIZE,
            MINI_STILL_SET_SIZE.Mini => MINI_SIZE,
            _ => 1,
        };
        Vector2 corner = miniPos switch
        {
            SetMiniStillPos.TopLeft => new(-1, 1),
            SetMiniStillPos.TopRight => new(1, 1),
            SetMiniStillPos.BottomLeft => new(-1, -1),
            SetMiniStillPos.BottomRight => new(1, -1),
            _ => Vector2.Zero,
        };
        // Half the room left on the canvas, less a margin of 100 at the sides and 50 above and
        // below. On a canvas of 1920 by 1080, say, Main reaches (768 - 100, 348 - 50) = (668,
        // 298), so TopLeft lands at (-668, 298).
        var reach = (VeskDefine.LayerCanvasResolution - new Vector2(side)) / 2 - new Vector2(WINDOW_MARGIN, WINDOW_MARGIN / 2);
        Effects.Still.SetMiniSize(new Vector2(side));
        Effects.Still.SetMiniPos(new Vector3(corner * reach, 0));
    }
}

/// <summary>Stands for a screen effect, and only takes its time.</summary>
public sealed class NodeEffect : NodeBase
{
    public static readonly IReadOnlyList<string> EFFECT_NAME =
        ["カットイン", "ドアから覗く", "左右を見回す", "目を開ける", "画面を揺らす", "ダメージを受ける", "ぼやける", "画面フィルタをかける"];

    public EffectType effectType;
    public Color effectColor;

    /// <summary>It begins; otherwise it ends the one that is running.</summary>
    public bool isSetting;

    /// <summary>
    /// The order matters twice: EFFECT_NAME lists its labels in step with it, and Picture builds a
    /// file name from the number, so Damage, which is 5, loads debug_image05.
    /// </summary>
    public enum EffectType { Cutin, PeepDoor, LookAround, OpenEys, Shake, Damage, Blur, Filter }

    public override string addMessage => AddLabel("画面効果");

    private Sprite? Picture => Host.Current.BuiltIn.Load<Sprite>($"ScenarioScripter/DummyImage/debug_image{(int)effectType:D2}");

    public override string DebugText() => "Error";

    public override IEnumerator PlayMySelf(AnimationType type) => Effects.StartEffect(Picture, fixedTime, isSetting);

    public override void SkipMySelf() => StartTask(Effects.StartEffect(Picture, fixedTime: 0.01f, isSetting));
}
