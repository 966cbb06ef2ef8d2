namespace ZevLib.SpriteStudioEngine.KeyFormat;

/// <summary>One named animation. All copies of a template share it, so whoever changes one takes a clone first.</summary>
[Shared]
public sealed class AnimData
{
    public string animName = "";
    public float frameRate = Host.StepsPerSecond;

    /// <summary>The last frame; playback runs from 0 up to and with it.</summary>
    public float frameMax;

    public float frameFirst;

    /// <summary>The size that the animated object takes when this starts.</summary>
    public Vector2 canvasSize;

    /// <summary>One entry for each part of the manager's table. A part whose entry is null here or below is not animated.</summary>
    public AttrKeyData?[] attrs = [];

    public SpriteTable?[] sprites = [];

    /// <summary>With keys of its own but the same sprites. Event keys are left behind.</summary>
    public AnimData Clone()
    {
        var clone = (AnimData)MemberwiseClone();
        clone.attrs = Array.ConvertAll(attrs, keys => keys?.Clone());
        return clone;
    }

    /// <summary>A whole clone, event keys included, for one object to change.</summary>
    internal AnimData Unshare()
    {
        var own = Clone();
        for (var i = 0; i < attrs.Length; i++) own.attrs[i]?._eventDataList = attrs[i]!._eventDataList;
        return own;
    }
}

/// <summary>The cells of one part.</summary>
public sealed class SpriteTable
{
    public Sprite?[] table = [];
}
