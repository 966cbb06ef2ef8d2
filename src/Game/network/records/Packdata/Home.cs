namespace Packdata;

/// <summary>A line that a character says at home.</summary>
public sealed class Communication
{
    public int id;
    public string tag = "";
    public int character_id;
    public string voice_id = "";
    public string motion_id = "";
    public int facial_id;
    public string line = "";
    public int priority;
}

/// <summary>A talk of the VR room.</summary>
public sealed class VrTalk
{
    public int id;
    public string name = "";
    public string asset_id = "";
}

/// <summary>A notice of the account platform.</summary>
public sealed class DravikInformation
{
    public int infoId;
    public int gameId;
    public string gameName = "";
    public string gameShortName = "";
    public string gameSmallIconUrl = "";
    public string infoImageUrl = "";
    public string infoCategoryId = "";
    public string infoCategoryName = "";
    public string infoTitle = "";
    public string startAt = "";
    public string endAt = "";
    public string createAt = "";
}
