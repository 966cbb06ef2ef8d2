/*
 * Plain rows of master data without logic or checks; a field that nobody assigns reads as empty
 * text or 0, not as null.
 */
namespace MasterData;

/// <summary>A character with the texts of their profile.</summary>
public sealed class Characters
{
    public uint id;
    public string name = "";
    public string asset_id = "";
    public uint school_id;
    public string belong = "";
    public string phonetic = "";
    public string cv = "";
    public string age = "";
    public string birth = "";
    public string constellation = "";
    public string bloodtype = "";
    public string size = "";
    public string job = "";
    public string voice_1 = "";
    public string voice_2 = "";
    public string voice_3 = "";
    public string description = "";
}

/// <summary>What a badge or crest does in battle.</summary>
public sealed class Skill
{
    public uint id;
    public string name = "";
    public string target1 = "";
    public string effect1 = "";
    /// <summary>
    /// Signed, unlike `value2`, so only the first effect can carry a number below 0.
    /// </summary>
    public int value1;
    public string target2 = "";
    public string effect2 = "";
    public uint value2;
    public string description = "";
}

/// <summary>An opponent; its strengths travel as texts.</summary>
public sealed class Enemie
{
    public uint id;
    public string code = "";
    public string name = "";
    public string asset_id = "";
    /// <summary>
    /// Needs parsing before any arithmetic, as does `atk`; the default empty text is no number, so
    /// `int.Parse` would throw on it.
    /// </summary>
    public string hp = "";
    public string atk = "";
    public string drop_item1 = "";
    /// <summary>
    /// Belongs to `drop_item1`, as `drop_rate2` does to `drop_item2`.
    /// </summary>
    public uint drop_rate1;
    public string drop_item2 = "";
    public uint drop_rate2;
}
