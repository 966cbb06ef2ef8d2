/*
 * Builds the figures once from the repository's sources into a temporary folder, then loads them
 * by name and checks their nodes, components, meshes, pictures and motions. BuildCast has to come
 * first, because it fills the shelves that Load and Body read from. The tests share that output
 * and leave it as it is; the comparison of bytes writes into a subfolder of its own. RemoveCast
 * deletes everything at the end.
 */
using ContentBuilder;
using ContentBuilder.Figures;
using Engine;

namespace Tools.Tests.Figures;

/// <summary>Builds the cast once and reads it as the game does.</summary>
public class CastTests
{
    /// <summary>
    /// These numbers go into the asset names, padded to three or four digits as each kind of asset
    /// demands.
    /// </summary>
    private static readonly int[] Ids = [.. Enumerable.Range(1, 17), 101, 102, 103, 104, 201];
    private static readonly string[] NamedBones =
        "Hips Spine Spine1 Spine2 Neck Head LeftArm LeftForeArm LeftHand RightArm RightForeArm RightHand".Split(' ');

    /// <summary>
    /// Field initialisers run when the fixture is constructed, before BuildCast, which needs both
    /// the sources and the folder.
    /// </summary>
    private readonly Sources sources = new(Sources.FindRoot());
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    private Shelves shelves = null!;

    [OneTimeSetUp]
    public void BuildCast()
    {
        Registry.Add(typeof(VeskGame).Assembly);
        var build = new Build(sources, folder.FullName);
        build.Run([new FigureRecipe()]);
        // A failure here fails the whole fixture, so no test goes on to judge a half-built folder.
        Assert.That(build.Mistakes, Is.Empty);
        shelves = new(folder.FullName);
    }

    [OneTimeTearDown]
    public void RemoveCast() => folder.Delete(recursive: true);

    [TestCaseSource(nameof(Ids))]
    public void A_character_has_every_part_that_the_game_looks_for_and_nothing_that_misleads_it(int id)
    {
        var (body, head, hair) = (Body(id), Load<GameObject>($"chr3d_head_{id:0000}"), Load<GameObject>($"chr3d_hair_{id:0000}"));
        var root = (GameObject)shelves.BuiltIn.Read("Character_Base")!;
        // The names of all four trees are searched together, because a name in the hair can clash
        // with one in the body.
        string[] names = [.. new[] { root, body, head, hair }.SelectMany(Names)];

        Assert.That(root.GetComponent<VeskCharacterController>()!.ikTarget!.Parent, Is.SameAs(root));
        Assert.That(Names(body), Is.SupersetOf(NamedBones));
        // Contains also finds parts of names, so each piece must occur in exactly one node, whose
        // whole name it is. A second node called "LeftHandThumb" would break the search for
        // "LeftHand".
        foreach (var piece in (string[])["face", "eye_R", "eye_L", "Head", "Hips", "Neck", "LeftHand", "RightHand", "Spine2"])
            Assert.That(names.Where(name => name.Contains(piece)), Is.EqualTo([piece]));
        // Shapes that move no vertex are left out; the others must have the expected names in the
        // expected order.
        Assert.That(head.FindChild("face")!.GetComponent<SkinnedMeshRenderer>()!.Mesh!.BlendShapes
            .Where(shape => shape.Vertices.Length > 0).Select(shape => shape.Name), Is.EqualTo(Expression.ShapeNames));
        Assert.That(hair.FindChild("Hair_root")!.Children.Select(chain => chain.Tree().Count), Is.All.GreaterThanOrEqualTo(3));

        var dyed = body.GetComponent<VeskColorController>()!;
        var materials = dyed.colorObject.Single().GetComponent<SkinnedMeshRenderer>()!.SharedMaterials;
        // Both numbers are indexes into the materials of the one dyed object. Tops and bottoms
        // each need a mask of their own, so a shared or missing one fails.
        Material[] clothes = [materials[dyed.materialUpper], materials[dyed.materialBottom]];
        Assert.That(clothes.Select(material => material.GetTexture("_MaskTex")), Is.Unique.And.None.Null);

        var faces = new[] { 0, 110, 120, 130, 140, 150 }.Select(face => Load<GameObject>($"facialdata_{id:000}_{face:0000}"));
        Assert.That(faces.Select(face => face.GetComponent<VeskCharacterFaceData>()!.Weight), Has.All.Length.EqualTo(10));

        var meshes = new[] { body, head, hair }.SelectMany(Renderers).Select(renderer => renderer.Mesh!).ToList();
        // NaN or infinity in any coordinate survives both the sum and the length, so one check
        // covers position and normal.
        Assert.That(meshes.SelectMany(mesh => mesh.Vertices).All(vertex => float.IsFinite((vertex.Position + vertex.Normal).Length())));
        // Three indices make one triangle; body, head and hair count together.
        Assert.That(meshes.Sum(mesh => mesh.Indices.Length / 3), Is.LessThan(28_000), "too many triangles to draw without a graphics card");
    }

    [Test]
    public void Every_small_figure_is_on_both_shelves_stands_on_the_floor_and_can_wait_and_walk()
    {
        // Each figure is checked twice, once from the packed shelf and once from the built-in one.
        foreach (var name in Ids.Select(id => $"minichr3d_{id:0000}"))
        foreach (var mini in (GameObject[])[Load<GameObject>(name), (GameObject)shelves.BuiltIn.Read(name)!])
        {
            var heights = mini.FindChild("body")!.GetComponent<ModelRenderer>()!.Mesh!.Vertices.Select(vertex => vertex.Position.Y);
            // The lowest vertex has to lie at height 0, or the figure would float or sink into the
            // floor.
            Assert.That(heights.Min(), Is.Zero.Within(0.01), name);
            Assert.That(heights.Max(), Is.InRange(0.4, 0.6), name);
            var motions = mini.GetComponent<AutoMotionAdapter>()!.animator!.Clips.Select(clip => clip.Motion);
            Assert.That(motions, Is.EqualTo(["minichr_wait", "minichr_walk"]), name);
        }
    }

    /// <summary>
    /// The pattern sets the padding: character 7 is minichr2d_0007 here, but chara_s_007 in the
    /// next case.
    /// </summary>
    [TestCase("minichr2d_{0:0000}", 128, 128)]
    [TestCase("chara_s_{0:000}", 160, 160)]
    [TestCase("chara_battle_{0:000}", 256, 256)]
    [TestCase("chara_m_{0:0000}", 256, 384)]
    [TestCase("chara_l_{0:0000}", 512, 640)]
    [TestCase("chara_ll_{0:000}", 512, 640)]
    public void Every_portrait_shows_somebody_in_the_middle_of_a_clear_ground(string pattern, int width, int height)
    {
        foreach (var picture in Ids.Select(id => Load<Texture>(string.Format(pattern, id))))
        {
            Assert.That(picture.Size, Is.EqualTo(new Vector2(width, height)));
            // Dividing before multiplying by the width keeps the row whole. In a picture of 128 by
            // 128 this is row 51, column 64, hence pixel 51 * 128 + 64 = 6592.
            var middle = picture.Height * 2 / 5 * picture.Width + picture.Width / 2;
            // A pixel takes four bytes and the last is its opacity, so the middle must be solid
            // and the first corner, below, fully clear.
            Assert.That(picture.Pixels[4 * middle + 3], Is.EqualTo(255), picture.Name);
            Assert.That(picture.Pixels[3], Is.Zero, picture.Name);
        }
    }

    [TestCase(1, "sword", "sheath", "gun")]
    [TestCase(8, "controller", "robot_A", "robot_B", "robot_C")]
    [TestCase(12, "Quiver", "bow", "arrow_1", "arrow_2", "arrow_3")]
    [TestCase(201)]
    public void Weapons_are_in_the_body_and_start_faded_out(int id, params string[] weapons)
    {
        // A renderer counts as hidden only if all its materials have a fade of 0. The comparison
        // below works both ways: a weapon that shows fails, and so does any other part that is
        // hidden. Character 201 has no weapons, so nothing may be hidden there.
        var hidden = Renderers(Body(id)).Where(renderer => renderer.SharedMaterials.All(material => material.GetFloat("_Fade") == 0));
        Assert.That(hidden.Select(renderer => renderer.GameObject.Name), Is.EquivalentTo(weapons));
    }

    [Test]
    public void Every_accessory_hangs_on_a_bone_for_whoever_wears_it()
    {
        foreach (var number in Enumerable.Range(1, 16).Concat([101, 102, 103, 104, 1021, 1022, 1023, 1028]))
        {
            var accessory = Load<GameObject>($"accessory_{number:0000}").GetComponent<VeskAccessoryController>()!;
            Assert.That(accessory.lists, Has.Length.EqualTo(22));
            // Single fails unless there is exactly one target; the same holds for the transform
            // below.
            Assert.That(accessory.lists[1].attachTarget.Single(), Is.Not.EqualTo(VeskAccessoryManager.AccessoryAttachTarget.None));
            Assert.That(accessory.attachTransform.Single()!.GetComponent<MeshRenderer>(), Is.Not.Null);
        }
    }

    [Test]
    public void Every_motion_is_a_state_whose_clip_moves_the_bones_of_a_body()
    {
        // Numbers off the steps of ten are listed singly. None may appear twice, since the
        // comparison with the first layer counts repeats.
        int[] poses =
        [
            .. Tens(10, 60), .. Tens(100, 160), .. Tens(190, 210), .. Tens(300, 430), .. Tens(450, 1090), 1110, 1120, 391, 392, 451,
            .. Tens(20010, 20170), .. Tens(21010, 21040), 20021, 20022, .. Enumerable.Range(40000, 7), 40009,
        ];
        string[] motions =
        [
            .. poses.Select(number => $"motion_pos_{number:00000}"),
            .. Tens(330, 360).Append(30).Select(number => $"motion_act_{number:00000}"),
            .. "draw attack hit win lose".Split(' ').Select(name => $"motion_battle_{name}"),
            "motion_draw_normal", "motion_draw_fast", "Base_motion_000_full_pos_001", "blendOff",
        ];
        var layers = Load<AnimatorController>("generatedanimator").Layers;
        // States without a clip are dropped here, as the checks on triggers and tracks need one.
        // The checks of names by layer still see them.
        var states = layers.SelectMany(layer => layer.States).Where(state => state.Clip != null).ToList();

        // The first layer must hold exactly these motions, with "st_" before each name. The next
        // two layers use bare names and may hold more.
        Assert.That(layers[0].States.Select(state => state.Name), Is.EquivalentTo(motions.Select(motion => "st_" + motion)));
        var headMotions = Enumerable.Range(1, 15).Select(n => $"motion_head_{n:00000}");
        Assert.That(layers[1].States.Select(state => state.Name), Is.SupersetOf(headMotions));
        Assert.That(layers[2].States.Select(state => state.Name), Is.SupersetOf(Tens(300, 410).Select(n => $"motion_pos_{n:00000}")));
        Assert.That(states.All(state => state.Trigger == state.Motion + "_trigger"));
        // A track finds its bone by name, so a name that the body lacks would move nothing.
        Assert.That(states.SelectMany(state => state.Clip!.Tracks).Select(track => track.Bone).Distinct(), Is.SubsetOf(Names(Body(2))));

        // Both ends are included: Tens(10, 60) counts (60 - 10) / 10 + 1 = 6 numbers, from 10 to
        // 60.
        static IEnumerable<int> Tens(int first, int last) => Enumerable.Range(0, (last - first) / 10 + 1).Select(i => first + 10 * i);
    }

    [Test]
    public void The_same_sources_give_the_same_bytes()
    {
        // Lying inside the shared folder, this one is deleted along with it by RemoveCast.
        var again = folder.CreateSubdirectory("again");
        again.CreateSubdirectory(Output.BuiltInFolder);
        again.CreateSubdirectory(Output.PackedFolder);
        var output = new Output(again.FullName);
        // Only the first job is repeated, straight into an Output without a Build around it.
        new FigureRecipe().Jobs(sources).First().Build(output);

        // Without this check, a job that wrote nothing would pass the comparison below.
        Assert.That(output.Files, Is.Not.Empty);
        // The paths in Files are relative to the output folder, so the same path finds both
        // copies.
        Assert.That(output.Files.Where(file => !Bytes(again, file).SequenceEqual(Bytes(folder, file))), Is.Empty);

        static byte[] Bytes(DirectoryInfo folder, string file) => File.ReadAllBytes(Path.Combine(folder.FullName, file));
    }

    private static IEnumerable<string> Names(GameObject root) => root.Tree().Select(node => node.Name);

    private static List<ModelRenderer> Renderers(GameObject root) => root.GetComponentsBelow<ModelRenderer>(includeInactive: true);

    /// <summary>
    /// A missing shelf and a missing asset both give null and end in the same message. An asset of
    /// another type fails in the cast instead.
    /// </summary>
    private T Load<T>(string name) => (T)(shelves.Packed(name)?.Read(name) ?? throw new AssertionException($"{name} was not built"));

    /// <summary>
    /// The switch binds more tightly than the plus, so it chooses only the ending: 2 gives
    /// chr3d_body_0002_l, 7 gives chr3d_body_0007_s and 1 gives chr3d_body_0001_m.
    /// </summary>
    private GameObject Body(int id) => Load<GameObject>($"chr3d_body_{id:0000}" + id switch
    {
        2 or 5 or 6 or 11 or 14 or 15 or 104 => "_l",
        7 or 10 or 16 or 17 or 102 => "_s",
        _ => "_m",
    });
}
