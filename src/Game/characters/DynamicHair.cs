/// <summary>Makes springs of the bones in a character's hair, and keeps them out of head, chest and arms.</summary>
public static class DynamicHair
{
    private const string Chest = "Spine2";

    /// <returns>Null for hair without bones.</returns>
    public static SpringControl? Set(GameObject character)
    {
        var controller = character.GetComponent<VeskCharacterController>()!;
        var parts = character.Tree();
        var hairRoot = parts.FindLast(part => part.Name == controller.hairID + "(Clone)")?.FindChild("Hair_root");
        List<SpringBone> bones = [.. (hairRoot?.Children ?? []).SelectMany(first => Chain(first, character.FindBelow(Chest)))];
        // Leaves before a manager is added; SpringControl also needs at least one bone, since Max
        // throws on an empty list.
        if (bones is []) return null;

        var head = AssetName.Of(controller.headID) + "(Clone)";
        return new SpringControl(character.AddComponent(new SpringManager
        {
            DynamicRatio = 0.3f,
            Bones = bones,
            Colliders = [.. parts.SelectMany(part => CollidersOn(part, head))],
        }));
    }

    /// <summary>
    /// Follows the first child at each level and ignores its siblings. Bones A, B, C in a row give
    /// the springs A to B and B to C; C has no tip and gets none. Only the spring at the root hangs
    /// along the chest.
    /// </summary>
    private static IEnumerable<SpringBone> Chain(GameObject first, GameObject? chest)
    {
        for (var bone = first; bone.Children is [var tip, ..]; bone = tip)
        {
            yield return new SpringBone(bone, tip)
            {
                Radius = 0.03f,
                Stiffness = 0.01f,
                Drag = 0.2f,
                Force = new Vector3(0, -0.0001f, 0),
                Threshold = 0.01f,
                HangsAlong = bone == first ? chest : null,
            };
        }
    }

    /// <summary>
    /// The chest gets nine colliders in a 3 by 3 grid, with x and y each at -0.1, -0.025 and 0.05.
    /// </summary>
    private static IEnumerable<SpringCollider> CollidersOn(GameObject part, string head) => part.Name switch
    {
        Chest =>
            from i in Enumerable.Range(0, 3)
            from j in Enumerable.Range(0, 3)
            select new SpringCollider(part, 0.04f, new Vector3(i * 0.075f - 0.1f, j * 0.075f - 0.1f, -0.01f)),
        "LeftArm" or "LeftForeArm" or "LeftHand" or "RightArm" or "RightForeArm" or "RightHand" => [new(part, 0.05f)],
        _ when part.Name == head => [new(part, 0.05f, new Vector3(0, 0.05f, 0))],
        _ => [],
    };
}

/// <summary>Switches a character's hair off, and softly on again. Hair that is off still hangs, but no longer swings.</summary>
public sealed class SpringControl(SpringManager manager)
{
    private const float SoftStartSeconds = 0.5f;

    /// <summary>
    /// Kept because the setter overwrites the manager's own ratio, and EndSoftStart needs the full
    /// value back.
    /// </summary>
    private readonly float dynamicRatio = manager.DynamicRatio;
    private readonly float threshold = manager.Bones.Max(bone => bone.Threshold);

    public bool Enabled
    {
        get => manager.DynamicRatio > 0;
        set
        {
            // TestCharacterControl sets this every frame; without the check each frame would drop
            // the ratio to its soft start and launch another task.
            if (value == Enabled) return;
            // With bones at 0.01 the soft start runs at 0.0101, just above the largest threshold,
            // until EndSoftStart restores 0.3.
            manager.DynamicRatio = value ? threshold + 0.0001f : 0;
            if (value) manager.StartTask(EndSoftStart());
        }
    }

    private IEnumerator EndSoftStart()
    {
        yield return Wait.Seconds(SoftStartSeconds);
        // Hair switched off during the wait must stay off, as any ratio above 0 counts as enabled.
        if (Enabled) manager.DynamicRatio = dynamicRatio;
    }
}

/// <summary>For developers: a character's hair follows <see cref="flag"/>.</summary>
public sealed class TestCharacterControl : Component
{
    public bool flag = true;

    public SpringControl? control { get; set; }

    protected override void Update()
    {
        // Without a control the flag springs back to true, so hair assigned later does not start
        // switched off.
        if (control == null) flag = true;
        else control.Enabled = flag;
    }
}
