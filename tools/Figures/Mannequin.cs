using Engine;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>A model on a bone.</summary>
/// <param name="Skin">If parts of it fly: that bone, and the one that they follow.</param>
internal sealed record Prop(Model Model, Bone Bone, Bone[]? Skin = null)
{
    /// <summary>Where its origin lies on the bone, in the game's units.</summary>
    public Vector3 At { get; init; }

    public Quaternion Turn { get; init; } = Quaternion.Identity;

    /// <summary>Where a hand holds it, seen from its origin.</summary>
    public Vector3 Grip { get; init; }

    /// <summary>The angles, seen from the body, that it keeps whatever the hand does.</summary>
    public Vector3? Hangs { get; init; }
}

/// <summary>A character's measures and belongings: all that it takes to make a body, in whatever clothes.</summary>
internal class Mannequin(Character who, Cast cast)
{
    public Character Who => who;
    public Skeleton Skeleton { get; } = new(who);

    protected Skull Skull { get; } = new(who.Form);

    /// <summary>Where a bone of the body rests, seen from its parent, in the game's units.</summary>
    public Vector3 RestOf(Bone bone) => (bone.Root - (bone.Parent?.Root ?? default)) * Skeleton.Scale * Millimetre;

    public IEnumerable<Prop> Weapons() =>
        from set in cast.Things.All("weapons")
        where set.Name == $"{Who.Id}"
        from weapon in set.Children
        select MakeProp(weapon.Name, weapon);

    /// <summary>Those that are made to fit this figure, each named like its archive.</summary>
    public IEnumerable<Prop> Accessories() =>
        from accessory in cast.Accessories
        where accessory.Owner == $"{Who.Id}"
        select MakeProp($"accessory_{accessory.Number:0000}", cast.Things.Find("thing", accessory.Thing));

    /// <summary>Upper clothes, lower clothes, skin, and perhaps a thing worn on them.</summary>
    public Model Wear(Outfit outfit)
    {
        var skin = new Skin(Who, Skeleton, outfit.Bare);
        (Sculpture, Coat)[] parts =
        [
            (outfit.Upper, Coat.Of("upper", outfit.UpperCloth)),
            (outfit.Lower, Coat.Of("lower", outfit.LowerCloth)),
            (skin.Shape, new("skin", Shading.Skin, skin.Paint)),
            .. OwnThing(onHead: false),
        ];
        return Model.Of("body", point => point * Skeleton.Scale, parts, Skeleton.Bones);
    }

    /// <summary>Every movement of the whole body, in this one's posture.</summary>
    public Dictionary<string, AnimationClip> BakeClips() =>
        cast.BodyMovements.ToDictionary(name => name, name => Baker.Bake(cast.MovementOf(name, Who), Who));

    public Thing Make(TreeLine line, Script? things = null) => new(line, things ?? cast.Things, Who, Skeleton, Skull);

    /// <summary>What the character is never without, if it belongs to that model.</summary>
    protected (Sculpture, Coat)[] OwnThing(bool onHead)
    {
        var worn = Make(cast.Things.Find("thing", Who.Wears));
        if (!onHead) worn.Shape.All.Change(corner => corner with { Binding = Binding.To(worn.Bone.Index) });
        return (worn.Bone == Skeleton.Head) == onHead ? [(worn.Shape, worn.Coat)] : [];
    }

    private Prop MakeProp(string name, TreeLine line)
    {
        var thing = Make(line);
        var origin = thing.Bone.Root;
        Func<Vector3, Vector3> place = thing.Bone == Skeleton.Head ? Skull.FromBone : point => (point - origin) * Skeleton.Scale;
        Bone[]? skin = thing.Flies ? [thing.Bone, Skeleton.Thrown] : null;
        return new(Model.Of(name, place, [(thing.Shape, thing.Coat)], skin), thing.Bone, skin);
    }
}
