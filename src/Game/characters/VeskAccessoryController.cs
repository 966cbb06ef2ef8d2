/// <summary>Hangs the parts of an accessory on the bones of a body.</summary>
public sealed class VeskAccessoryController : Component
{
    public GameObject?[] attachTransform = [];

    /// <summary>By character, 101 to 104 counting as 18 to 21. An empty entry stands for entry 1.</summary>
    public ValueList[] lists = [];

    /// <param name="target">The body.</param>
    /// <param name="isDefault">Whether it is the character's own; on any other, the accessory is fitted to the character's size.</param>
    public void SetAccessory(GameObject target, int chrID, bool isDefault)
    {
        GameObject.SetParent(target, keepWorldPose: true);
        if (chrID > CharacterTables.LastFriend) return;
        var own = lists.ElementAtOrDefault(CharacterTables.IndexOf(chrID));
        if ((own is { attachTarget: not [] } ? own : lists.ElementAtOrDefault(1)) is not { } values) return;

        var factor = isDefault ? 1 : CharacterTables.SizeSuffix(chrID) switch { "_s" => 1.104972f, "_m" => 1.038422f, _ => 1 };
        var bones = target.Tree().FindAll(bone => bone.ActiveSelf && !bone.IsBelow(GameObject));
        foreach (var (k, part) in attachTransform.Take(values.attachTarget.Length).Index())
        {
            if (part == null || bones.FindLast(bone => bone.Name.Contains($"{values.attachTarget[k]}")) is not { } holder) continue;
            part.SetParent(holder);
            part.LocalPosition = values.attachPosition[k] * factor;
            part.LocalAngles = values.attachRotation[k];
            part.LocalScale = values.attachScale[k] * factor;
        }
    }

    public void SetAccessoryColor(int targetID, Color color) => Colors()?.SetPalet(targetID, color);

    public void SetAccessoryColor(int targetID, Texture? texture) => Colors()?.SetPalet(targetID, texture);

    private VeskColorController? Colors()
    {
        var colorController = GetComponent<VeskColorController>();
        if (colorController == null) Log.Info("no acce ColorController");
        return colorController;
    }

    /// <summary>Where each part sits on one character.</summary>
    public sealed class ValueList
    {
        public VeskAccessoryManager.AccessoryAttachTarget[] attachTarget = [];
        public Vector3[] attachPosition = [];
        public Vector3[] attachRotation = [];
        public Vector3[] attachScale = [];
    }
}

/// <summary>What all accessories have in common.</summary>
public static class VeskAccessoryManager
{
    /// <summary>Each name is matched against the names of bones.</summary>
    public enum AccessoryAttachTarget { None, Head, LeftHand, RightHand, Neck, Spine, Spine1, Spine2 }
}
