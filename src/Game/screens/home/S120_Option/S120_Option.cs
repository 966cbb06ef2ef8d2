/*
 * Edits the options in the local data set and applies them to the running game. The member list
 * supplies the characters, LoadEntry loads a portrait for each, and LoadFinish gives the view
 * their states and the callbacks. The callbacks write to Option and, for volumes, to the sound
 * manager as well. OnGUIEvent saves the local data after each event that the view has taken.
 * Backup and the return to the title each ask for confirmation first.
 */
using Localdata;
using VeskNetwork.Api;
using VeskNetwork.Manager;
using ZevLib;

/// <summary>The options: volumes, notices and each character's voice, the backup of the account and the way to the title.</summary>
public sealed class S120_Option : VeskSceneBase
{
    public const string SCENE_NAME = UIOptionView.Template;
    /// <summary>
    /// Turns a whole step into a fraction: step 0 gives 0, and MAX_VOLUME gives 1.
    /// </summary>
    public const float VOLUME_MAG = 1f / OptionData.MAX_VOLUME;

    private S120_ModelOption model = null!;
    private UIOptionView view = null!;
    /// <summary>
    /// Stays null until the player first confirms a backup, and is then reused until Term releases
    /// it.
    /// </summary>
    private UIWebViewDialog? backupPage;

    private static SoundManager Sound => SoundManager.Instance;

    private OptionData Option => model.localData.option;

    protected override void RequestNetworkAPI() => CachedOrSend(Cache.TryGetResponseMemberList(), Calls.API_MemberList, reply =>
    {
        model = S120_ModelOption.CreateFromResponse(reply);
        APIRequestComplete = true;
    });

    protected override void LoadEntry()
    {
        LoadUI(SCENE_NAME, main: false);
        SideMenuManager.Instance.Active = false;
        // CreateOptionState later fetches each sprite by the same PortraitOf path, so the
        // portraits must be loaded here.
        foreach (var character in model.response.characters) Load(PortraitOf(character), isBundle: true);
    }

    protected override void LoadFinish()
    {
        view = new UIOptionView(uiObjTable[SCENE_NAME], model.response.characters.ConvertAll(CreateOptionState), model.localData);
        view.SetCb(CbSetBGM, CbSetSE, CbSetVoice, CbSetPush, CbSetCharaVoice, CbBackTitle);
        view.Open();
    }

    protected override bool OnGUIEvent(EventInfo info)
    {
        // While the backup page is active, clicks do nothing on the screen behind it.
        if (info.type != EventTrigger.Type.PointerClick || backupPage is { IsActive: true }) return false;
        switch (info.buttonName)
        {
            // BT_OK leaves the screen only from the main options page. On another page the case
            // does not match, and the click goes on to the view.
            case "BT_OK" when view.type == UIOptionView.OptionType.OPTION: Pop(); return true;
            case "BT_Backup": AskToBackUp(); return true;
        }

        if (!view.EventItem(info)) return false;
        ApiCaller.Instance.SaveLocaldata();     // at once: the window may be closed on this screen
        return true;
    }

    protected override void Term() => backupPage?.Release();

    private static string PortraitOf(Packdata.Character character) => Portrait.Bust((int)character.master_character.id);

    private UIOptionView.OptionState CreateOptionState(Packdata.Character character) => new()
    {
        charaID = (int)character.master_character.id,
        charaName = character.master_character.name,
        charaImage = GetResourceSprite(PortraitOf(character)),
    };

    /// <summary>
    /// The option keeps the whole step, while the sound manager gets the fraction, both as its
    /// stored volume and as the value to apply now.
    /// </summary>
    private void CbSetBGM(int step)
    {
        Option.BGMVolme = step;
        Sound.SetBGMValue(Sound.BGMVolume = step * VOLUME_MAG);
    }

    private void CbSetSE(int step)
    {
        Option.SEVolume = step;
        // Environment sounds have no setting of their own here and follow the sound effects.
        Sound.SEVolume = Sound.EnvSEVolume = step * VOLUME_MAG;
    }

    private void CbSetVoice(int step)
    {
        Option.VoiceVlome = step;
        Sound.SetVoiceValue(Sound.VoiceVolume = step * VOLUME_MAG);
    }

    private void CbSetPush(bool isOn)
    {
        Option.Push = isOn;
        // Switching off also cancels the AP_MAX notification, which could otherwise still appear
        // if already scheduled. Switching on schedules nothing here.
        if (!isOn) LocalPushObject.Instance.CancelLocalNotification((int)LocalPushObject.E_PUSH_ID.AP_MAX);
    }

    // Two characters may share one entry.
    private void CbSetCharaVoice(int charaID, bool isOn) => Option.SetCharaData(Option.GetCharaData(charaID).charaID, isOn);

    private bool CbBackTitle()
    {
        // Nothing changes until the player confirms; the cancel button has no handler.
        DialogManager.Instance.OpenText("", "タイトルへ戻りますか？", "キャンセル", null, "タイトルへ戻る", () =>
        {
            SetSceneTitle();
            return true;
        });
        return true;
    }

    private void AskToBackUp()
    {
        const string Question = "データを引き継ぐためのバックアップを行います。\n"
            + "レベル、バッジ、アイテム、クエストのクリア状況、会話イベント\nの解放状況などが引き継がれます。\n"
            + "チーム編成、バッジの装着状態は引き継がれないのでご注意ください。\n";

        DialogManager.Instance.OpenText("バックアップ", Question, "キャンセル", null, "バックアップ", () =>
        {
            backupPage ??= new UIWebViewDialog(GameObject);
            // The player's UUID is posted only from this handler, after the backup has been
            // confirmed.
            backupPage.PostViaJavascript(Config.GetDravikRegisterURL(), "UUID", ApiCaller.Instance.UUID);
            return true;
        });
    }
}
