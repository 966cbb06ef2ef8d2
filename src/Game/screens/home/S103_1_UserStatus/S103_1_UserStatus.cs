/*
 * Shows the player's status and sends changed names to the server. The member list reply builds
 * the model, LoadEntry reads it to choose the partner's picture, and LoadFinish creates the view
 * and the input window, so the three must run in that order. Clicks go to the input window first
 * and then to the buttons of the screen. Rename sends one name, and CbRenameSuccess copies the
 * server's answer into the fields and the view. The model is not changed by a rename.
 */
using VeskNetwork.Api;
using VeskNetwork.Api.Instance;
using ZevLib;
using static VeskDefine;
using static ViewS103_1_UserStatus;

/// <summary>The player's status: they look at level, team, partner and crests, and change their two names.</summary>
public sealed class S103_1_UserStatus : VeskSceneBase
{
    private const string Template = "103_1_UserStatus";

    private ModelS103_1_UserStatus model = null!;
    private ViewS103_1_UserStatus view = null!;
    private UITextImputView viewInput = null!;
    /// <summary>
    /// This and nickName hold the names as the server last gave them, and prefill the input window.
    /// After a rename they are newer than those in the model.
    /// </summary>
    private string userName = "";
    private string nickName = "";
    private string? charaSpriteName;

    /// <summary>
    /// If the error loses the session's screen, the dialog leads to the title; otherwise the player
    /// returns to the input window to type again.
    /// </summary>
    public override void CbRequestFatalError(ApiException error) =>
        ShowRefusal(error, IsLostOnError ? CbNextTitle : viewInput.TypeAgain);

    protected override void RequestNetworkAPI() => Send(Calls.API_MemberList, reply =>
    {
        // The model must be set before the request is reported complete, because LoadEntry reads
        // it.
        model = ModelS103_1_UserStatus.CreateFromResponse(reply);
        APIRequestComplete = true;
    });

    protected override void LoadEntry()
    {
        LoadUI(Template, main: true);
        LoadUI(UITextImputView.Template, main: false);
        LoadHelp("800_1_2", "BtHelp");
        // Without a partner the name stays null, and both Load and the later GetResourceSprite
        // receive that null.
        if (model.GetFavoriteCharacter() is { } partner) charaSpriteName = ViewCharacterManager.GetCharacterLSpriteName(partner);
        Load(charaSpriteName, isBundle: true);
    }

    protected override void LoadFinish()
    {
        view = new ViewS103_1_UserStatus(uiObjTable[Template]);
        UpdateView();

        // It stays until the server has taken the name, so that a refused one can be corrected.
        viewInput = new UITextImputView(uiObjTable[UITextImputView.Template]) { AutoClose = false };
        viewInput.SetActive(false);
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // The window is asked before the filter for clicks, so it sees other kinds of event too,
        // and what it takes never reaches the buttons below.
        if (viewInput.EventItem(info)) return true;
        if (info.type != EventTrigger.Type.PointerClick) return false;
        switch (info.buttonName)
        {
            case "BtBack": Pop(); return true;
            case "EDIT_USERNAME":
                viewInput.Open("ユーザー名を変更", userName, USERNAME_LEN_MIN, USERNAME_LEN_MAX, cancel: true, name => Rename(name: name));
                return true;
            case "EDIT_ALIAS":
                viewInput.Open("ニックネームを変更", nickName, NICKNAME_LEN_MIN, NICKNAME_LEN_MAX, cancel: true, name => Rename(nickname: name));
                return true;
            case "BtSchool00": OpenEmblemDialog(School.Slot01); return true;
            case "BtSchool01": OpenEmblemDialog(School.Slot02); return true;
            case "BtSchool02": OpenEmblemDialog(School.Slot03); return true;
            default: return false;
        }
    }

    private void UpdateView()
    {
        // GetParty builds its members anew on each call, so it is called once and both totals are
        // read from the same party.
        var (player, party) = (model.player, model.GetParty());
        (userName, nickName) = (player.db_user.name, player.db_player.nickname);
        view.SetUserInfo(
            userName, nickName, player.visible_nuid, player.db_player.level,
            player.next_exp_progress, player.next_exp_required, party.TotalHp, party.TotalAtk);
        // Without a partner this is skipped, and the partner's texts and numbers are left
        // untouched.
        if (model.GetFavoriteCharacter() is { master_character: var master } partner)
            view.SetPartner(master.name, master.phonetic, partner.db_character.love_level, model.GetTotalHp(), model.GetTotalAtk());
        view.SetCharacterImage(GetResourceSprite(charaSpriteName));

        // Length is the end mark and not a slot, so this runs for 0, 1 and 2.
        for (var slot = School.Slot01; slot < School.Length; slot++)
        {
            var crest = CrestIn(slot);
            view.SetSchoolButton(slot, new TSchoolBadge { _m_scoolID = crest._m_schoolID, _m_level = crest._m_level });
        }
    }

    /// <summary>
    /// The slot's number is an index into the school table, which must have an entry for each of
    /// the three slots.
    /// </summary>
    private DialogParts_29.TInfo CrestIn(School slot) => model.GetEmblemInfo(SCHOOL_TABLE_FULL[(int)slot]);

    private void OpenEmblemDialog(School slot) => DialogManager.Instance.OpenDialog200_9(CrestIn(slot));

    /// <summary>An empty name stays as it is.</summary>
    private void Rename(string name = "", string nickname = "")
    {
        // A new nickname "Abc" goes out as name "" and nickname "Abc", so the user name is kept.
        var api = Calls.API_PlayerUpdate;
        (api.Request.name, api.Request.nickname) = (name, nickname);
        api.AddGameError(Error.NameTooShort, () => NameEntryScene.FuncGameErrorNameTooShort(viewInput));
        SendCovered(api, CbRenameSuccess);
    }

    private void CbRenameSuccess(ResponsePlayerUpdate reply)
    {
        // Both names are taken from the reply, whichever was edited. The window has AutoClose off,
        // so it has to be closed here.
        view.SetUserName(userName = reply.user.name);
        view.SetNickName(nickName = reply.playerdb.nickname);
        viewInput.AnimOut();
    }
}
