using CutSceneMaker;
using Engine;
using static CutSceneMaker.NodeStill;
using static ImageEffectFade;

namespace ContentBuilder.Stories;

// Cues are the short lines that start with the beat behind them.
internal sealed partial class Stage
{
    private const int BellsInARow = 4;

    private int bells;

    /// <returns>Its node; null for a line that is no cue.</returns>
    public TreeLine? Cue(TreeLine line) => (line.Word, line.Words) switch
    {
        ("music", ["off"]) => line.Node<NodeBGMFade>(
            ("fadeData", Templates.LineReading.RecordOf(("fadeType", nameof(SoundManager.FADE_TYPE.Fade_Out)), ("fadeTime", 1)))),
        ("music", [var name]) => line.Node<NodeBackGroundMusic>(("clipName", repertoire.Music(line, name))),
        ("sound", ["bell"]) => Sound(line, $"se_bell_{bells++ % BellsInARow + 1}"),
        ("sound", [var name]) => Sound(line, name),
        ("flash", []) => line.Node<NodeFade>(("fadetype", nameof(FadeType.Fade_Custom_)), ("fromvalue", 0.9f), ("fadetime", 0.5f)),
        ("effect", [("heart" or "surprise" or "sweat") and var effect, var name]) => TalkEffect(line, effect, name),
        ("still", ["off"]) => Still(line, now.Still ?? throw line.Mistake("no still is shown"), picture: null),
        ("still", [var picture]) => Still(line, STILL_TYPE.STILL, picture),
        ("still", [var picture, "small"]) => Still(line, STILL_TYPE.MINI_STILL, picture),
        _ => null,
    };

    public void CheckBells(TreeLine story)
    {
        if (bells % BellsInARow != 0) throw story.Mistake("the bells always come in fours");
    }

    private TreeLine Sound(TreeLine line, string name) =>
        line.Node<NodeSoundEffect>(("clipName", repertoire.Sound(line, name)), ("tag", name));

    private TreeLine TalkEffect(TreeLine line, string effect, string name)
    {
        var person = Find(name) ?? throw line.Mistake($"{name} is not on stage");
        var beside = new Vector2(person.X - 0.18f, person.Y + repertoire.StatureOf(line, name).Height - 0.06f);
        return line.Node<NodePrefabCreate>(
            ("prefabMode", nameof(NodePrefabCreate.PrefabMode.TalkEffect)), ("prefabPath", NodePrefabCreate.LOAD_PATH + effect),
            ("autoDestroy", true), ("destroyTime", 2), ("offset", new Vector2(-12 * beside.X, 12 * beside.Y - 15.7f)));
    }

    private TreeLine Still(TreeLine line, STILL_TYPE kind, string? picture)
    {
        if (picture != null && now.Still != null) throw line.Mistake("another still is shown: \"still off\" comes first");
        now = now with { Still = picture is null ? null : kind };
        var (id, image) = kind == STILL_TYPE.STILL ? ("StillID", "stillImage") : ("miniStillID", "miniStillImage");
        var node = line.Node<NodeStill>(
            (id, 0), ("visible", picture != null), ("away", true), ("fadeTime", 0.5f), ("size", nameof(MINI_STILL_SET_SIZE.Small)));
        if (picture != null) node[image] = "$" + picture;
        return node;
    }
}
