namespace ZevLib.SpriteStudioEngine.KeyFormat;

/// <summary>A value that stands at one frame of an animation.</summary>
public class BaseKey
{
    public float frame;

    /// <summary>How the value goes on from here to the next key.</summary>
    public Define.INTER_KIND ipType;

    public int syncStartEnd;

    /// <summary>The tangents or handles of the curve that starts here.</summary>
    public Vector4 curveValue;

    public virtual BaseKey Clone() => (BaseKey)MemberwiseClone();
}

/// <summary>The number of a cell in the part's <see cref="SpriteTable"/>.</summary>
public sealed class IntKey : BaseKey
{
    public int value;
}

/// <summary>One axis of position, rotation, scale or size, or the opacity.</summary>
public sealed class FloatKey : BaseKey
{
    public float value;
}

/// <summary>Whether the part is hidden.</summary>
public sealed class BoolKey : BaseKey
{
    public bool value;
}

/// <summary>A text at a frame.</summary>
public sealed class StringKey : BaseKey
{
    public string value = "";
}

/// <summary>A colour that is blended into the part's picture.</summary>
public sealed class BlendKey : BaseKey
{
    public Define.BLEND_TYPE blendType;
    public Color color;
    public float rate;
}

/// <summary>An author's note, which is carried along and never read.</summary>
public sealed class UserdataKey : BaseKey
{
    public string text = "";
}

/// <summary>A call of one of the <see cref="EventFunc"/> functions.</summary>
public sealed class EventUserKey : BaseKey
{
    public string func = "";
    public string param = "";

    public void CallFunc(SpriteStudioEnginePlayer player) => EventFunc.SearchEventFunc(func)?.Invoke(player, param);
}
