using static VeskCharacterController;

namespace CutSceneMaker;

/// <summary>Brings a puppet on stage. On a second reading it wears what the player has given that character.</summary>
public sealed class NodePuppetCreater : NodeBase
{
    private const string Folder = CharacterTables.mainPath;

    /// <summary>The character.</summary>
    public int modelID;

    /// <summary>Below 1000 for the character's own body.</summary>
    public int modelID_bodey = 1;

    /// <summary>Empty to go by <see cref="modelID_bodey"/>.</summary>
    public string bodyID = "";

    /// <summary>Empty for the character's own.</summary>
    public string hairID = "";

    public List<string> acceID = [];
    public int puppetID;
    public Vector3 position;
    public Vector3 rotate;

    /// <summary>0 is in front of all; then come 1, 2 and any other.</summary>
    public int draw_primary;

    public string motionName = "None";
    public string motionNameHead = "None";
    public string motionNameArm = "None";
    public int faceanimid;

    /// <summary>The hair swings.</summary>
    public bool isFairID = true;

    /// <summary>It wears what the story says at every reading.</summary>
    public bool isUseScriptDye;

    // For those who write stories.
    public string uniqueName = "";
    public int uniqueNameIndex;
    public string motionTag = "立ちポーズ";
    public bool isMotion;
    public bool isFacial;
    public bool isHeadTargetCamera;
    public bool forceScript;

    private ViewCharacterManager.TSetupInfo? info;

    public bool isComplete => Puppets.isComplete(puppetID);

    /// <summary>Characters 16 and 17 are one person, with one wardrobe.</summary>
    public int OutfitOwner => modelID == 17 ? 16 : modelID;

    public override NodeRole Role => NodeRole.Creation;

    public override bool WaitLoad => isComplete;

    public override string addMessage => AddLabel("パペットクリエイター");

    public static string GetAccePath(string name) => $"{Folder}Chr3d_Accessory/{name}";

    public static string GetAccePath(int number) => CharacterTables.AccessoryPath(number);

    /// <summary>Adds the heights of a character, each under a pattern for the names of the places at that depth.</summary>
    public static void SetMoveDataY(Dictionary<string, float> heights, int characterID)
    {
        if (characterID < 0) return;
        (heights["^遠"], heights["^中"], heights["^近[^々]"], heights["^近々"]) = moveDataY.ElementAtOrDefault(characterID);
    }

    public override bool CheckNode() => modelID != 0 && puppetID != 0 && (modelID_bodey != 0 || bodyID != "");

    public override string DebugText() =>
        (modelID == 0 ? "フェイスIDを選択してください。\n" : "")
        + (modelID_bodey == 0 || bodyID == "" ? "パペットボディIDを選択してください。\n" : "")
        + (puppetID == 0 ? ChoosePuppet + "\n" : "");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        MyProcess();
        while (!isComplete) yield return null;
    }

    public override void SkipMySelf() => MyProcess();

    public string GetCostumePath(string name)
    {
        if (name == "") name = $"chr3d_body_{(modelID_bodey >= 1000 ? modelID_bodey : modelID):D4}";
        var hasSize = name.Contains("_s") || name.Contains("_m") || name.Contains("_l");
        return $"{Folder}Chr3d_Costume/{name}{(hasSize ? "" : CharacterTables.SizeSuffix(modelID))}";
    }

    public string GetHairPath(string name) => name == "" ? CharacterTables.HairPath(modelID) : $"{Folder}Chr3d_Hair/{name}";

    public List<string> GetAccessoryPath(List<string> names)
    {
        if (names.Contains("")) Log.Warning("何も設定されていないアクセサリがあります");
        return [.. names.Where(name => name != "").Select(GetAccePath)];
    }

    private void MyProcess()
    {
        var isReplay = StatusManager.Instance.SceneData.Quest._m_collectionMode;
        if (Player.isScenarioFirst || isUseScriptDye || isReplay || !CreateUserCostume()) Puppets.CreateModel_String(this);
        else Puppets.CreateModelSetting(this, done => new ViewCharacterInstance().Setup(info!, view => CbOnLoadComp(view, done)));
    }

    /// <returns>False for somebody whom the player does not dress.</returns>
    private bool CreateUserCostume()
    {
        if (Player.characterPacks.Find(owned => owned.master_character.id == OutfitOwner) is not { } character) return false;
        if (Player.costumePack is []) return false;
        info = ModelCostume.CreateModel(character, Player.costumePack).GetSetupInfo();
        info._m_charaID = modelID;
        return true;
    }

    private void CbOnLoadComp(ViewCharacterInstance? charaInstance, OnBuildCharacterEnd done)
    {
        var figure = charaInstance?.HandOver();
        figure?.puppetID = puppetID;
        figure?.SetFade(true, NodePuppetVisible.FadeSeconds);
        done(figure?.GameObject);
    }
}
