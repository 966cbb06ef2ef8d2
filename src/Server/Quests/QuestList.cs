using System.Numerics;
using MasterData;

namespace Server;

/// <summary>The quests that a player may start, and the stories they may read again.</summary>
internal static class QuestList
{
    public const int LastChapter = 3;

    public static ResponseQuestList Quests(Player player)
    {
        var quests = player.Data.QuestRules.Where(quest => IsOpen(player, quest)).Select(quest => Pack(player, quest));
        var byFinished = quests.ToLookup(quest => quest.db_quest != null);
        return new() { new_quests = [.. byFinished[false]], progress = [.. byFinished[true]] };
    }

    /// <summary>
    /// A chapter is two stories. The very first of a friend is free to read; all others come with clearing their quest. What belongs to no
    /// friend stands with the one whom the player chose first, and so does the prologue, which may have been skipped.
    /// </summary>
    public static ResponseAdventureList Adventures(Player player)
    {
        if (FirstRun.Companion(player) is not { } companion) return new();
        List<Adventure> adventures = [.. player.Data.Prologue.Select(story => Json.Copy(story))];
        foreach (var quest in player.Data.QuestRules.Where(quest => quest.Hero == 0 || player.Character(quest.Hero) != null))
        {
            var isCleared = player.HasCleared(quest.Id);
            if (isCleared || (quest.Hero > 0 && quest.Chapter == 1)) adventures.Add(Story(quest, half: 1, "open", "前編"));
            if (isCleared) adventures.Add(Story(quest, half: 2, "close", "後編"));
        }
        foreach (var story in adventures.Where(story => story.character_id == 0)) story.character_id = companion;
        return new() { adventures = adventures };
    }

    /// <summary>
    /// Main quests open chapter by chapter once their character is met, and limited ones after the second and third chapter of any friend.
    /// The last of them, which ends the town's story, also waits for those before it. Events are there from the start.
    /// </summary>
    public static bool IsOpen(Player player, QuestRule quest)
    {
        if (IsCleared(quest) || quest.Master.IsQuestEvent()) return true;

        var rules = player.Data.QuestRules;
        var earlier = rules.Where(other => other.Hero == quest.Hero && other.Chapter < quest.Chapter && !other.Master.IsQuestEvent());
        if (quest.Master.IsQuestMain()) return player.Character(quest.Hero) != null && earlier.All(IsCleared);

        var friendsChapter = Math.Min(quest.Chapter + 1, LastChapter);
        return rules.Exists(other => other.Master.IsQuestMain() && other.Chapter == friendsChapter && IsCleared(other))
            && (quest.Chapter < LastChapter || earlier.All(IsCleared));

        bool IsCleared(QuestRule other) => player.HasCleared(other.Id);
    }

    private static Packdata.Quest Pack(Player player, QuestRule quest)
    {
        var row = player.Quests.Find(row => row.quest_id == quest.Id);
        var rewards = quest.Rewards.ConvertAll(Packs.Present);
        return new()
        {
            db_quest = row,
            master_quest = quest.Master,
            route_num = BitOperations.PopCount((uint)(row?.quest_end ?? 0)),
            route_max = rewards.Count,
            reward1 = rewards.ElementAtOrDefault(0),
            reward2 = rewards.ElementAtOrDefault(1),
            reward3 = rewards.ElementAtOrDefault(2),
        };
    }

    private static Adventure Story(QuestRule quest, int half, string ending, string label) => new()
    {
        id = quest.Id * 10 + half,
        code = quest.Story + ending,
        asset_id = quest.Story + ending,
        character_id = quest.Hero,
        chapter_id = quest.Chapter,
        name = $"{ChapterOf(quest)}　{quest.Master.main_title}（{label}）",
        description = quest.Synopsis,
        line = quest.Master.sub_title,
    };

    /// <summary>As on the story's title card.</summary>
    private static string ChapterOf(QuestRule quest) =>
        quest.Master.IsQuestMain() ? $"第{quest.Chapter}章" : quest.Master.IsQuestEvent() ? "五の市の章" : "番外の章";
}
