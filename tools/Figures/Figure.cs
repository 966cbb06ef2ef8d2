using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>A whole character, in the parts that the game puts together. Head and hair count from the head's bone.</summary>
internal sealed class Figure : Mannequin
{
    public Figure(Character who, Cast cast) : base(who, cast)
    {
        Body = Wear(Outfit.UniformOf(who, Skeleton));

        var hair = Hairdresser.Cut(who, cast.HairStyles);
        HairBones = hair.Bones;
        var hairCoat = new Coat("hair", Shading.Hair, hair.Paint.Paint);
        Hair = Model.Of("hair", Skull.FromBone, [(hair.Shape, hairCoat), .. OwnThing(onHead: true)], hair.Bones);

        var paint = new FacePaint(who, hair.Shape);
        var features = new Features(who, Skull, paint);
        Face = MakeFace(features, paint);
        Eyes = MakeEyes(features);
    }

    /// <summary>In uniform.</summary>
    public Model Body { get; }

    public Model Face { get; }
    public Model[] Eyes { get; }
    public Model Hair { get; }
    public IReadOnlyList<Bone> HairBones { get; }

    /// <summary>Where a bone of the hair rests, seen from its parent, in the game's units.</summary>
    public static Vector3 RestOfHair(Bone bone) =>
        (Skull.FromBone(bone.Root) - (bone.Parent is { } parent ? Skull.FromBone(parent.Root) : default)) * Millimetre;

    private Model MakeFace(Features features, FacePaint paint)
    {
        var face = features.Draw(default);
        Skull.AddTo(face, paint.Skin);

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
