using VeskNetwork.Api;
using VeskNetwork.Api.Instance;

/// <summary>
/// The draw that brings the first four friends. Only its answer tells which badges they are to wear, so a note stays on the disk until
/// that has come: home then asks again, and the server repeats what it drew.
/// </summary>
public static class FirstDraw
{
    private const string AskedForKey = "first_draw_asked_for";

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
    /// <returns>The badges, in the party's order.</returns>
    public static List<MasterData.Badge> Receive(ResponsePboxReceive response)
    {
        var party = response.new_character.ConvertAll(person => (int)person.id);
        var drawn = response.success.Select(present => present.badges).OfType<MasterData.Badge>().ToLookup(badge => (int)badge.chara_id);
        Preferences.Current.Delete(AskedForKey);      // saved together with the teams
        S106_2_CharaSelect8.FirstSettingLocalData(
            party,
            party.ConvertAll(id => (int)(drawn[id].FirstOrDefault()?.id ?? 0)),
            party.ConvertAll(id => (int)(drawn[id].Skip(1).LastOrDefault()?.id ?? 0)));
        return [.. party.SelectMany(id => drawn[id])];
    }
}
