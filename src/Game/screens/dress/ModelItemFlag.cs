/// <summary>The extras that the player has unlocked. A pick list begins with null, which stands for "none".</summary>
public sealed class ModelItemFlag
{
    public const string TYPE_MEANGER = "messenger";
    public const string TYPE_MOTION = "motion";
    public const string TYPE_BG = "bg";
    public const string TYPE_CAMERA = "camera";
    public const string TYPE_FACIAL = "facial";
    public const string TYPE_VOICE = "voice";

    /// <summary>The owner of what all characters share.</summary>
    private const int Everybody = 0;

    private readonly List<Packdata.Flag>? flags;
    private readonly List<Packdata.Character> characters;

    private ModelItemFlag(List<Packdata.Flag>? flags, List<Packdata.Character> characters) =>
        (this.flags, this.characters) = (flags, characters);

    public static ModelItemFlag CreateModel(List<Packdata.Flag>? flags, List<Packdata.Character> characters) => new(flags, characters);

    public bool IsOpenMessanger() => flags?.Exists(flag => flag.master_flag.type == TYPE_MEANGER) ?? false;

    public bool GetOpenMessangerCharaIDTable(int charaID) => Of(TYPE_MEANGER, charaID).Any();

    public List<Packdata.Flag> GetOpenMessangerList(int charaID) => [.. Of(TYPE_MEANGER, charaID)];

    /// <summary>Empty for a stranger, and for everybody while the flags are unknown.</summary>
    public string GetChracterName(int charaID) =>
        flags == null ? "" : ViewCharacterManager.GetCharacterPack(characters, charaID)?.master_character.name ?? "";

    public List<Packdata.Flag?> GetList(string type, int charaID) => [null, .. Of(type, charaID)];

    public List<Packdata.Flag?> GetMotionList(int charaID) => GetList(TYPE_MOTION, charaID);

    public List<Packdata.Flag?> GetFacialList(int charaID) => GetList(TYPE_FACIAL, charaID);

    public List<Packdata.Flag?> GetVoiceList(int charaID) => GetList(TYPE_VOICE, charaID);

    public List<Packdata.Flag?> GetBGList() => GetList(TYPE_BG, Everybody);

    /// <summary>The free camera needs no unlocking, and there is no other. Its flag has no row.</summary>
    public List<Packdata.Flag?> GetCameraList() => [null, new() { master_flag = new() { id = 45000, name = "フリーカメラ", asset_id = "free" } }];

    private IEnumerable<Packdata.Flag> Of(string type, int charaID) =>
        (flags ?? []).Where(flag => flag.master_flag.type == type && flag.master_flag.character_id == charaID);
}
