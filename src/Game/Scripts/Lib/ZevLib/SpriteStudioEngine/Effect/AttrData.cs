/*
 * Gathers an effect's settings, one object per kind, into typed fields, so that readers need
 * neither an index nor a cast. The constructor takes a table whose positions are the numbers of
 * AttrType, copies each entry and puts it into the field of its kind. The factory goes the other
 * way, from a kind to a new, empty object. A new kind therefore needs a member in AttrType, a
 * class, a field, a line in the constructor and a case in the factory.
 */
namespace ZevLib.SpriteStudioEngine.Effect;

/// <summary>All settings of one effect; a kind that it does not use is null.</summary>
[Shared]
public sealed class AttrData()
{
    public AttrBasic? AttrBasic;
    public AttrOverWriteSeed? AttrOverWriteSeed;
    public AttrDelay? AttrDelay;
    public AttrGravity? AttrGravity;
    public AttrInitPosition? AttrInitPosition;
    public AttrTransSpeed? AttrTransSpeed;
    public AttrInitRotation? AttrInitRotation;
    public AttrTransRotation? AttrTransRotation;
    public AttrAddTangentiala? AttrAddTangentiala;
    public AttrAddPointgravity? AttrAddPointgravity;
    public AttrInitVertexcolor? AttrInitVertexcolor;
    public AttrTransVertexcolor? AttrTransVertexcolor;
    public AttrInitSize? AttrInitSize;
    public AttrTransSize? AttrTransSize;
    public AttrTransColorfade? AttrTransColorfade;
    public AttrTurnToDirection? AttrTurnToDirection;
    public AttrInfiniteEmit? AttrInfiniteEmit;

    /// <param name="table">By <see cref="AttrType"/>; its entries are copied.</param>
    public AttrData(IReadOnlyList<IAttrData?> table) : this()
    {
        // The table needs a place for every kind, used or not: 17 entries, from Basic at 0 to
        // InfiniteEmit at 16. Leave null where the effect lacks a kind; leaving the entry out
        // would shift all later kinds to the wrong places.
        AttrBasic = CloneObj<AttrBasic>(table[(int)AttrType.Basic]);
        AttrOverWriteSeed = CloneObj<AttrOverWriteSeed>(table[(int)AttrType.OverWriteSeed]);
        AttrDelay = CloneObj<AttrDelay>(table[(int)AttrType.Delay]);
        AttrGravity = CloneObj<AttrGravity>(table[(int)AttrType.Gravity]);
        AttrInitPosition = CloneObj<AttrInitPosition>(table[(int)AttrType.init_position]);
        AttrTransSpeed = CloneObj<AttrTransSpeed>(table[(int)AttrType.trans_speed]);
        AttrInitRotation = CloneObj<AttrInitRotation>(table[(int)AttrType.init_rotation]);
        AttrTransRotation = CloneObj<AttrTransRotation>(table[(int)AttrType.trans_rotation]);
        AttrAddTangentiala = CloneObj<AttrAddTangentiala>(table[(int)AttrType.add_tangentiala]);
        AttrAddPointgravity = CloneObj<AttrAddPointgravity>(table[(int)AttrType.add_pointgravity]);
        AttrInitVertexcolor = CloneObj<AttrInitVertexcolor>(table[(int)AttrType.init_vertexcolor]);
        AttrTransVertexcolor = CloneObj<AttrTransVertexcolor>(table[(int)AttrType.trans_vertexcolor]);
        AttrInitSize = CloneObj<AttrInitSize>(table[(int)AttrType.init_size]);
        AttrTransSize = CloneObj<AttrTransSize>(table[(int)AttrType.trans_size]);
        AttrTransColorfade = CloneObj<AttrTransColorfade>(table[(int)AttrType.trans_colorfade]);
        AttrTurnToDirection = CloneObj<AttrTurnToDirection>(table[(int)AttrType.TurnToDirection]);
        AttrInfiniteEmit = CloneObj<AttrInfiniteEmit>(table[(int)AttrType.InfiniteEmit]);
    }

    /// <summary>
    /// Null stays null. An entry of another class than T also becomes null without an error, so a
    /// table in the wrong order loses settings silently. The copy is shallow: its numbers are its
    /// own, but its range objects are still those of the table's entry.
    /// </summary>
    private static T? CloneObj<T>(IAttrData? source) where T : IAttrData => source?.Clone() as T;
}

/// <summary>Makes empty settings of a kind.</summary>
public static class FactoryAttr
{
    /// <summary>
    /// Each call gives a new object with its numbers at 0, its ranges from 0 to 0 and its name
    /// empty. A number outside the enum gives null, which callers have to expect.
    /// </summary>
    public static IAttrData? CreateInfo(AttrType type) => type switch
    {
        AttrType.Basic => new AttrBasic(),
        AttrType.OverWriteSeed => new AttrOverWriteSeed(),
        AttrType.Delay => new AttrDelay(),
        AttrType.Gravity => new AttrGravity(),
        AttrType.init_position => new AttrInitPosition(),
        AttrType.trans_speed => new AttrTransSpeed(),
        AttrType.init_rotation => new AttrInitRotation(),
        AttrType.trans_rotation => new AttrTransRotation(),
        AttrType.add_tangentiala => new AttrAddTangentiala(),
        AttrType.add_pointgravity => new AttrAddPointgravity(),
        AttrType.init_vertexcolor => new AttrInitVertexcolor(),
        AttrType.trans_vertexcolor => new AttrTransVertexcolor(),
        AttrType.init_size => new AttrInitSize(),
        AttrType.trans_size => new AttrTransSize(),
        AttrType.trans_colorfade => new AttrTransColorfade(),
        AttrType.TurnToDirection => new AttrTurnToDirection(),
        AttrType.InfiniteEmit => new AttrInfiniteEmit(),
        _ => null,
    };
}
