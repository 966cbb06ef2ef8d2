/// <summary>The game's built-in limits and tables.</summary>
public static class VeskDefine
{
    public const int USERNAME_LEN_MIN = 2;
    public const int USERNAME_LEN_MAX = 16;
    public const int NICKNAME_LEN_MIN = 1;
    public const int NICKNAME_LEN_MAX = 6;
    /// <summary>
    /// Character ids run from 1 to this number, inclusive: VRTalkDebugManager asks for each of them
    /// and divides its circle by it, so the figures stand 360 / 17, about 21 degrees, apart. Id 17
    /// is in none of the school tables and has no row in CHARA_ROOM_BG_TABLE.
    /// </summary>
    public const int CHARACTER_MAX = 17;
    public const int TEAM_COUNT_MAX = 4;
    public const int BADGE_NORMAL_SKILL_MAX = 2;
    public const int COSTUME_INCREASE_CAPACITY_COST = 100;
    public const int COSTUME_INCREASE_CAPACITY_UNIT = 5;
    public const int AP_RECOVER_RJ = 100;
    public const int COSTUME_PARTS_MAX = 6;
    public const int SYSTEM_VOICE_CATEGORY = 3;

    // Render layers
    public const int LAYER_DEFAULT = 0;
    public const int LAYER_TRANSPARENT_FX = 1;
    public const int LAYER_IGNORE_RAYCAST = 2;
    public const int LAYER_WATER = 4;
    /// <summary>
    /// Two cameras, UI and TOP, have this same number in CameraTable. What tells their rows apart
    /// is orderInLayer, 0 and 1.
    /// </summary>
    public const int LAYER_UI = 5;
    public const int LAYER_BACKGRAUND = 8;
    public const int LAYER_3DWORLD = 9;
    /// <summary>
    /// No row of CameraTable has this number.
    /// </summary>
    public const int LAYER_SCENERY = 10;
    public const int LAYER_3DWORLD_NEAR = 11;
    public const int LAYER_3DWORLD_MIDDLE = 12;
    public const int LAYER_3DWORLD_FAR = 13;
    public const int LAYER_3DWORLD_EFFECT = 14;

    public const CAMERA_TYPE AudioListenerType = CAMERA_TYPE.UI;

    /// <summary>
    /// Read once, when the class is initialised.
    /// </summary>
    public static readonly Vector2 LayerCanvasResolution = Canvas.Size;

    // Entry i of a school table is the school of the characters in entry i of the table before it.
    public static readonly int[][] SCHOOL_CHARA_TABLE_PLAYABLE = [[5, 6, 7, 8], [9, 10, 11, 12], [13, 14, 15, 16]];
    /// <summary>
    /// The position is not the school id: school 2 is entry 0.
    /// </summary>
    public static readonly int[] SCHOOL_TABLE_PLAYABLE = [2, 3, 4];
    /// <summary>
    /// Initialisers run from top to bottom, so this must stay below the table it spreads. The inner
    /// arrays are shared with that table, not copied: a change to one shows in both. School 1 comes
    /// last so that entries 0 to 2 mean the same in both pairs of tables. Character 14, for
    /// example, is in entry 2, and entry 2 of SCHOOL_TABLE_FULL is school 4.
    /// </summary>
    public static readonly int[][] SCHOOL_CHARA_TABLE_FULL = [.. SCHOOL_CHARA_TABLE_PLAYABLE, [1, 2, 3, 4]];
    public static readonly int[] SCHOOL_TABLE_FULL = [.. SCHOOL_TABLE_PLAYABLE, 1];

    /// <summary>By <see cref="CAMERA_TYPE"/>.</summary>
    public static readonly TCameraInfo[] CameraTable =
    [
        new("BackGraund", ClearMode.Color, CanvasMode.World, true, LAYER_BACKGRAUND, 5, 0),
        new("World3D_far", ClearMode.Depth, CanvasMode.World, true, LAYER_3DWORLD_FAR, 0.5f, 0),
        new("World3D_middle", ClearMode.Depth, CanvasMode.World, true, LAYER_3DWORLD_MIDDLE, 0.5f, 0),
        new("World3D_near", ClearMode.Depth, CanvasMode.World, true, LAYER_3DWORLD_NEAR, 0.5f, 0),
        new("World3D", ClearMode.Depth, CanvasMode.World, true, LAYER_3DWORLD, 0.5f, 0),
        new("World3DEffect", ClearMode.Depth, CanvasMode.World, true, LAYER_3DWORLD_EFFECT, 0.5f, 0),
        new("World2D", ClearMode.Depth, CanvasMode.Screen, true, LAYER_UI, 5, 0),
        new("World2DTop", ClearMode.Depth, CanvasMode.Screen, true, LAYER_UI, 5, 1),
    ];

    /// <summary>By <see cref="Layer"/>. The white space at the end of three names belongs to them.</summary>
    public static readonly TLayerInfo[] LayerCanvasTable =
    [
        new("BG", CAMERA_TYPE.BG, new Vector3(0.008f)),
        new("BG_EFFECT", CAMERA_TYPE.BG, Vector3.One),
        new("CHARACTER_NEAR\t", CAMERA_TYPE.WORLD3D_NEAR, Vector3.One),
        new("CHARACTER_MIDDLE ", CAMERA_TYPE.WORLD3D_MIDDLE, Vector3.One),
        new("CHARACTER_FAR    ", CAMERA_TYPE.WORLD3D_FAR, Vector3.One),
        new("CHARACTER", CAMERA_TYPE.WORLD3D, Vector3.One),
        new("EFFECT", CAMERA_TYPE.WORLD3D, Vector3.One),
        new("EFFECT_ADV", CAMERA_TYPE.WORLD3D_EFFECT, Vector3.One),
        new("TRANSITION", CAMERA_TYPE.UI, Vector3.One),
        new("Still", CAMERA_TYPE.UI, Vector3.One),
        new("UI", CAMERA_TYPE.UI, Vector3.One),
        new("UI_INFO", CAMERA_TYPE.UI, Vector3.One),
        new("SideMenu", CAMERA_TYPE.UI, Vector3.One),
        new("UIEffect", CAMERA_TYPE.UI, Vector3.One),
        new("POPUP", CAMERA_TYPE.TOP, Vector3.One),
        new("Top", CAMERA_TYPE.TOP, Vector3.One),
    ];

    /// <summary>
    /// GetRoomBGID takes the first row whose charaTable holds the character, so an id should stand
    /// in one row only. Character 14 shares a row with 13 and gets 52; character 17 has no row and
    /// gets 1.
    /// </summary>
    public static readonly TRoomInfo[] CHARA_ROOM_BG_TABLE =
    [
        new(36, 37, [5]),
        new(38, 39, [6]),
        new(40, 41, [7]),
        new(42, 43, [8]),
        new(44, 45, [9]),
        new(46, 47, [10]),
        new(48, 49, [11]),
        new(50, 51, [12]),
        new(52, 53, [13, 14]),
        new(54, 55, [15]),
        new(56, 57, [16]),
        new(1, 2, [1]),
        new(1, 2, [2]),
        new(61, 61, [3]),
        new(7, 7, [4]),
    ];

    /// <summary>In the order in which they draw.</summary>
    public enum CAMERA_TYPE { BG, WORLD3D_FAR, WORLD3D_MIDDLE, WORLD3D_NEAR, WORLD3D, WORLD3D_EFFECT, UI, TOP }

    /// <summary>
    /// The value is the index into LayerCanvasTable, so a member added, removed or moved here needs
    /// the same change there. POPUP is 14, and row 14 is drawn by the TOP camera.
    /// </summary>
    public enum Layer
    {
        /// <summary>
        /// Near comes before far here, the reverse of CAMERA_TYPE. That does no harm, as each row
        /// of LayerCanvasTable names its camera.
        /// </summary>
        BG, BG_EFFECT, CHARACTER_NEAR, CHARACTER_MIDDLE, CHARACTER_FAR, CHARACTER, EFFECT, EFFECT_ADV,
        TRANSITION, STILL, UI, UI_INFO, SIDE_MENU, UI_EFFECT, POPUP, TOP,
    }

    public enum Env { Local, MaBoDev, Qa, Check, Cbt, Staging, Production }

    /// <summary>
    /// An id outside 1 to 4 gives an empty text, not null.
    /// </summary>
    public static string SchoolName(int schoolID) =>
        schoolID switch { 1 => "園枝学院", 2 => "竜ヶ浜学園", 3 => "芽吹野高校", 4 => "朝月学院", _ => "" };

    /// <summary>
    /// Goes by the id of the master record, not by one of the supply itself.
    /// </summary>
    public static bool IsSupApMaxPotion(Packdata.Supply supply) => supply.master_supply.id == 1;

    public static bool IsSupAp1Potion(Packdata.Supply supply) => supply.master_supply.id == 2;

    /// <summary>
    /// Pads the id with zeros to seven digits: 42 gives pallet_pattern_0000042_tex.bundle. A longer
    /// id keeps all its digits.
    /// </summary>
    public static string CreatePatternAssetPath(int textureID) => $"Pallet/pallet_pattern_{textureID:0000000}_tex.bundle";

    /// <summary>The character's room by day; the classroom for whoever has none.</summary>
    public static int GetRoomBGID(int characterID) =>
        Array.Find(CHARA_ROOM_BG_TABLE, room => room.charaTable.Contains(characterID))?.bg_day ?? 1;

    public readonly record struct TCameraInfo(
        string name, ClearMode clearFlag, CanvasMode renderMode, bool orthographic, int layerNo, float size, int orderInLayer);

    /// <summary>
    /// Several layers may share a camera, and cameraType leads on to its row in CameraTable: EFFECT
    /// names WORLD3D, row 4, whose layerNo is 9.
    /// </summary>
    public readonly record struct TLayerInfo(string name, CAMERA_TYPE cameraType, Vector3 scale);

    /// <summary>
    /// A class, unlike the two records above: GetRoomBGID relies on Array.Find giving null for a
    /// character without a row, which a struct would not.
    /// </summary>
    public sealed record TRoomInfo(int bg_day, int bg_naight, int[] charaTable);
}
