using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>What a uniform has round the neck: collar, lapels, and a tie or a bow.</summary>
internal sealed class Collars(Character who, Skeleton skeleton, Sculpture shape, TopCloth cloth)
    : Flaps(who.Torso, shape, cloth.CollarUv)
{
    private static readonly Curve BowLoop = new((0, 6), (0.45f, 16.5f), (0.8f, 19.5f), (0.95f, 14), (1, 2));
    private static readonly Curve BowTail = new((0, 5), (0.9f, 13), (1, 10));
    private static readonly Curve TieBlade = new((0, 8), (0.85f, 17), (1, 1));

    public void Add()
    {
        Shape.Follow = Skinning.Near(skeleton.Ribs, skeleton.Chest);
        if (who.Uniform == Uniform.Sailor)
        {
            AddSailorCollar();
            AddBow(y: 1180, size: 1.05f);
            return;
        }

        AddShirtCollar();
        if (who.Uniform == Uniform.Cardigan) AddKnittedBand();
        else AddLapels();
        if (who.IsBoy) AddTie();
        else AddBow(y: 1266, size: 0.8f);
    }

    private Vector3[] EdgeOfShirt()
    {
        var low = TopCloth.Opening(who);
        return [At(1, low), At(16, low + 37), At(29.5f, low + 87), At(38.5f, 1242)];
    }

    // One square of cloth, split in front: its stripes run down from the bow over the shoulders and round the back.
    private void AddSailorCollar()
    {
        const float lift = 8;
        var (neck, shoulder) = (Ridge(1300, lift: lift), Ridge(1266, lift: lift));
        AddFrontFlaps([At(2, 1180), At(26, 1240), neck], [At(4, 1160), At(64, 1202), shoulder], lift);
        Vector3[] right = [At(50, 1151), At(90, 1152), At(97, 1159), At(99, 1212), shoulder];
        Vector3[] outer = [.. right.Reverse().Select(point => point.OnSide(-1)), At(0, 1150), .. right];
        AddFlap([neck.OnSide(-1), At(0, 1300), neck], outer, lift, back: true, columns: 41);
    }

    private void AddKnittedBand()
    {
        var low = TopCloth.Opening(who);
        Vector3[] outer = [At(12, low - 10), At(27.5f, low + 34), At(40.5f, low + 82), At(50, 1238), Ridge(1274)];
        AddFrontFlaps([.. EdgeOfShirt(), Ridge(1290)], outer, lift: 3);
        AddNape(low: 1274, lift: 3);
    }

    private void AddLapels()
    {
        var low = TopCloth.Opening(who);
        var wider = who.IsBoy ? 4 : 0;
        Vector3[] outer = [At(1, low - 6), At(34 + wider, low + 30), At(57 + wider, low + 70), At(71 + wider, 1213)];
        AddFrontFlaps(EdgeOfShirt(), outer, lift: 4.5f);
        AddFrontFlaps([At(37.5f, 1244), At(47, 1268), Ridge(1290)], [At(59 + wider, 1231), At(68 + wider, 1254), Ridge(1268)], lift: 5);
        AddNape(low: 1268, lift: 5);
    }

    private void AddFrontFlaps(Vector3[] inner, Vector3[] outer, float lift)
    {
        AddFlap(inner, outer, lift, back: false);
        AddFlap([.. inner.Select(point => point.OnSide(-1))], [.. outer.Select(point => point.OnSide(-1))], lift, back: false);
    }

    /// <summary>It stands round the neck, and folds down over the jacket into two points.</summary>
    private void AddShirtCollar()
    {
        var width = who.IsBoy ? 1.12f : 1;
        Vector3[] fromNapeToPoint =
        [
            Torso.On(0, 1288, 11, back: true), Torso.On(32, 1288, 11, back: true), Ridge(1287, lift: 8) with { Z = -8 },
            Torso.On(50 * width, 1267, 12), Torso.On(34 * width, 1242, 13),
        ];

        Shape.Grid(5, 33, (row, column) =>
        {
            var (side, share, down) = (column < 16 ? -1 : 1, MathF.Abs(column / 16f - 1), row / 4f);
            var (sin, cos) = SinCos(180 - 177 * share);
            var top = new Vector3(sin * 37.5f * width, 1309 - 6 * cos - 4 * share, cos * 41 - 11);
            var point = Vector3.Lerp(top, fromNapeToPoint.Along(share), down) + new Vector3(sin, 0.4f, cos) * 4.5f * Arch(down);
            return (point.OnSide(side), cloth.ShirtUv(share, down));
        }, Vector3.UnitY).Shade(point => 0.2f - Soft(-10, 20, point.Z) * Soft(1286, 1298, point.Y - 0.006f * point.X * point.X));
    }

    private void AddBow(float y, float size)
    {
        var knot = Torso.On(0, y, 21);
        var plain = cloth.RibbonUv(0, 0.2f);
        foreach (var (_, side) in Side.Both)
        {
            var loop = Unit(new(side, 0.06f, -0.1f)) * 54 * size;
            Shape.Tube(
                9, 10,
                t => new(knot + loop * t, Vector3.UnitY, Vector3.UnitZ, BowLoop[t] * size, 9 * Power(1.02f - t, 0.5f), 6, 2.6f),
                spot => cloth.RibbonUv(spot.Along, spot.Across));

            var tail = Unit(new(side * 0.34f, -1, 0)) * 80 * size;
            var aside = Unit(new(1, side * 0.32f, 0));
            Shape.Tube(
                6, 8, t => new(Torso.On(tail.X * t, y + tail.Y * t, 9), aside, Vector3.UnitZ, BowTail[t] * size, 3, 3, 3), _ => plain);
        }

        Shape.Tube(7, 10, t =>
        {
            var round = Arch(0.06f + 0.88f * t);
            return Ring.Level(knot + Vector3.UnitY * (t - 0.5f) * 22 * size, 9.5f * size * MathF.Sqrt(round), 12 * round, 6);
        }, _ => plain);
    }

    private void AddTie()
    {
        var plain = cloth.RibbonUv(0, 0.2f);
        Shape.Tube(12, 8, t => Ring.Level(Torso.On(0, Mix(1262, 1098, t), 7), TieBlade[t], 3, 3, 3), _ => plain);
        Shape.Tube(6, 10, t =>
        {
            var width = (15 - 6 * t) * Soft(-0.3f, 0.2f, t) * Soft(1.2f, 0.9f, t);
            return Ring.Level(Torso.On(0, Mix(1288, 1258, t), 14), width, 6, 6, 3);
        }, _ => plain);
    }
}
