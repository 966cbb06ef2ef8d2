/// <summary>Hangs the parts of an accessory on the bones of a body.</summary>
public sealed class VeskAccessoryController : Component
{
    public GameObject?[] attachTransform = [];

    /// <summary>By character, 101 to 104 counting as 18 to 21. An empty entry stands for entry 1.</summary>
    public ValueList[] lists = [];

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
