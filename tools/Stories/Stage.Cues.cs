using ContentBuilder.Sound;
using CutSceneMaker;
using Engine;
using static CutSceneMaker.NodeStill;
using static ImageEffectFade;

namespace ContentBuilder.Stories;

// Cues are the short lines that start with the beat behind them.
internal sealed partial class Stage
{
    private const int BellsInARow = 4;
    private const float BelowMenuButton = 1.64f;
    private const float ViewSeconds = 0.5f;

    /// <summary>Who has a sign beside the head with this line.</summary>
    private readonly HashSet<int> signs = [];

    /// <summary>The pieces that this story has begun so far.</summary>
    private readonly List<string> pieces = [];

    private int bells;

    /// <summary>What was heard round the place before the bells.</summary>
    private string? hushed;

    /// <returns>Its node; null for a line that is no cue.</returns>
    public TreeLine? Cue(TreeLine line) => (line.Word, line.Words) switch
    {
        ("music", ["off"]) => line.Node<NodeBGMFade>(
            ("fadeData", Templates.LineReading.RecordOf(("fadeType", nameof(SoundManager.FADE_TYPE.Fade_Out)), ("fadeTime", 1)))),
        ("music", [var name]) => Music(line, repertoire.Music(line, name)),
        ("sound", ["bell"]) => Sound(line, $"se_bell_{bells++ % BellsInARow + 1}"),
        ("sound", [var name]) => Sound(line, name),
        ("flash", []) => line.Node<NodeFade>(("fadetype", nameof(FadeType.Fade_Custom_)), ("fromvalue", 0.9f), ("fadetime", 0.5f)),
        ("effect", [("heart" or "surprise" or "sweat") and var effect, var name]) => TalkEffect(line, effect, name),
        ("act", [var name, var face, var movement]) => Direct(line, name, face, movement),
        ("closer", []) => Look(line, ""),
        ("closer", [var name]) => Look(line, OnStage(line, name).Name),
        ("wider", []) => Look(line, null),
        ("shake", []) => line.Node<NodeShake>(
            ("shaketime", 0.6f), ("isBGShake", true), ("isCharaShake", true), ("selectShakenum", NodeShake.shakeMag.Count - 1)),
        ("blur", []) => Blur(line, true),
        ("blur", ["off"]) => Blur(line, false),
        ("memory", []) => Tint(line, true),
        ("memory", ["off"]) => Tint(line, false),
        ("still", ["off"]) => Still(line, now.Still ?? throw line.Mistake("no still is shown"), picture: null),
        ("still", [var picture]) => Still(line, STILL_TYPE.STILL, picture),
        ("still", [var picture, "small"]) => Still(line, STILL_TYPE.MINI_STILL, picture),
        _ => null,
    };

    /// <summary>The whole town stops for the bells. What is heard round the place falls silent with the first, and comes back with the music.</summary>
    public List<TreeLine> HushForBells(TreeLine line)
    {
        if (line.Words is ["bell"] && now.Around is { } around)
        {
            var silence = Surround(line, null);
            hushed = around;
            return silence;
        }

        return hushed != null && line.Word == "music" && line.Words is not ["off"] ? Surround(line, hushed) : [];
    }

    public void CheckBells(TreeLine story)
    {
        if (bells % BellsInARow != 0) throw story.Mistake("the bells always come in fours");
    }

    private static TreeLine Zoom(TreeLine line, float zoom) => line.Node<NodeCamera>(
        ("type", "Fixed"), ("fixedTime", ViewSeconds), ("isBgZoom", true), ("bgZoom", zoom), ("isChangeAngle", false));

    /// <summary>Most stories play a piece once and not for long, so each begins it elsewhere. A change in one leaves all others as they are.</summary>
    private TreeLine Music(TreeLine line, Score piece)
    {
        // From a chapter to the next, the letters of the name add up to one more.
        var turn = Story.Sum(letter => letter) + pieces.Count(name => name == piece.Name);
        pieces.Add(piece.Name);
        return line.Node<NodeBackGroundMusic>(
            ("clipName", piece.Name), ("startSec", piece.Entrances is [] ? 0 : piece.Entrances[turn % piece.Entrances.Count]));
    }

    private TreeLine Sound(TreeLine line, string name) =>
        line.Node<NodeSoundEffect>(("clipName", repertoire.Sound(line, name)), ("tag", name));

    private TreeLine TalkEffect(TreeLine line, string effect, string name)
    {
        var person = OnStage(line, name);
        signs.Add(person.Puppet);
        var at = PlaceOf(person).At;
        var size = 1 + at.Z;
        var height = Math.Min(at.Y - at.Z + (person.Height - 0.06f) * size, BelowMenuButton);
        return line.Node<NodePrefabCreate>(
            ("prefabMode", nameof(NodePrefabCreate.PrefabMode.TalkEffect)), ("prefabPath", NodePrefabCreate.LOAD_PATH + effect),
            ("autoDestroy", true), ("destroyTime", 2), ("offset", new Vector2(-12 * (at.X - 0.18f * size), 12 * height - 15.7f)));
    }

    /// <summary>Lets somebody do something while another speaks or nobody does.</summary>
    private TreeLine Direct(TreeLine line, string name, string face, string movement)
    {
        var person = OnStage(line, name);
        var (preset, seconds) = (repertoire.Face(line, face), repertoire.SecondsOf(movement));
        var isOfHead = repertoire.IsOfHead(line, movement);
        var motion = isOfHead ? repertoire.MotionOf(line, movement) : repertoire.StageMotionOf(line, WithFreeArm(movement, person));
        directed.Add(person.Puppet);
        bearings[person.Puppet] = new Bearing(preset, isOfHead ? movement : "", IsQuiet: isOfHead || seconds is > 0 and < LongSeconds);
        return line.Node<NodePuppetMotion>(
            ("targetpuppetIDs", new TreeValue.List([person.Puppet])), ("motionName", isOfHead ? None : motion),
            ("motionNameHead", isOfHead ? motion : NoTurn), ("motionTimer", isOfHead ? 0 : seconds), ("faceanimid", preset));
    }

    /// <summary>The place comes nearer with this; the people do so with the beat behind it.</summary>
    private TreeLine Look(TreeLine line, string? closer)
    {
        if (closer == now.Closer) throw line.Mistake(closer is null ? "the view is wide already" : "the view is as close already");
        now = now with { Closer = closer };
        return Zoom(line, closer is null ? 0 : 0.5f);
    }

    private TreeLine Blur(TreeLine line, bool isOn)
    {
        if (isOn == now.IsBlurred) throw line.Mistake($"the place is {(isOn ? "blurred" : "sharp")} already");
        now = now with { IsBlurred = isOn };
        return line.Node<NodeBackGroundBlur>(("bgBlur", isOn), ("time", ViewSeconds));
    }

    private TreeLine Tint(TreeLine line, bool isOn)
    {
        if (isOn == now.IsMemory) throw line.Mistake($"this is {(isOn ? "a" : "no")} memory already");
        now = now with { IsMemory = isOn };
        return line.Node<NodeSandFade>(("fadeColor", "#6E5A2E"), ("tovalue", isOn ? 0.9f : 0), ("fadetime", ViewSeconds));
    }

    private TreeLine Still(TreeLine line, STILL_TYPE kind, string? picture)
    {
        if (picture != null && now.Still != null) throw line.Mistake("another still is shown: \"still off\" comes first");
        now = now with { Still = picture is null ? null : kind };
        var (id, image) = kind == STILL_TYPE.STILL ? ("StillID", "stillImage") : ("miniStillID", "miniStillImage");
        var node = line.Node<NodeStill>(
            (id, 0), ("visible", picture != null), ("away", true), ("fadeTime", 0.5f), ("size", nameof(MINI_STILL_SET_SIZE.Small)),
            ("miniPos", nameof(SetMiniStillPos.TopLeft)));
        if (picture != null) node[image] = "$" + picture;
        return node;
    }
}
