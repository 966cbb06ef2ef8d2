/*
 * Defines the kinds of settings that an effect can have, with one class of plain data for each
 * kind. All of them derive from IAttrData, so that they can stand in one table and be copied
 * without knowing their class. AttrType numbers the kinds, and that number is the place of a kind
 * in the table from which AttrData is built.
 */
namespace ZevLib.SpriteStudioEngine.Effect;

/// <summary>
/// Not the same type as Define.BLEND_TYPE, which has four modes. The particle component chooses its
/// shader by this one.
/// </summary>
public enum BLEND_TYPE { Mix, Add }

public enum AttrType
{
    /// <summary>
    /// The order matters, since AttrData casts these to table positions. Moving or inserting a
    /// member makes existing tables be read wrongly; add new ones at the end.
    /// </summary>
    Basic, OverWriteSeed, Delay, Gravity, init_position, trans_speed, init_rotation, trans_rotation, add_tangentiala,
    add_pointgravity, init_vertexcolor, trans_vertexcolor, init_size, trans_size, trans_colorfade, TurnToDirection, InfiniteEmit,
}

/// <summary>
/// A class, not a struct, so a cloned setting points to the same range as its source, and a change
/// through either shows in both.
/// </summary>
public sealed class RangeFloat
{
    public float min;
    public float max;
}

public sealed class RangeColor
{
    public Color min;
    public Color max;
}

/// <summary>One group of an effect's settings. Of all of them, the emitter reads only three numbers of <see cref="AttrBasic"/>.</summary>
public class IAttrData
{
    public string attrName = "";

    /// <summary>The copy shares its ranges with this one.</summary>
    public virtual IAttrData Clone() => (IAttrData)MemberwiseClone();
}

public sealed class AttrBasic : IAttrData
{
    public float priority;
    /// <summary>
    /// Read once, when the component is created, to size the pool.
    /// </summary>
    public int maximumParticle;
    public int attimeCreate;
    /// <summary>
    /// Counted in updates, not seconds.
    /// </summary>
    public float interval;
    public float lifetime;
    public RangeFloat speed = new();
    public RangeFloat lifespan = new();
    public float angle;
    public float angleVariance;
}

public sealed class AttrOverWriteSeed : IAttrData
{
    public int SeedRandom;
}

public sealed class AttrDelay : IAttrData
{
    public int DelayTime;
}

public sealed class AttrGravity : IAttrData
{
    public Vector2 Gravity;
}

public sealed class AttrInitPosition : IAttrData
{
    public RangeFloat OffsetX = new();
    public RangeFloat OffsetY = new();
}

public sealed class AttrTransSpeed : IAttrData
{
    public RangeFloat Speed = new();
}

public sealed class AttrInitRotation : IAttrData
{
    public RangeFloat Rotation = new();
}

public sealed class AttrTransRotation : IAttrData
{
    public float RotationFactor;
    public float EndLifeTimePer;
}

public sealed class AttrAddTangentiala : IAttrData
{
    public RangeFloat Acceleration = new();
}

public sealed class AttrAddPointgravity : IAttrData
{
    public Vector2 Position;
    public float Power;
}

public sealed class AttrInitVertexcolor : IAttrData
{
    public RangeColor Color = new();
}

public sealed class AttrTransVertexcolor : IAttrData
{
    public RangeColor Color = new();
}

public sealed class AttrInitSize : IAttrData
{
    public RangeFloat SizeX = new();
    public RangeFloat SizeY = new();
    public RangeFloat ScaleFactor = new();
}

public sealed class AttrTransSize : IAttrData
{
    public RangeFloat SizeX = new();
    public RangeFloat SizeY = new();
    public RangeFloat ScaleFactor = new();
}

public sealed class AttrTransColorfade : IAttrData
{
    public RangeFloat disprange = new();
}

public sealed class AttrTurnToDirection : IAttrData
{
    public float Rotation;
}

/// <summary>
/// Has no values of its own; what it tells is whether AttrData's field for it is null.
/// </summary>
public sealed class AttrInfiniteEmit : IAttrData;
