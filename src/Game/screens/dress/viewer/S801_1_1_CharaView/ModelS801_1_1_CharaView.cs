/*
 * Looks up an extra by id in the lists that ModelItemFlag gives, by friend for voice, motion and
 * face, and for all friends alike for camera and background. Each kind has a flag lookup, on which
 * its name and asset methods rest. A failed lookup is no error: it ends as a name for "none" and
 * an empty asset id, which callers test for.
 */
using VeskNetwork.Manager;

/// <summary>Turns the id of a chosen extra into its name and its asset. One that the player does not hold is "none".</summary>
public sealed class ModelS801_1_1_CharaView(ModelItemFlag flags)
{
    public const string NoName = "なし";
    public const string OwnRoomName = "ディフォルト";

    /// <summary>
    /// Takes the flags and packs from the cache; if there are no packs, an empty list stands in.
    /// </summary>
    public ModelS801_1_1_CharaView()
        : this(ModelItemFlag.CreateModel(ApiCaller.Instance.cache.flags, ApiCaller.Instance.cache.TryGetCharacterPacks() ?? []))
    {
    }

    public ModelItemFlag flagModel => flags;

    /// <summary>
    /// A null entry never matches, since its missing id equals no number. Null is also the result
    /// when the id is not in the list.
    /// </summary>
    public static Packdata.Flag? GetPackFlag(List<Packdata.Flag?> list, int itemID) => list.Find(flag => flag?.master_flag.id == itemID);

    public Packdata.Flag? GetVoiceFlag(int charaID, int itemID) => GetPackFlag(flags.GetVoiceList(charaID), itemID);

    public string GetVoiceName(int charaID, int itemID) => NameOf(GetVoiceFlag(charaID, itemID));

    public string GetVoiceAssetID(int charaID, int itemID) => AssetOf(GetVoiceFlag(charaID, itemID));

    public Packdata.Flag? GetMotionFlag(int charaID, int itemID) => GetPackFlag(flags.GetMotionList(charaID), itemID);

    public string GetMotionName(int charaID, int itemID) => NameOf(GetMotionFlag(charaID, itemID));

    public string GetMotionAssetID(int charaID, int itemID) => AssetOf(GetMotionFlag(charaID, itemID));

    public Packdata.Flag? GetFacialFlag(int charaID, int itemID) => GetPackFlag(flags.GetFacialList(charaID), itemID);

    public string GetFacialName(int charaID, int itemID) => NameOf(GetFacialFlag(charaID, itemID));

    public string GetFacialAssetID(int charaID, int itemID) => AssetOf(GetFacialFlag(charaID, itemID));

    public Packdata.Flag? GetCameraFlag(int itemID) => GetPackFlag(flags.GetCameraList(), itemID);

    public string GetCameraName(int itemID) => NameOf(GetCameraFlag(itemID));

    public string GetCameraAssetID(int itemID) => AssetOf(GetCameraFlag(itemID));

    public Packdata.Flag? GetBGFlag(int itemID) => GetPackFlag(flags.GetBGList(), itemID);

    /// <summary>
    /// Without a background the friend's own room is shown, so the name is not "none" here.
    /// </summary>
    public string GetBGName(int itemID) => NameOf(GetBGFlag(itemID), OwnRoomName);

    public string GetBGAssetID(int itemID) => AssetOf(GetBGFlag(itemID));

    private static string NameOf(Packdata.Flag? flag, string none = NoName) => flag?.master_flag.name ?? none;

    /// <summary>
    /// Callers read the empty string as "use the default".
    /// </summary>
    private static string AssetOf(Packdata.Flag? flag) => flag?.master_flag.asset_id ?? "";
}
