using Engine;
using ZevLib.SpriteStudioEngine;
using static ContentBuilder.Templates.LineReading;
using static ZevLib.SpriteStudioEngine.SpriteStudioEnginePlayer;

namespace ContentBuilder.Templates;

/// <summary>The animations of one player manager: gathers the keys that are asked for, and adds all those that go without saying.</summary>
internal sealed class Animations(Node root, Theme theme)
{
    public const string Resting = "default";

    private static readonly Dictionary<string, ATTR> Attributes = new()
    {
        ["_posXList"] = ATTR.POS,
        ["_posYList"] = ATTR.POS,
        ["_rotZList"] = ATTR.ROT,
        ["_scaleXList"] = ATTR.SCALE,
        ["_scaleYList"] = ATTR.SCALE,
        ["_colorBlendList"] = ATTR.BLEND,
    };

    private readonly OrderedDictionary<string, Animation> all = new() { [Resting] = new Animation() };

    /// <summary>Whether it plays along when an ancestor passes an animation on.</summary>
    public bool FollowsParent { get; init; }

    public bool Has(string name) => all.ContainsKey(name);

    public void Declare(params ReadOnlySpan<string> names)
    {
        foreach (var name in names) all.TryAdd(name, new Animation());
    }

    /// <summary>Keys that a shape brings along, written as in a source: <c>opacity 0:0 8:1</c>.</summary>
    public void Add(string name, Node? part, string keys)
    {
        if (part != null) Add(name, part, new Track(part.Line.Write($"part {keys}"), theme));
    }

    /// <summary>An <c>anim</c> block. Its keys take the place of those that the shape gave the same part for the same thing.</summary>
    public void Read(TreeLine block)
    {
        var name = block.TakeName() ?? throw block.Mistake("\"anim\" needs a name");
        if (name == Define.BUTTON_ANIMATION_DEFAULT) name = Resting;
        Declare(name);
        all[name].Frames = block.TakeNumber("frames");
        block.RefuseTheRest();
        foreach (var line in block.Children)
        {
            var track = new Track(line, theme);
            var parts = line.Word == "self" ? [root] : root.OwnTree().Where(node => node.Label == line.Word).ToList();
            if (parts.Count == 0)
                throw line.Mistake($"{root.Label} has no part {line.Word}; to move a button or a panel, put it in a group");
            foreach (var part in parts) Add(name, part, track);
        }
    }

    /// <summary>Gives the root its manager and every animated part its player.</summary>
    public void Write()
    {
        var parts = root.OwnTree().Where(node => node.IsAnimated || node == root).ToList();
        foreach (var part in parts) part.Add<SpriteStudioEnginePlayer>(("attarFlag", (int)Mask(part)));

        // Stored as playing, or its parts would not follow the fades of what is above it.
        var manager = root.Add<SpriteStudioEnginePlayerManager>(
            ("_m_objectTable", ListOf(parts.Select(part => part.Reference))),
            ("_m_animeIndex", all.IndexOf(Resting)),
            ("_status", nameof(SpriteStudioEnginePlayerManager.eSTATUS.ePLAY)),
            ("_loop", true),
            ("_m_is_autoAnim", FollowsParent));
        foreach (var (name, animation) in all)
        {
            var entry = root.Line.Derive("-", "_m_animTable", ("animName", name), ("frameMax", animation.Length));
            entry["canvasSize"] = root.Size;
            entry["sprites"] = ListOf(parts.Select(CellsOf));
            entry.Children.AddRange(parts.Select(part => KeysOf(part, animation)));
            manager.Children.Add(entry);
        }
    }

    private static TreeValue Always(TreeValue value) => ListOf([RecordOf(("value", value))]);

    private static TreeValue CellsOf(Node part) => RecordOf(("table", ListOf(part.Pictures.Select(picture => (TreeValue)picture))));

    private void Add(string name, Node part, Track track)
    {
        Declare(name);
        part.IsAnimated = true;
        foreach (var (list, keys) in track.For(part)) all[name].Keys[(part, list)] = keys;
    }

    private bool IsKeyed(Node part, string list) => all.Values.Any(animation => animation.Keys.ContainsKey((part, list)));

    /// <summary>What no animation moves is left to the layout and to code.</summary>
    private ATTR Mask(Node part) => Attributes
        .Where(list => IsKeyed(part, list.Key))
        .Aggregate(ATTR.CELL | ATTR.SIZE | ATTR.OPACITY, (mask, list) => mask | list.Value);

    /// <summary>The resting value of everything that is written at all, and over it the animation's own keys.</summary>
    private TreeLine KeysOf(Node part, Animation animation)
    {
        var keys = part.Line.Derive("-", "attrs", ("_hideList", Always(false)));
        var mask = Mask(part);
        if (mask.HasFlag(ATTR.POS)) (keys["_posXList"], keys["_posYList"]) = (AtRest("at", 0, 0), AtRest("at", 1, 0));
        if (mask.HasFlag(ATTR.ROT)) keys["_rotZList"] = AtRest("angles", 2, 0);
        if (mask.HasFlag(ATTR.SCALE)) (keys["_scaleXList"], keys["_scaleYList"]) = (AtRest("scale", 0, 1), AtRest("scale", 1, 1));
        if (part.Opacity != 1) keys["_opacityList"] = Always(part.Opacity);
        if (part.Pictures.Count > 0) keys["_cellList"] = Always(part.Cell);

        // A new picture first takes its own size; these keys put it back into its box.
        if (!part.IsStretched && (part.Pictures.Count > 0 || IsKeyed(part, "_sizeXList") || IsKeyed(part, "_sizeYList")))
            (keys["_sizeXList"], keys["_sizeYList"]) = (Always(part.Size.X), Always(part.Size.Y));

        foreach (var ((_, list), own) in animation.Keys.Where(track => track.Key.Part == part))
            keys[list] = ListOf(own.Select(key => key.Written));
        return keys;

        TreeValue AtRest(string setting, int index, float otherwise) => Always(part.Written(setting, index, otherwise));
    }

    private sealed class Animation
    {
        public OrderedDictionary<(Node Part, string List), List<Key>> Keys { get; } = [];

        public float? Frames { get; set; }

        public float Length => Math.Max(1, Frames ?? Keys.Values.Select(keys => keys[^1].Frame).DefaultIfEmpty().Max());
    }
}
