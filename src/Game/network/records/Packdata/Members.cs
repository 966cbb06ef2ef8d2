namespace Packdata;

/// <summary>An owned character with what they wear and the way to their next affection level.</summary>
public sealed class Character
{
    public Database.Character db_character;
    public MasterData.Characters master_character;
    public Costume[] costume = [];
    public int next_exp_required;
    public int next_exp_progress;

    public float NextExpRate => Rate.Of(next_exp_progress, next_exp_required);

    public static Character CreateDummy(int characterId) => new()
    {
        db_character = new() { character_id = characterId, love_level = 1 },
        master_character = new() { name = "dummy name" },
    };
}

/// <summary>A character with two badges, ready for battle.</summary>
public sealed class Member
{
    public int[] costume = [];
    public Database.Character db_character;
    public Database.Badge? db_main_badge;
    public Database.Badge? db_sub_badge;
    public MasterData.Characters master_character;
    public MasterData.Badge? master_main_badge;
    public MasterData.Badge? master_sub_badge;
    public int total_atk;
    public int total_hp;
    public Skill[] main_skills = [];
    public Skill[] sub_skills = [];

    public int character_id
    {
        get => db_character is { } row ? row.character_id : 0;
        set => (db_character ??= new()).character_id = value;
    }

    public int main_badge_id
    {
        get => db_main_badge?.item_id ?? 0;
        set => (db_main_badge ??= new()).item_id = value;
    }

    public int sub_badge_id
    {
        get => db_sub_badge?.item_id ?? 0;
        set => (db_sub_badge ??= new()).item_id = value;
    }
}

/// <summary>A team as the member screens put it together.</summary>
public sealed class Party
{
    public int index;
    public List<Member> members = [];

    public int TotalHp => members.Sum(member => member.total_hp);
    public int TotalAtk => members.Sum(member => member.total_atk);
}

/// <summary>One member as a quest start names it: three master ids.</summary>
public sealed class QuestParty
{
    public int character_id;
    public int main_badge_id;
    public int sub_badge_id;
}

/// <summary>A skill and whether it is unlocked yet.</summary>
public sealed class Skill
{
    public MasterData.Skill master_skill;
    public int is_available;
}
