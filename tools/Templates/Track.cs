/*
 * Reads one line of animation keys and writes it as the engine's key lists. The constructor takes
 * the channel, ease and blend off the line and sorts the remaining frame:value steps, leaving the
 * values as text. For then picks the lists by channel and reads the values for a given part, so a
 * wrong number or an unknown channel is reported there and not in the constructor. Numbers, Held
 * and Tint supply the fields of a key, and Keys joins them with its frame.
 */
using Engine;
using ZevLib.SpriteStudioEngine;
using static ContentBuilder.Templates.LineReading;

namespace ContentBuilder.Templates;

/// <summary>One value at one frame, as it is written into a key list.</summary>
internal readonly record struct Key(float Frame, TreeValue Written);

/// <summary>Turns a line of an <c>anim</c> block, such as <c>head y 0:360 8:280 ease=out</c>, into the key lists that it fills.</summary>
internal sealed class Track
{
    /// <summary>
    /// Kept after reading so that later mistakes can still name their place in the source.
    /// </summary>
    private readonly TreeLine line;
    private readonly Theme theme;
    private readonly string channel;
    private readonly string ease;
    private readonly string blend;
    /// <summary>
    /// Sorted by frame and not empty once constructed. Steps on the same frame keep their written
    /// order.
    /// </summary>
    private readonly List<(float Frame, string Value)> steps;

    public Track(TreeLine line, Theme theme)
    {
        (this.line, this.theme) = (line, theme);
        // Must come before the steps are read, or the channel itself would be taken for a step and
        // refused.
        channel = line.TakeName() ?? throw line.Mistake("a line of keys reads like: head y 0:360 8:280");
        ease = line.TakeWord("ease") ?? "even";
        blend = line.TakeWord("blend") ?? "mix";
        steps = [.. line.Arguments.Select(ReadStep).OrderBy(step => step.Frame)];
        if (steps.Count == 0) throw line.Mistake("a line of keys needs at least one, as in 0:1");
        // The steps are read by now; clearing them lets the next check complain only about
        // settings that nobody took.
        line.Arguments.Clear();
        line.RefuseTheRest();
    }

    /// <summary>
    /// The result depends on the part: dx and dy add its place, the scales multiply its own scale,
    /// and picture may add to its pictures. With the part at x 100, dx 0:-40 8:0 gives 60 and then
    /// 100. For shown, a value of 0 becomes true in the hide list.
    /// </summary>
    public IEnumerable<(string List, List<Key> Keys)> For(Node part) => channel switch
    {
        "x" => [("_posXList", Numbers())],
        "y" => [("_posYList", Numbers())],
        "dx" => [("_posXList", Numbers(plus: part.Written("at", 0, 0)))],
        "dy" => [("_posYList", Numbers(plus: part.Written("at", 1, 0)))],
        "angle" => [("_rotZList", Numbers())],
        "scale" => [("_scaleXList", Scales(part, axis: 0)), ("_scaleYList", Scales(part, axis: 1))],
        "scalex" => [("_scaleXList", Scales(part, axis: 0))],
        "scaley" => [("_scaleYList", Scales(part, axis: 1))],
        "width" => [("_sizeXList", Numbers())],
        "height" => [("_sizeYList", Numbers())],
        "opacity" => [("_opacityList", Numbers())],
        "cell" => [("_cellList", Held(value => (int)line.Number(value)))],
        "picture" => [("_cellList", Held(picture => CellOf(part, picture)))],
        "shown" => [("_hideList", Held(value => line.Number(value) == 0))],
        "tint" => [("_colorBlendList", Keys(Tint))],
        "play" => [("_eventDataList", Keys((_, name) => [("func", nameof(EventFunc.SetPlayAnime)), ("param", name)]))],
        _ => throw line.Mistake($"\"{channel}\" cannot be animated"),
    };

    /// <summary>
    /// New pictures go to the end, so cell numbers handed out earlier stay valid. In a part with
    /// two pictures, a third one becomes cell 2.
    /// </summary>
    private static int CellOf(Node part, string picture)
    {
        if (!part.Pictures.Contains(picture)) part.Pictures.Add(picture);
        return part.Pictures.IndexOf(picture);
    }

    /// <summary>
    /// Exactly one colon is allowed: 8:280 gives frame 8 and the text 280.
    /// </summary>
    private (float Frame, string Value) ReadStep(TreeValue argument) =>
        TreeText.Write(argument).Split(':') is [var frame, var value]
            ? (line.Number(frame), value)
            : throw line.Mistake($"{TreeText.Write(argument)} must be a frame and a value, as in 8:280");

    /// <summary>
    /// The fields function also gets the step's index, which Numbers needs to look ahead to the
    /// next value.
    /// </summary>
    private List<Key> Keys(Func<int, string, (string, TreeValue?)[]> fields) =>
        [.. steps.Select((step, i) => new Key(step.Frame, RecordOf([("frame", step.Frame), .. fields(i, step.Value)])))];

    /// <summary>
    /// Writes no ipType, just as ease=hold does, since these values switch and do not blend.
    /// </summary>
    private List<Key> Held(Func<string, TreeValue> read) => Keys((_, value) => [("value", read(value))]);

    /// <summary>
    /// A key is a factor on the part's own scale: 0.5 on a part scaled by 2 is written as 1.
    /// </summary>
    private List<Key> Scales(Node part, int axis) => Numbers(times: part.Written("scale", axis, 1));

    /// <summary>
    /// Values are worked out first because a key's curve needs the value after it. The last key has
    /// no successor and so gets no curve.
    /// </summary>
    private List<Key> Numbers(float plus = 0, float times = 1)
    {
        var values = steps.ConvertAll(step => line.Number(step.Value) * times + plus);
        return Keys((i, _) => [("value", values[i]), .. i + 1 < values.Count ? Curve(values[i], values[i + 1]) : []]);
    }

    /// <summary>A colour, or a colour and how strongly it is blended in: <c>sun*0.5</c>.</summary>
    private (string, TreeValue?)[] Tint(int index, string value)
    {
        // sun*0.5 gives the colour sun at rate 0.5, and plain sun gives rate 1. Tints run evenly
        // between keys, whatever ease says.
        var factors = value.Split('*');
        if (!Define.str_blend_table.Contains(blend)) throw line.Mistake("blend is mix, mul, add or sub");
        return
        [
            ("ipType", nameof(Define.INTER_KIND.LINEAR)),
            ("blendType", blend),
            ("color", theme.Color(factors[0], line)),
            ("rate", factors is [_, var rate] ? line.Number(rate) : 1),
        ];
    }

    /// <summary>
    /// Describes the way from this key to the next. Only "both" writes the end values, already
    /// shifted and scaled: keys of 360 and 280 give 0, 360, 0, 280.
    /// </summary>
    private (string, TreeValue?)[] Curve(float from, float to) => ease switch
    {
        "hold" => [],
        "even" => [("ipType", nameof(Define.INTER_KIND.LINEAR))],
        "in" => [("ipType", nameof(Define.INTER_KIND.ACCELERATE))],
        "out" => [("ipType", nameof(Define.INTER_KIND.DECELERATE))],
        "both" => [("ipType", nameof(Define.INTER_KIND.HERMITE)), ("curveValue", new Vector4(0, from, 0, to))],
        _ => throw line.Mistake("ease is even, in, out, both or hold"),
    };
}
