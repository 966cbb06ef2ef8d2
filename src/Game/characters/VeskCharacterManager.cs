using static VeskCharacterController;

/// <summary>Builds characters. The callback gets the root, which its receiver then owns, or null if a part could not be had.</summary>
/// <remarks>When every archive is loaded already, the callback comes inside the call.</remarks>
public sealed class VeskCharacterManager : Immortal<VeskCharacterManager>
{
    private const string BaseTemplate = "Character/Chr3d_Base/Character_Base";

    /// <summary>A callback that puts its character on this render layer has found a place for it.</summary>
    private const int OwnPlaceLayer = 24;

    /// <summary>Whoever leaves often comes back soon, and is then there at once.</summary>
    private const float SecondsToKeepArchives = 60;

    private bool isLocalMode;

    /// <summary>From now on all parts are taken from the built-in resources, and characters are put on no layer.</summary>
    public void SetLocalMode() => isLocalMode = true;

    /// <param name="i_CostumeID">Below 1000 for the character's own body.</param>
    /// <param name="i_HairID">0 for the character's own hair.</param>
    /// <param name="isCostumeChange">Leaves out the accessory that the character otherwise always wears.</param>
    public void BuildCharacter(
        int i_CharacterID, int i_CostumeID, int[]? i_AccessoryIDs, int i_HairID,
        OnBuildCharacterEnd? callback, int puppetID = 0, bool isCostumeChange = false)
    {
        if (NewBase(callback) is not { } controller) return;
        var accessories = WithDefault(i_AccessoryIDs ?? [], isCostumeChange, i_CharacterID, number => number);
        controller.BuildCharacter(i_CharacterID, i_CostumeID, accessories, i_HairID, callback, puppetID);
        Place(controller.GameObject);
    }

    /// <summary>By the names of archives. Null stands for the character's own body or hair.</summary>
    public void BuildCharacter(
        int i_CharacterID, string? cosAssetID, string[]? accesAssetIDs, string? hairAssetID,
        OnBuildCharacterEnd? callback, int puppetID = 0, bool isCostumeChange = false)
    {
        if (NewBase(callback) is not { } controller) return;
        var accessories = WithDefault(accesAssetIDs ?? [], isCostumeChange, i_CharacterID, CharacterTables.AccessoryPath);
        controller.BuildCharacter(i_CharacterID, cosAssetID, accessories, hairAssetID, callback, puppetID);
        if (controller.GameObject.Layer != OwnPlaceLayer) Place(controller.GameObject);
    }

    public void BuildMiniCharacter(int i_CharacterID, OnBuildCharacterEnd? callback) =>
        NewBase(callback)?.BuildMiniCharacter(i_CharacterID, callback);

    /// <summary>For the archives of a character that has gone. They are large: a few dozen would fill the memory.</summary>
    internal void LetGoLater(List<string> archives)
    {
        if (archives is not []) StartTask(LetGo(archives));
    }

    private static IEnumerator LetGo(List<string> archives)
    {
        yield return Wait.Seconds(SecondsToKeepArchives);
        archives.ForEach(AssetBundleManager.Unload);
    }

    private static T[] WithDefault<T>(T[] accessories, bool isCostumeChange, int id, Func<int, T> nameOf) =>
        isCostumeChange || CharacterTables.DefaultAccessory(id) is not { } own || accessories.Contains(nameOf(own))
            ? accessories
            : [.. accessories, nameOf(own)];

    private VeskCharacterController? NewBase(OnBuildCharacterEnd? callback)
    {
        var controller = Host.Current.BuiltIn.Load<GameObject>(BaseTemplate)?.Copy().GetComponent<VeskCharacterController>();
        if (controller == null) callback?.Invoke(null);
        else if (isLocalMode) controller.SetLocalMode();
        return controller;
    }

    private void Place(GameObject root)
    {
        if (isLocalMode || root == null) return;
        var position = root.LocalPosition;
        LayerManager.Instance.SetGameObject(VeskDefine.Layer.CHARACTER, root, copy: false).LocalPosition = position;
    }
}
