namespace ContentBuilder.Figures;

/// <summary>A body's clothes. Dye targets 1 to 3 lie on the upper ones, 4 to 6 on the lower.</summary>
internal sealed record Outfit(Sculpture Upper, Cloth UpperCloth, Sculpture Lower, Cloth LowerCloth, Bare Bare)
{
    public static Outfit UniformOf(Character who, Skeleton skeleton)
    {
        var (tops, bottoms) = (new Tops(who, skeleton), new Bottoms(who, skeleton));
        return new(tops.Shape, tops.Cloth, bottoms.Shape, bottoms.Cloth, new(
            Throat: who.Uniform == Uniform.Sailor,
            Cuff: who.Sleeves is Sleeves.Short or Sleeves.Rolled ? Tops.SleeveLength(who) : null,
            Legs: who.IsBoy ? null : (who.SockTop - 20, who.SkirtHem, who.SkirtHem + 110)));
    }
}
