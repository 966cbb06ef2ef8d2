/// <summary>What is fixed about each member of the cast, and the names of the archives that they are made of.</summary>
public static class CharacterTables
{
    public const string mainPath = "3DModel/3DCharacter/";
    public const string AnimatorPath = mainPath + "Chr3d_AnimationController/generatedanimator";

    /// <summary>Enemies have the ids above. They wear no accessory and show no weapon.</summary>
    public const int LastFriend = 200;

    /// <summary>Lists by character go on with 18 to 21 for the ids 101 to 104.</summary>
    private const int GuestOffset = 83;

    private static readonly Dictionary<int, string[]> weapon_list = new()
    {
        [1] = ["sword", "sheath", "gun"],
        [2] = ["bayonet1", "bayonet2"],
        [3] = ["umbrella"],
        [4] = ["Hatchet", "bread_knife", "chinese_kitchen_knife", "kitchen_knife", "fruit_knife"],
        [5] = ["pistol"],
        [6] = ["sword", "sheath"],
        [7] = ["yoyo1", "yoyo2", "yoyo"],
        [8] = ["controller", "robot_A", "robot_B", "robot_C"],
        [9] = ["knife1", "fork1", "knife2", "fork2"],
        [10] = ["kusarigama", "sickle"],
        [11] = ["huge_gun"],
        [12] = ["Quiver", "bow", "arrow_1", "arrow_2", "arrow_3"],
        [13] = ["rapier"],
        [14] = ["sword"],
        [15] = ["sword", "ax"],
        [16] = ["whip"],
        [17] = ["whip"],
        [101] = ["pocketwatch_pendulum"],
        [102] = ["deathscythe"],
        [103] = ["gun"],
        [104] = ["syringe", "flask", "test_tube"],
    };

    /// <summary>Everybody who has a figure; the last is the enemy.</summary>
    public static IReadOnlyList<int> Ids { get; } = [.. Enumerable.Range(1, 17), 101, 102, 103, 104, 201];

    public static string BodyPath(int number) => $"{mainPath}Chr3d_Costume/chr3d_body_{number:D4}";

    public static string HeadPath(int id) => $"{mainPath}Chr3d_Head/chr3d_head_{id:D4}";

    public static string HairPath(int number) => $"{mainPath}Chr3d_Hair/chr3d_hair_{number:D4}";

    public static string AccessoryPath(int number) => $"{mainPath}Chr3d_Accessory/accessory_{number:D4}";

    public static string MiniPath(int id) => $"{mainPath}Chr3d_MiniCharacter/minichr3d_{id:D4}";

    public static string SizeSuffix(int id) => id switch
    {
        2 or 5 or 6 or 11 or 14 or 15 or 104 => "_l",
        7 or 10 or 16 or 17 or 102 => "_s",
        _ => "_m",
    };

    public static int? DefaultAccessory(int id) => id switch { 8 => 1021, 15 => 1022, 103 => 1028, 104 => 1023, _ => null };

    public static bool IsWeapon(int id, string objectName) => weapon_list.TryGetValue(id, out var names) && names.Contains(objectName);

    public static int IndexOf(int id) => id > 100 ? id - GuestOffset : id;

    public static int IdAt(int index) => index > 17 ? index + GuestOffset : index;
}
