namespace ZevLib.SpriteStudioEngine.KeyFormat;

/// <summary>Where a part stands at one frame, and how much of it shows.</summary>
internal readonly record struct Pose(Vector3 Position, Vector3 Angles, Vector3 Scale, float Opacity, bool IsHidden)
{
    public static Pose At(AttrKeyData keys, float frame) => new(
        new Vector3(keys._posXList.ValueAt(frame, 0), keys._posYList.ValueAt(frame, 0), keys._posZList.ValueAt(frame, 0)),
        new Vector3(keys._rotXList.ValueAt(frame, 0), keys._rotYList.ValueAt(frame, 0), keys._rotZList.ValueAt(frame, 0)),
        new Vector3(keys._scaleXList.ValueAt(frame, 1), keys._scaleYList.ValueAt(frame, 1), 0),
        keys._opacityList.ValueAt(frame, 1),
        keys._hideList.IsHiddenAt(frame));

    /// <summary>Curves move in whole frames, so a pose for each frame up to the last key is all there is.</summary>
    /// <returns>None if a key stands between two frames, since it then matters where in a frame playback is.</returns>
    public static Pose[]? AllOf(AttrKeyData keys)
    {
        var frames = keys.FloatLists.SelectMany(list => list).Concat<BaseKey>(keys._hideList).Select(key => key.frame).Append(0).ToList();
        return frames.TrueForAll(float.IsInteger) ? [.. Enumerable.Range(0, (int)frames.Max() + 1).Select(frame => At(keys, frame))] : null;
    }
}
