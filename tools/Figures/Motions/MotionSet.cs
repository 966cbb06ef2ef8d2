/*
 * Builds one controller record with three layers, base, head and arms, and packs it together with
 * the clips that its states refer to. Each motion becomes a state in every layer that it lists,
 * and the clips are baked on the cast's first character in the "plain" posture. States and clips
 * meet by the movement's name alone, so both must spell it alike.
 */
using Engine;
using static ContentBuilder.Figures.Archive;

namespace ContentBuilder.Figures;

/// <summary>The one controller that knows every motion by name. Its clips are those of a plain stance; bodies bring their own.</summary>
internal static class MotionSet
{
    private const string Name = "generatedanimator";

    public static void Pack(Cast cast, Output output)
    {
        var model = cast.Characters[0];
        var skeleton = new Skeleton(model);
        var armBones = skeleton.Bones.Where(bone => Side.Both.Any(side => IsAtOrBelow(bone, skeleton.Arm(side).Upper)));

        var controller = new TreeLine("record", nameof(AnimatorController));
        AddLayer("base", statePrefix: "st_", bones: []);
        AddLayer("head", statePrefix: "", [skeleton.Neck, skeleton.Head]);
        AddLayer("arms", statePrefix: "", armBones);

        // Several motions may share a movement, so each is baked and written once.
        var clips = cast.Motions.Select(motion => motion.Movement).Distinct()
            .Select(name => ModelFiles.Write(name, Baker.Bake(cast.MovementOf(name, model, "plain"), model)));
        output.Packed(TreeText.ToFile(Name, controller), clips);

        void AddLayer(string name, string statePrefix, IEnumerable<Bone> bones)
        {
            var layer = Add(controller, "-", nameof(AnimatorController.Layers));
            layer["Name"] = name;
            layer["Bones"] = List(bones.Select(bone => (TreeValue)bone.Name));

            // The upper layers start with a state that moves nothing.
            if (name != "base") Add(layer, "-", nameof(AnimatorLayer.States))["Name"] = "empty";
            // A motion "wave" becomes the state "st_wave" in the base layer and "wave" in the
            // others, with "wave" as its motion and "wave_trigger" as its trigger in both cases.
            foreach (var motion in cast.Motions.Where(motion => motion.Layers.Contains(name)))
                AddState(layer, statePrefix + motion.Name, motion.Name, "$" + motion.Movement);
        }
    }

    public static void AddState(TreeLine layer, string name, string motion, TreeValue clip)
    {
        var state = Add(layer, "-", nameof(AnimatorLayer.States));
        state["Name"] = name;
        state["Motion"] = motion;
        state["Trigger"] = motion + "_trigger";
        state["Clip"] = clip;
    }

    /// <summary>
    /// Climbs the parents until it meets the top bone; running out past a root means no.
    /// </summary>
    private static bool IsAtOrBelow(Bone? bone, Bone top) => bone != null && (bone == top || IsAtOrBelow(bone.Parent, top));
}
