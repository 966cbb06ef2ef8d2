/*
 * Builds figures with Build of the base class and checks what hangs on them: faces, motions,
 * accessories, weapons, dyes and springs. Each test has a game of its own and reads the outcome
 * from renderers, materials, bones and the animator. Build returns once the figure has been
 * answered, but faces, fades and motions go on afterwards, so tests step the game before they
 * look. Only the test of an accessory without an entry puts its objects together by hand.
 */
using static VeskAccessoryManager;

namespace Game.Tests;

public sealed class AssemblyTests : CharacterTest
{
    [Test]
    public void Everybody_stands_whole_and_knows_every_face_and_motion()
    {
        var motions = TestGame.Sources.Table("content/characters/motions.tsv").ConvertAll(row => row["motion"]);
        var faces = TestGame.Sources.Table("content/characters/faces.tsv").ConvertAll(row => int.Parse(row["face"]));
        Game.Logged.Clear();
        foreach (var id in CharacterTables.Ids)
        {
            var figure = Build(id);
            Assert.That(figure, Is.Not.Null, $"{id}");
            // A height between 1.2 and 1.6 shows that the head sits on the body and not at the
            // origin.
            Assert.That(Part(figure, "face").GameObject.Position.Y, Is.InRange(1.2, 1.6), $"{id}");
            Assert.That(figure.autoMotionAdapter!.animator!.Parameters, Is.EquivalentTo(motions.Select(motion => motion + "_trigger")));

            foreach (var face in faces) figure.SetFacial(face);
            // The faces are asked for in one go and only the last is awaited. Character 1 with
            // face 5 would be logged as facialdata_001_0005.
            Game.WaitUntil(() => Game.Logged.Contains($" Set facial name is facialdata_{id:000}_{faces[^1]:0000}"));
            Assert.That(faces.Select(face => AssetBundleManager.GetAsset($"facialdata_{id:000}_{face:0000}")), Has.None.Null);

            // Weapons have to be shown first, or their renderers would not have the full fade that
            // is expected of all below.
            figure.SetWeaponFade(true);
            Assert.That(figure.GameObject.GetComponentsBelow<ModelRenderer>().Select(FadeOf), Has.All.EqualTo(1), $"a weapon of {id}");
            Assert.That(figure.GameObject.Tree().Select(part => part.Layer), Has.All.EqualTo(9));
            // Figure and archives go before the next character comes, so that they do not pile up
            // over the whole table.
            figure.GameObject.DestroyNow();
            AssetBundleManager.Unload();
        }
    }

    /// <summary>
    /// The usual accessory of 104 is 1023. It comes unasked in the first row, once in the second
    /// although it is also asked for, and not at all in a change of costume. A 0 leaves its slot
    /// empty, which is written as a dash.
    /// </summary>
    [TestCase(104, new int[0], false, "accessory_1023")]
    [TestCase(104, new[] { 1023, 0, 104 }, false, "accessory_1023 - accessory_0104")]
    [TestCase(104, new[] { 104 }, true, "accessory_0104")]
    [TestCase(201, new int[0], false, "")]
    public void Accessories_keep_their_slots_and_the_usual_one_comes_once(int id, int[] asked, bool isCostumeChange, string worn)
    {
        var slots = Build(id, accessories: asked, isCostumeChange: isCostumeChange).accessoryModel;

        Assert.That(string.Join(' ', slots.Select(slot => slot?.Name.Replace("(Clone)", "") ?? "-")), Is.EqualTo(worn));
    }

    /// <summary>
    /// Each row asks for 9999 in one place. The parts that could be loaded must go as well, so even
    /// inactive figures are looked for.
    /// </summary>
    [TestCase(9999, 0, 1)]
    [TestCase(0, 9999, 1)]
    [TestCase(0, 0, 9999)]
    public void A_missing_archive_gives_none_and_leaves_nothing(int costume, int hair, int accessory)
    {
        Assert.That(Build(1, costume, [accessory], hair), Is.Null);
        Assert.That(Roots, Is.Empty);
        Assert.That(Visible, Is.Empty);
    }

    /// <summary>
    /// The factor depends on the body: 102 gives 1.104972 and 104 gives 1. A default accessory
    /// keeps 1 even on 102.
    /// </summary>
    [TestCase(102, false, 1.104972f)]
    [TestCase(101, false, 1.038422f)]
    [TestCase(104, false, 1)]
    [TestCase(102, true, 1)]
    public void An_accessory_without_an_entry_takes_the_first_and_is_fitted_to_other_bodies(int id, bool isDefault, float factor)
    {
        var body = new GameObject("body");
        // The entry names Spine, yet the part is expected on Spine2, the bone below it.
        var last = new GameObject("Spine2", new GameObject("Spine", body));
        var accessory = new GameObject("pin").AddComponent<VeskAccessoryController>();
        var part = new GameObject("part", accessory.GameObject);
        accessory.attachTransform = [part];
        // Entry 0 is empty and entry 1 is filled. Ids such as 102 lie far beyond the end of this
        // list and get the filled one. Its offset and scale are 1, so both show the bare factor
        // afterwards.
        accessory.lists = [new(), new()
        {
            attachTarget = [AccessoryAttachTarget.Spine],
            attachPosition = [Vector3.UnitY], attachRotation = [default], attachScale = [Vector3.One],
        }];
        accessory.SetAccessory(body, id, isDefault);

        Assert.That((part.Parent, part.LocalPosition.Y, part.LocalScale.X), Is.EqualTo((last, factor, factor)));
    }

    [Test]
    public void Two_of_one_archive_never_share_dye_fade_or_eyes()
    {
        var (one, other) = (Build(1), Build(1));
        // Target 4 reaches the second body material. Target 0 must leave both colours that are
        // read below as they are, so no white may appear.
        one.SetCostumeColor(4, Color.Black);
        one.SetCostumeColor(0, Color.White);
        one.SetEyeMode(VeskCharacterFaceAnimator.EyeModeEnum.Dark);
        one.UpdateFade(0.5f);

        Assert.That(Looks(one), Is.EqualTo((Color.Clear, Color.Black, 2f, 0.5f)));
        Assert.That(Looks(other), Is.EqualTo((Color.Clear, Color.Clear, 0f, 1f)));
        // A figure built after the changes shows that the archive itself has kept its looks.
        Assert.That(Looks(Build(1)), Is.EqualTo(Looks(other)));

        static (Color, Color, float, float) Looks(VeskCharacterController figure) => (
            Part(figure, "body").Materials[0].GetColor("_Color_R"), Part(figure, "body").Materials[1].GetColor("_Color_R"),
            Part(figure, "eye_L").Materials[0].GetFloat("_EyeMode"), FadeOf(Part(figure, "hair")));
    }

    [TestCase(false, 0)]
    [TestCase(true, 1)]
    public void Weapons_take_part_in_a_fade_only_while_they_are_shown(bool shown, float share)
    {
        var figure = Build(12);
        figure.SetWeaponFade(shown);
        figure.SetFade(false, 1);
        // One second is about 30 frames, so 16 steps lead to the middle, and 14 or 15 more to the
        // end.
        Game.Step(16);
        float[] halfway = [FadeOf(Part(figure, "face")), FadeOf(Part(figure, "bow"))];
        Assert.That(halfway, Is.EqualTo(new[] { 0.5, 0.5 * share }).Within(0.01));

        Assert.That(Game.WaitUntil(() => !figure.IsFade()), Is.InRange(14, 15));
        Assert.That(Visible, Is.Empty);
    }

    [Test]
    public void A_timed_motion_returns_to_the_last_pose_and_the_head_moves_by_itself()
    {
        var figure = Build(1);
        var animator = figure.autoMotionAdapter!.animator!;
        figure.SetMotion("motion_pos_40002", 0);
        figure.SetMotion("motion_head_00008", 0);
        // The last argument is the time in seconds. This motion still runs after 0.9 seconds and
        // is over after 1.1, when the pose that was set with 0 is back.
        figure.SetMotion("motion_pos_00120", 1);
        Game.Pause(0.9f);
        Assert.That((animator.StateOf(0).Name, animator.StateOf(1).Name), Is.EqualTo(("st_motion_pos_00120", "motion_head_00008")));
        Assert.That(animator.GetLayerWeight(1), Is.EqualTo(1));

        figure.autoMotionAdapter.TryTrigger("head_blendOff");
        Game.Pause(0.2f);
        Assert.That((animator.StateOf(0).Name, animator.GetLayerWeight(1)), Is.EqualTo(("st_motion_pos_40002", 0f)));
    }

    [Test]
    public void Hair_starts_softly_and_without_bones_has_no_springs()
    {
        var figure = Build(9);
        var springs = figure.GetComponent<SpringManager>()!;
        // Switching off first makes the next line a real change, from which the springs start
        // again at 0.0101 and reach 0.3 within 0.6 seconds.
        figure.UseDynamicHair = false;
        figure.UseDynamicHair = true;
        Assert.That(springs.DynamicRatio, Is.EqualTo(0.0101f));
        Game.Pause(0.6f);
        Assert.That(springs.DynamicRatio, Is.EqualTo(0.3f));

        figure.GameObject.FindBelow("Hair_root")!.DeleteAllChildNow();
        Assert.That(DynamicHair.Set(figure.GameObject), Is.Null);
    }
}
