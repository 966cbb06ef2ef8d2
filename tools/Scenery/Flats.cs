/*
 * Builds the mesh for one line of a scenery's text. ShapeOf picks a grid and a function by the
 * line's word; the function turns u and v, each from 0 to 1, into a point. MeshOf calls it for
 * each corner of the grid, moves and turns the points, and joins them into triangles.
 */
using ContentBuilder.Figures;
using Engine;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Scenery;

/// <summary>The shapes that a picture of a scenery can lie on. Each says where a point of the picture is in the room.</summary>
internal static class Flats
{
    private const int StepsRound = 72;

    /// <summary>Pictures repeat, so at their very edge the opposite one would show through.</summary>
    private const float Rim = 0.004f;

    public static Mesh MeshOf(TreeLine line)
    {
        var (columns, rows, place) = ShapeOf(line);
        var (copies, repeat) = ((int)line.Number("around", 1), line.Number("repeat", 1));
        var at = line["at"] is null ? Vector3.Zero : line.Vector("at");
        List<MeshVertex> vertices = [];
        List<ushort> indices = [];
        for (var copy = 0; copy < copies; copy++)
        {
            // Copies are spread evenly: around 4 and turn 10 give 10, 100, 190 and 280 degrees.
            // The turn comes after the shift by at, so copies circle the room's origin.
            var turn = About(Vector3.UnitY, line.Number("turn", 0) + 360f * copy / copies);
            for (var i = 0; i < (columns + 1) * (rows + 1); i++)
            {
                var (row, column) = Math.DivRem(i, columns + 1);
                var (u, v, corner) = ((float)column / columns, (float)row / rows, vertices.Count);
                // Only v is kept off the edge, from 0.004 to 0.996; u runs on to repeat.
                var uv = new Vector2(u * repeat, Mix(Rim, 1 - Rim, v));
                var vertex = new MeshVertex { Position = (at + place(u, v)).Turned(turn), Normal = Vector3.UnitY, Uv = uv };
                vertex.Weights[0] = byte.MaxValue;
                vertices.Add(vertex);
                // The last row and column only close the squares before them and start none.
                if (row == rows || column == columns) continue;
                // Two triangles for each square; columns + 1 leads to the next row. A card gives
                // 0, 2, 1 and 1, 2, 3.
                int[] square = [0, columns + 1, 1, 1, columns + 1, columns + 2];
                // Fails rather than wraps above 65535: a dome has 73 * 7 = 511 corners, so 128
                // copies fit.
                indices.AddRange(square.Select(offset => checked((ushort)(corner + offset))));
            }
        }

        return new Mesh { Vertices = [.. vertices], Indices = [.. indices], SubMeshes = [new(0, indices.Count)] };
    }

    private static (int Columns, int Rows, Func<float, float, Vector3> Place) ShapeOf(TreeLine line)
    {
        // A garland's sag is its drop at mid-span, since 4u(1 - u) is 1 at u = 0.5 and 0 at both
        // ends.
        return line.Word switch
        {
            "floor" => (1, 1, (u, v) => new((u - 0.5f) * line.Number("width"), 0, (v - 0.5f) * line.Number("depth"))),
            "card" => (1, 1, (u, v) => new((u - 0.5f) * line.Number("width"), v * line.Number("height"), 0)),
            "ring" => (StepsRound, 1, (u, v) => Towards(Within("arc", u), 0) * line.Number("radius") + Up(v * line.Number("height"))),
            "dome" => (StepsRound, 6, (u, v) => Towards(360 * u, Within("arc", v)) * line.Number("radius")),
            "garland" => (16, 1, (u, v) => Vector3.Lerp(line.Vector("from"), line.Vector("to"), u)
                - Up(4 * u * (1 - u) * line.Number("sag") + (1 - v) * line.Number("height"))),
            _ => throw line.Mistake($"there is no flat called {line.Word}"),
        };

        float Within(string key, float share) => Mix(line.Numbers(key)[0], line.Numbers(key)[^1], share);
    }

    private static Vector3 Up(float height) => new(0, height, 0);

    private static Vector3 Towards(float right, float up) => Vector3.UnitZ.Turned(Angles.ToRotation(new(-up, right, 0)));
}
