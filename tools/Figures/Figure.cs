using Engine;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>A model on a bone.</summary>
/// <param name="Skin">If parts of it fly: that bone, and the one that they follow.</param>
internal sealed record Prop(Model Model, Bone Bone, Bone[]? Skin);

/// <summary>A whole character, in the parts that the game puts together. Head and hair count from the head's bone.</summary>
internal sealed class Figure
{
    private readonly Cast cast;
    private readonly Skull skull;

    public Figure(Character who, Cast cast)
    {
        this.cast = cast;
        Who = who;
        Skeleton = new(who);
        skull = new(who.Form);

        var worn = Make(cast.Things.Find("thing", who.Wears));
        var hair = Hairdresser.Cut(who, cast.HairStyles);
        var isOnHead = worn.Bone == Skeleton.Head;
        if (!isOnHead) worn.Shape.All.Change(corner => corner with { Binding = Binding.To(worn.Bone.Index) });
        (Sculpture, Coat)[] wornPart = [(worn.Shape, worn.Coat)];

        Body = MakeBody(isOnHead ? [] : wornPart);
        HairBones = hair.Bones;
        var hairCoat = new Coat("hair", Shading.Hair, hair.Paint.Paint);
        Hair = Model.Of("hair", Skull.FromBone, [(hair.Shape, hairCoat), .. isOnHead ? wornPart : []], hair.Bones);

        var paint = new FacePaint(who, hair.Shape);
        var features = new Features(who, skull, paint);
        Face = MakeFace(features, paint);
        Eyes = MakeEyes(features);
    }

    public Character Who { get; }
    public Skeleton Skeleton { get; }

    /// <summary>Upper clothes, lower clothes, skin, and perhaps a thing worn on them.</summary>
    public Model Body { get; }

    public Model Face { get; }
    public Model[] Eyes { get; }
    public Model Hair { get; }
    public IReadOnlyList<Bone> HairBones { get; }

    /// <summary>Where a bone of the hair rests, seen from its parent, in the game's units.</summary>
    public static Vector3 RestOfHair(Bone bone) =>
        (Skull.FromBone(bone.Root) - (bone.Parent is { } parent ? Skull.FromBone(parent.Root) : default)) * Millimetre;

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

    private Prop MakeProp(string name, TreeLine line)
    {
        var thing = Make(line);
        var origin = thing.Bone.Root;
        Func<Vector3, Vector3> place = thing.Bone == Skeleton.Head ? Skull.FromBone : point => (point - origin) * Skeleton.Scale;
        Bone[]? skin = thing.Flies ? [thing.Bone, Skeleton.Thrown] : null;
        return new(Model.Of(name, place, [(thing.Shape, thing.Coat)], skin), thing.Bone, skin);
    }

    private Thing Make(TreeLine line) => new(line, cast.Things, Who, Skeleton, skull);

    private Model MakeBody((Sculpture, Coat)[] worn)
    {
        var (tops, bottoms, skin) = (new Tops(Who, Skeleton), new Bottoms(Who, Skeleton), new Skin(Who, Skeleton));
        (Sculpture, Coat)[] parts =
        [
            (tops.Shape, Coat.Of("upper", tops.Cloth)),
            (bottoms.Shape, Coat.Of("lower", bottoms.Cloth)),
            (skin.Shape, new("skin", Shading.Skin, skin.Paint)),
            .. worn,
        ];
        return Model.Of("body", point => point * Skeleton.Scale, parts, Skeleton.Bones);
    }

    private Model MakeFace(Features features, FacePaint paint)
    {
        var face = features.Draw(default);
        skull.AddTo(face, paint.Skin);

        // Shadow belongs to the edge of a face, not to its middle.
        face.All.Shade(_ => 0.25f);
        return Model.Of(
            "face", Skull.FromBone, [(face, new("face", Shading.Skin, paint.Skin, (Coat.Mask, paint.Flush)))],
            shapes: Expression.ShapeNames.Select((name, i) => (name, features.Draw(Expression.Only(i)))));
    }

    private Model[] MakeEyes(Features features)
    {
        var iris = EyePaint.Normal(Who.Eyes);
        var coat = new Coat("eye", Shading.Eye, iris, ("_SmallEyeTex", EyePaint.Small(Who.Eyes)), ("_DarkTex", EyePaint.Dark(Who.Eyes)));
        return [.. Side.Both.Select(side => Model.Of($"eye_{side.Letter}", Skull.FromBone, [(features.Eyeball(side.Sign, iris), coat)]))];
    }
}
