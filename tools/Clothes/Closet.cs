using ContentBuilder.Figures;
using Engine;
using static ContentBuilder.Figures.Geometry;

namespace ContentBuilder.Clothes;

/// <summary>The costumes and accessories that players make from kits. Each is fitted to its owner.</summary>
internal sealed class Closet(Sources sources, Cast cast)
{
    public const string Table = "content/world/costumes.tsv";
    public const string Folder = "content/clothes";

    /// <summary>How often a dyed pattern repeats across an accessory's picture: every 5 centimetres.</summary>
    public const int AccessoryTiling = 80;

    /// <summary>So little that a whole shape stays within the swatch of its colour.</summary>
    private const float UvPerMillimetre = 1 / 4000f;

    private readonly List<TableRow> garments = sources.Table($"{Folder}/garments.tsv");
    private readonly List<TableRow> prints = sources.Table($"{Folder}/prints.tsv");
    private readonly Script accessories = new(sources, $"{Folder}/accessories.txt");

    /// <summary>The rows by their owner. Uniforms, which take no room in a wardrobe, come with the cast.</summary>
    public static IEnumerable<IGrouping<int, TableRow>> RowsOf(Sources sources) =>
        sources.Table(Table).Where(row => !IsUniform(row)).GroupBy(row => int.Parse(row["character"]));

    public static bool IsGarment(TableRow row) => row.GetValueOrDefault("type") == "cos_normal";

    public static bool IsUniform(TableRow row) => row["weight"] == "0";

    public Model BodyOf(TableRow row, Mannequin wearer)
    {
        var look = LookOf(row);
        Garment garment = look["cut"] switch
        {
            "yukata" => new Yukata(wearer, look, PrintOf(look)),
            "stage_coat" => new StageCoat(wearer, look),
            _ => throw look.Mistake("no such cut"),
        };
        return garment.Make();
    }

    /// <summary>The turns of a hand's finger bones round a handle; none for any other bone.</summary>
    public Dictionary<string, Quaternion> Grasp(Bone holder, Mannequin owner)
    {
        var poser = new Poser(owner.Who, owner.Skeleton);
        poser.Take(Pose.Whole(cast.Movements, "fist"));
        return Side.Both.Where(side => owner.Skeleton.Arm(side).End == holder).Select(owner.Skeleton.Hand)
            .SelectMany(hand => hand.Fingers.SelectMany(finger => finger).Concat(hand.Thumb))
            .ToDictionary(bone => bone.Name, poser.LocalTurn);
    }

    /// <summary>Its mesh stands upright about its own middle, as it is shown alone; the prop says how it sits on its owner.</summary>
    public Prop AccessoryOf(TableRow row, Mannequin owner)
    {
        var line = accessories.Find("wear", row["id"]);
        var thing = owner.Make(line, accessories);
        var (turn, at) = thing.Bone == owner.Skeleton.Head ? OffTheHead(thing) : OutOfTheHand(thing, line, owner);

        var places = thing.Shape.Corners.ConvertAll(corner => corner.Position);
        var middle = (places.Aggregate(Vector3.Min) + places.Aggregate(Vector3.Max)) / 2;
        thing.Shape.All.Change(corner =>
        {
            var point = corner.Position - middle;
            return corner with { Position = point, Uv = corner.Uv + new Vector2(point.X + point.Z / 2, point.Y) * UvPerMillimetre };
        });
        return new(Model.Of(row["model"], point => point, [(thing.Shape, thing.Coat)]), thing.Bone)
        {
            At = (at + middle.Turned(turn)) * Millimetre,
            Turn = turn,
            Grip = -middle * Millimetre,
            Hangs = line["hangs"] is null ? null : line.Vector("hangs"),
        };
    }

    private TableRow LookOf(TableRow row) =>
        garments.Find(look => look["id"] == row["id"]) ?? throw row.Mistake($"{Folder}/garments.tsv gives it no cut");

    private TableRow PrintOf(TableRow look) => prints.Find(print => print["print"] == look["print"]) ?? throw look.Mistake("no such print");

    private static (Quaternion Turn, Vector3 At) OffTheHead(Thing thing)
    {
        var turn = Quaternion.CreateFromRotationMatrix(thing.Place);
        thing.Shape.All.Change(corner => corner with { Position = Skull.FromBone(corner.Position) });
        thing.Shape.Move(Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(turn)));
        return (turn, Vector3.Zero);
    }

    private (Quaternion Turn, Vector3 At) OutOfTheHand(Thing thing, TreeLine line, Mannequin owner)
    {
        Matrix4x4.Invert(thing.Place, out var back);
        thing.Shape.Move(back);

        var poser = new Poser(owner.Who, owner.Skeleton);
        poser.Take(cast.MovementOf("stand", owner.Who).At(0));
        var seen = Angles.ToRotation(line.Vector(line["hangs"] is null ? "stands" : "hangs"));
        var turn = Quaternion.Conjugate(poser.TurnOf(thing.Bone)) * seen;
        return (turn, (thing.Place.Translation - thing.Bone.Root) * owner.Skeleton.Scale);
    }
}
