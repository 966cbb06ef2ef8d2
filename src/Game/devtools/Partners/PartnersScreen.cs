/*
 * Fetches the member list, or takes it from the cache, and shows it as a list of friends to choose
 * from. The reply is kept in members, which LoadFinish needs and which later turns a clicked row
 * into a character. Choosing sends the update and redraws the list from the server's answer.
 */
using VeskNetwork.Api.Instance;
using ZevLib;

/// <summary>The player picks a partner. It is the example of docs/how-the-game-is-built.md.</summary>
public sealed class PartnersScreen : VeskSceneBase
{
    private ResponseMemberList members = null!;
    private ViewPartners view = null!;

    protected override void RequestNetworkAPI() => CachedOrSend(Cache.TryGetResponseMemberList(), Calls.API_MemberList, reply =>
    {
        // Set before the request is marked complete, because LoadFinish reads it without a null
        // check.
        members = reply;
        APIRequestComplete = true;
    });

    protected override void LoadEntry()
    {
        LoadUI(ViewPartners.Template, main: true);
        LoadHelp("400_1_1", "BT_Help");
    }

    protected override void LoadFinish()
    {
        view = new ViewPartners(uiObjTable[ViewPartners.Template]);
        view.Show(members.characters, members.player_pack.db_player.fav_character);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BT_Return": Pop(); return true;
            // buttonID is used as an index into the list that Show was given, so that list must
            // keep its order while the screen is open.
            case "BT_Friend": Choose(members.characters[info.buttonID]); return true;
            default: return false;
        }
    }

    private void Choose(Packdata.Character friend)
    {
        var api = Calls.API_PlayerUpdate;
        api.Request.fav_character = friend.db_character.id;
        // The partner shown comes from the reply, so the list changes only after the server has
        // answered.
        SendCovered(api, reply => view.Show(members.characters, reply.playerdb.fav_character));
    }
}
