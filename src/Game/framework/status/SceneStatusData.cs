using static VeskSceneDefine;

/// <summary>A record that screens hand values to each other in.</summary>
public interface SceneStatusBase
{
    /// <summary>Puts its fields to their first values.</summary>
    void Init();
}

/// <summary>One record for each area of the game. They live as long as the game runs.</summary>
public sealed class SceneStatusData
{
    public SceneStatusData() => Init();

    public SceneStatusResident Resident { get; } = new();

    public SceneStatusQuest Quest { get; } = new();

    public SceneStatusMember Member { get; } = new();

    public SceneStatusCollection Collection { get; } = new();

    public SceneStatusGacha Gacha { get; } = new();

    public SceneStatusTutorial Tutorial { get; } = new();

    public SceneStatusCharaView CharaView { get; } = new();

    public SceneStatusDyeing Dyeing { get; } = new();

    public SceneStatusDebug Debug { get; } = new();

    public IReadOnlyList<SceneStatusBase> tableData => [Resident, Quest, Member, Collection, Gacha, Tutorial, CharaView, Dyeing, Debug];

    public void Init()
    {
        foreach (var status in tableData) status.Init();
    }
}

public sealed class SceneStatusResident : SceneStatusBase
{
    public bool isMaintenanceButton;

    public void Init() => isMaintenanceButton = false;
}

public sealed class SceneStatusMember : SceneStatusBase
{
    public int _m_character_id;

    public void Init() => _m_character_id = 0;
}

public sealed class SceneStatusCollection : SceneStatusBase
{
    public int _m_character_id;

    /// <summary>Where the choice of a character leads, or where the collection was entered from.</summary>
    public eSCENE _m_sceneEntry;

    /// <summary>The chat to replay.</summary>
    public string _m_messangerAssetID = "";

    public void Init() => (_m_character_id, _m_sceneEntry, _m_messangerAssetID) = (0, eSCENE.S116_1_CollectionHome, "");
}

public sealed class SceneStatusGacha : SceneStatusBase
{
    public string? _m_gachaID;
    public string? _m_ticketCode;

    public void Init() => _m_gachaID = _m_ticketCode = null;
}

public sealed class SceneStatusCharaView : SceneStatusBase
{
    public Localdata.ViewCostume costume = new();

    public void Init() => costume = new();

    /// <summary>A copy, which the caller may change.</summary>
    public Localdata.ViewCostume GetCostumeData()
    {
        var copy = new Localdata.ViewCostume();
        copy.CopyCostume(costume);
        return copy;
    }

    public void SetCostumeData(Localdata.ViewCostume source) => costume.CopyCostume(source);
}

public sealed class SceneStatusDyeing : SceneStatusBase
{
    public int costumeID = -1;

    public void Init() => costumeID = -1;
}

public sealed class SceneStatusDebug : SceneStatusBase
{
    /// <summary>Shows every story of the collection as open.</summary>
    public bool EventCollectionAllOpen { get; set; }

    /// <summary>Whether the characters on the home screen talk.</summary>
    public bool Communication { get; set; }

    public void Init() => (EventCollectionAllOpen, Communication) = (false, true);
}
