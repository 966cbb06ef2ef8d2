/*
 * Dresses characters in rows of the costume table and checks their dyes and the way they hold
 * things. Dress takes a row through a view, as a costume or as an accessory, and returns when the
 * callback has come. AreaOf measures on mesh and mask what a dye target reaches, to be compared
 * with the part names of the row. The tests of lanterns and pinwheels compare positions and
 * directions before and during a motion.
 */
using ContentBuilder;

namespace Game.Tests;

public sealed class ClothesTests : CharacterTest
{
    private static readonly List<TableRow> Rows = TestGame.Sources.Table("content/world/costumes.tsv");

    [Test]
    public void Every_row_builds_on_its_owner_and_a_dye_finds_exactly_the_parts_that_it_names()
    {
        foreach (var row in Rows.Where(row => row["weight"] != "0"))
        {
            var figure = Dress(row);
            // An accessory in the first slot brings its own dye controller. Otherwise the one of
            // the figure counts.
            var dye = (figure.accessoryModel.FirstOrDefault() ?? figure.GameObject).GetComponentBelow<VeskColorController>()!;
            var named = Enumerable.Range(1, 6).Where(part => row[$"part{part}_name"] != "").ToList();

            // The parts of an accessory share one material, whose third colour no row can ask for.
            var asked = row["type"] == "cos_normal" ? Enumerable.Range(1, 6) : named;
            // Two square centimetres or less count as nothing, so a few stray triangles do not
            // make a part.
            Assert.That(asked.Where(target => AreaOf(dye, target) > 0.0002f), Is.EqualTo(named), row["code"]);
            figure.GameObject.DestroyNow();
        }

        Assert.That(Game.Errors, Is.Empty);
    }

    [Test]
    public void A_lantern_stays_in_a_closed_hand_and_hangs_plumb_while_that_waves()
    {
        var figure = Dress(Rows.Single(row => row["id"] == "513"));
        var (lantern, finger) = (Part(figure, "accessory_0513").GameObject, figure.GameObject.FindBelow("RightIndex2")!);
        var (hand, held) = (lantern.Parent!, lantern.GetComponent<HeldAccessory>()!);
        Game.Step();
        // The grip is kept in the space of the hand, so that the wave itself does not count as
        // slipping.
        var (low, inHand) = (lantern.Position.Y, hand.ToLocal(lantern.ToWorld(held.grip)));
        figure.autoMotionAdapter!.TryAnimate("motion_pos_00120", 0);
        Game.Pause(1);

        // Proves that the arm has risen. Without it the checks below would also hold for a motion
        // that never ran.
        Assert.That(lantern.Position.Y, Is.GreaterThan(low + 0.05));
        Assert.That(inHand.Length(), Is.LessThan(0.08));
        Assert.That(Vector3.Distance(hand.ToLocal(lantern.ToWorld(held.grip)), inHand), Is.LessThan(0.001));
        Assert.That(Vector3.Transform(Vector3.UnitY, lantern.Rotation).Y, Is.EqualTo(1).Within(0.001));
        // W is the cosine of half the angle, and 0.8 belongs to about 74 degrees.
        Assert.That(Math.Abs(finger.LocalRotation.W), Is.LessThan(0.8), "bent by more than 70 degrees");
    }

    [TestCase("501", "motion_pos_00330")]       // the shortest arm
    [TestCase("514", "motion_pos_01120")]       // the left hand
    public void A_pinwheel_leans_away_from_its_owner_but_stands_upright_in_a_hand_that_points(string id, string point)
    {
        var figure = Dress(Rows.Single(row => row["id"] == id));
        var pinwheel = Part(figure, $"accessory_0{id}").GameObject;
        Game.Step();
        // The value is the cosine of the lean: below 0.7 means more than about 45 degrees, above
        // 0.95 less than about 18.
        Assert.That(Uprightness(), Is.LessThan(0.7));

        figure.autoMotionAdapter!.TryAnimate(point, 0);
        Game.Pause(1);
        Assert.That(Uprightness(), Is.GreaterThan(0.95));

        float Uprightness() => Vector3.Transform(Vector3.UnitY, pinwheel.Rotation).Y;
    }

    /// <summary>The square metres of the model whose mask has the target's colour.</summary>
    private static float AreaOf(VeskColorController dye, int target)
    {
        var mesh = dye.colorObject.Single().GetComponent<ModelRenderer>()!.Mesh!;
        var mask = dye.GetMaterial(target)!.Single()!.GetTexture("_MaskTex")!;
        // Targets 1 to 3 are on the upper material, 4 to 6 on the bottom one.
        var (first, count) = mesh.SubMeshes[target < 4 ? dye.materialUpper : dye.materialBottom];
        return mesh.Indices.Skip(first).Take(count).Select(index => mesh.Vertices[index]).Chunk(3).Sum(corners =>
        {
            var (a, b, c) = (corners[0], corners[1], corners[2]);
            var uv = (a.Uv + b.Uv + c.Uv) / 3;
            // The pixel under the middle decides for the whole triangle. V counts from below and
            // rows from above: in a mask of 4 by 4, (0.5, 0.75) is row 1, column 2, so pixel 6.
            var pixel = (int)((1 - uv.Y) * mask.Height) * mask.Width + (int)(uv.X * mask.Width);
            // Each pixel has four bytes, and both materials use the first three in turn: target 5
            // gives (5 - 1) % 3 = 1, the second.
            var isReached = mask.Pixels[4 * pixel + (target - 1) % 3] > 128;
            return isReached ? Vector3.Cross(b.Position - a.Position, c.Position - a.Position).Length() / 2 : 0;
        });
    }

    private VeskCharacterController Dress(TableRow row)
    {
        var piece = new Packdata.Costume { db = new(), master = new() { type = row["type"], asset_id_model = row["model"] } };
        var (view, isDone) = (new ViewCharacterInstance(), false);
        view.Setup(
            new()
            {
                _m_charaID = int.Parse(row["character"]),
                _m_costumeID = piece.IsCostume ? piece : null,
                _m_accessoryTable = piece.IsCostume ? [] : [piece],
            },
            _ => isDone = true);
        Game.WaitUntil(() => isDone);
        // The callback also ends the wait if nothing was built, and then there is no controller.
        return view.Controller ?? throw new AssertionException($"{row["code"]} cannot be built");
    }
}
