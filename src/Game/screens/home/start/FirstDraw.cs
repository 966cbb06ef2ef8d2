using VeskNetwork.Api;
using VeskNetwork.Api.Instance;

/// <summary>
/// The draw that brings the first four friends. Only its answer tells which badges they are to wear, so a note stays on the disk until
/// that has come: home then asks again, and the server repeats what it drew.
/// </summary>
public static class FirstDraw
{
    private const string AskedForKey = "first_draw_asked_for";

    /// <summary>The chosen friend's badge is the only one above it.</summary>
    private const int CompanionRarity = 2;

    /// <summary>For whom it was sent without an answer so far.</summary>
    public static int? Unanswered => Preferences.Current.Has(AskedForKey) ? Preferences.Current.GetInt(AskedForKey) : null;

    public static ApiTutorialGacha CallFor(int characterID)
    {
        Preferences.Current.SetInt(AskedForKey, characterID);
        Preferences.Current.Flush();
        var api = ApiFactory.getInstance().API_TutorialGacha;
        api.Request.character_id = characterID;
        return api;
    }

    /// <summary>Makes the four the party of every team, each with their first badge and their last.</summary>
    public static void Receive(ResponsePboxReceive response)
    {
        var party = response.new_character.ConvertAll(person => (int)person.id);
        var drawn = BadgesOf(response).ToLookup(badge => (int)badge.chara_id);
        Preferences.Current.Delete(AskedForKey);      // saved together with the teams
        S106_2_CharaSelect8.FirstSettingLocalData(
            party,
            party.ConvertAll(id => (int)(drawn[id].FirstOrDefault()?.id ?? 0)),
            party.ConvertAll(id => (int)(drawn[id].Skip(1).LastOrDefault()?.id ?? 0)));
        KeepBadges(response);
    }

    /// <summary>For the screens of the first run, which show the chosen friend's badge apart from the others.</summary>
    public static void KeepBadges(ResponsePboxReceive response)
    {
        var (tutorial, badges) = (StatusManager.Instance.SceneData.Tutorial, BadgesOf(response));
        tutorial._m_characterBadge = badges.FindLast(badge => badge.rarity > CompanionRarity) ?? badges.FirstOrDefault();
        tutorial._m_schoolBadgeList = badges.FindAll(badge => badge.rarity <= CompanionRarity);
    }

    private static List<MasterData.Badge> BadgesOf(ResponsePboxReceive response) =>
        [.. response.success.Select(present => present.badges).OfType<MasterData.Badge>()];
}
