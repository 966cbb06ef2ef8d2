/*
 * Counts the quests of each kind in a quest list reply, and notes whether an event is running, so
 * that the home screen knows which cards to offer.
 */
using VeskNetwork.Api.Instance;

/// <summary>Which kinds of quest there are, and how many of each are cleared.</summary>
public sealed class S200_1_ModelQuestHome
{
    private const int Running = 1;

    public required ResponseQuestList response { get; init; }

    public bool HasEvent { get; private init; }

    /// <summary>
    /// Looks at the first event alone; a null or empty list gives false.
    /// </summary>
    public static S200_1_ModelQuestHome CreateFromResponse(ResponseQuestList response, List<Packdata.Event>? events) =>
        new() { response = response, HasEvent = events is [{ event_status: Running }, ..] };

    public bool IsQuestMain(out (int All, int Cleared) count) => IsQuestCommon(quest => quest.master_quest.IsQuestMain(), out count);

    public bool IsQuestLimit(out (int All, int Cleared) count) => IsQuestCommon(quest => quest.master_quest.IsQuestLimit(), out count);

    public bool IsQuestEvent(out (int All, int Cleared) count) => IsQuestCommon(quest => quest.master_quest.IsQuestEvent(), out count);

    private bool IsQuestCommon(Func<Packdata.Quest, bool> isOfKind, out (int All, int Cleared) count)
    {
        // New quests add to All but not to Cleared: 4 new and 3 in progress, 2 of them cleared,
        // give (7, 2).
        var played = response.progress.Where(isOfKind).ToList();
        count = (played.Count + response.new_quests.Count(isOfKind), played.Count(quest => quest.IsCleared));
        return count.All > 0;
    }
}
