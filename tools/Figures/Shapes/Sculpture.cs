using System.Runtime.InteropServices;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Figures;

/// <summary>Up to four bones and how strongly each pulls.</summary>
internal readonly record struct Binding(Vector4 Bones, Vector4 Weights)
{
    public static Binding To(int bone) => new(new(bone, 0, 0, 0), Vector4.UnitX);

    public static Binding Between(int from, int to, float share) => new(new(from, to, 0, 0), new(1 - share, share, 0, 0));

    /// <summary>Gives a share of the pull to another bone, which takes the place of the weakest.</summary>
    public Binding With(int bone, float share)
    {
        if (share <= 0) return this;
        var (bones, weights) = (Bones, Weights);
        var weakest = Enumerable.Range(0, 4).MinBy(i => weights[i]);
        weights[weakest] = 0;
        weights *= (1 - share) / Vector4.Sum(weights);
        (bones[weakest], weights[weakest]) = (bone, share);
        return new(bones, weights);
    }
}

/// <summary>A corner of a sculpture. Shade and line mean the same as in <see cref="Engine.MeshVertex"/>.</summary>
internal record struct Corner(Vector3 Position, Vector3 Normal, Vector2 Uv, float Shade, float Line, Binding Binding);

/// <summary>A place on a tube: how far along it, and how far across its front or back.</summary>
internal readonly record struct Spot(Vector3 Position, float Along, float Across, bool IsFront);

/// <summary>The triangles of one material. Every shape of a figure is a grid of points.</summary>
internal sealed class Sculpture
{
    public List<Corner> Corners { get; } = [];

    /// <summary>Three corners each; the cross product of the first two edges points outwards.</summary>
    public List<int> Triangles { get; } = [];

    /// <summary>The bones for what is added next.</summary>
    public Func<Vector3, Binding> Follow { get; set; } = _ => Binding.To(0);

    public Patch All => new(this, 0, Corners.Count, Corners.Count);

    /// <summary>Adds a grid. It faces away from the middle of its rows, or towards <paramref name="facing"/>.</summary>
    public Patch Grid(int rows, int columns, Func<int, int, (Vector3 Point, Vector2 Uv)> at, Vector3? facing = null)
    {
        var patch = new Patch(this, Corners.Count, rows * columns, columns);
        for (var i = 0; i < patch.Count; i++)
        {
            var (point, uv) = at(i / columns, i % columns);
            Corners.Add(new(point, default, uv, Shade: 0, Line: 1, Follow(point)));
        }

        var firstTriangle = Triangles.Count;
        for (var i = 0; i < patch.Count - columns; i++)
        {
            if (i % columns == columns - 1) continue;
            var corner = patch.First + i;
            AddTriangle(corner, corner + columns, corner + 1);
            AddTriangle(corner + 1, corner + columns, corner + columns + 1);
        }

        TurnOutwards(patch, firstTriangle, facing);
        Smooth(patch, firstTriangle);
        return patch;
    }

    /// <summary>Adds a tube. Its points at both sides exist twice, so that front and back may have pictures of their own.</summary>
    public Patch Tube(int rings, int sides, Func<float, Ring> ringAt, Func<Spot, Vector2> uv, Func<Spot, Vector3>? folds = null)
    {
        var half = sides / 2;
        Ring ring = default;
        return Grid(rings, sides + 2, (row, column) =>
        {
            var along = row / (rings - 1f);
            if (column == 0) ring = ringAt(along);
            var isFront = column <= half;
            var degrees = 180f * (isFront ? column : column - 1) / half;
            var spot = new Spot(ring.PointAt(degrees), along, (1 - SinCos(degrees).Cos) / 2, isFront);
            return (spot.Position + (folds?.Invoke(spot) ?? default), uv(spot));
        });
    }

    /// <summary>A tube whose rings stand at the given places.</summary>
    public Patch Tube(float[] places, int sides, Func<float, Ring> ringAt, Func<Spot, Vector2> uv, Func<Spot, Vector3>? folds = null) =>
        Tube(places.Length, sides, t => ringAt(places[(int)MathF.Round(t * (places.Length - 1))]), uv, folds);

    /// <summary>Moves, turns or mirrors all of it.</summary>
    public void Move(Matrix4x4 frame)
    {
        All.Move(frame);
        if (frame.GetDeterminant() < 0) Triangles.Reverse();
    }

    private void AddTriangle(int a, int b, int c)
    {
        var (p, q, r) = (Corners[a].Position, Corners[b].Position, Corners[c].Position);
        if (p != q && q != r && r != p) Triangles.AddRange(a, b, c);
    }

    private Vector3 PositionAt(int index) => Corners[Triangles[index]].Position;

    private Vector3 AreaAt(int index) =>
        Vector3.Cross(PositionAt(index + 1) - PositionAt(index), PositionAt(index + 2) - PositionAt(index));

    private void TurnOutwards(Patch patch, int firstTriangle, Vector3? facing)
    {
        var outward = 0f;
        for (var i = firstTriangle; i < Triangles.Count; i += 3)
        {
            var row = Triangles[i] - (Triangles[i] - patch.First) % patch.Columns;
            var middle = (Corners[row].Position + Corners[row + patch.Columns / 2].Position) / 2;
            outward += Vector3.Dot(AreaAt(i), facing ?? PositionAt(i) - middle);
        }

        if (outward >= 0) return;
        for (var i = firstTriangle; i < Triangles.Count; i += 3) (Triangles[i], Triangles[i + 1]) = (Triangles[i + 1], Triangles[i]);
    }

    // Corners at one place share a normal, else each seam would show as a line.
    private void Smooth(Patch patch, int firstTriangle)
    {
        var sums = new Dictionary<Vector3, Vector3>(patch.Count);
        for (var i = firstTriangle; i < Triangles.Count; i++)
            CollectionsMarshal.GetValueRefOrAddDefault(sums, Place(PositionAt(i)), out _) += AreaAt(i - i % 3);

        patch.Change(corner =>
        {
            var sum = sums.GetValueOrDefault(Place(corner.Position));
            return corner with { Normal = sum.LengthSquared() > 0 ? Unit(sum) : Vector3.UnitY };
        });

        // Adding 0 turns −0 into 0.
        static Vector3 Place(Vector3 position) => Vector3.Round(position * 50) + Vector3.Zero;
    }
}

/// <summary>The corners that one call added to a sculpture, to finish them off.</summary>
internal readonly record struct Patch(Sculpture Of, int First, int Count, int Columns)
{
    public Patch Change(Func<Corner, Corner> change) => Change((corner, _, _) => change(corner));

    public Patch Change(Func<Corner, int, int, Corner> byRowAndColumn)
    {
        for (var i = 0; i < Count; i++) Of.Corners[First + i] = byRowAndColumn(Of.Corners[First + i], i / Columns, i % Columns);
        return this;
    }

    public Patch Move(Matrix4x4 frame) => Change(corner => corner with
    {
        Position = Vector3.Transform(corner.Position, frame),
        Normal = Vector3.TransformNormal(corner.Normal, frame),
    });

    public Patch Shade(Func<Vector3, float> shade) => Change(corner => corner with { Shade = shade(corner.Position) });

    public Patch Line(Func<Vector3, float> width) => Change(corner => corner with { Line = width(corner.Position) });

    /// <summary>Bends normals towards those of a ball: drawn figures are shaded in large calm areas.</summary>
    public Patch Calm(float amount, Func<Vector3, Vector3> ball) =>
        Change(corner => corner with { Normal = Unit(Vector3.Lerp(corner.Normal, Unit(ball(corner.Position)), amount)) });
}
