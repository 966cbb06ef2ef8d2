using ZevLib.SpriteStudioEngine.Utility;

namespace ZevLib.SpriteStudioEngine.KeyFormat;

/// <summary>What a list of keys gives at a frame. Before its first key that one counts, and after its last the last.</summary>
public static class KeyLookup
{
    public static float ValueAt(this FloatKey[] keys, float frame, float otherwise)
    {
        if (keys.Length == 0) return otherwise;
        var (from, to) = Around(keys, frame);
        return to is null ? from.value : Between(from, from.value, to, to.value, frame);
    }

    /// <summary>−1 without keys.</summary>
    public static int CellAt(this IntKey[] keys, float frame) => keys.Length == 0 ? -1 : Around(keys, frame).From.value;

    /// <summary>A part is hidden until its first key, and for good if it has none.</summary>
    public static bool IsHiddenAt(this BoolKey[] keys, float frame) =>
        keys.Length == 0 || frame < keys[0].frame || Around(keys, frame).From.value;

    public static Tint TintAt(this BlendKey[] keys, float frame, Tint otherwise)
    {
        if (keys.Length == 0) return otherwise;
        var (from, to) = Around(keys, frame);
        if (to is null) return new Tint((Blend)from.blendType, from.color, from.rate);

        var color = new Color(
            Between(from, from.color.R, to, to.color.R, frame),
            Between(from, from.color.G, to, to.color.G, frame),
            Between(from, from.color.B, to, to.color.B, frame),
            Between(from, from.color.A, to, to.color.A, frame));
        return new Tint((Blend)from.blendType, color, Between(from, from.rate, to, to.rate, frame));
    }

    /// <summary>The key in force, and the next one if the frame lies between the two.</summary>
    private static (T From, T? To) Around<T>(T[] keys, float frame) where T : BaseKey
    {
        if (frame < keys[0].frame) return (keys[0], null);
        for (var i = 1; i < keys.Length; i++)
        {
            if (frame < keys[i].frame) return (keys[i - 1], keys[i]);
        }

        return (keys[^1], null);
    }

    private static float Between(BaseKey from, float start, BaseKey to, float end, float frame) =>
        Interpolation.ValueGetFloat(from.ipType, frame, from.frame, start, to.frame, end, from.curveValue);
}
