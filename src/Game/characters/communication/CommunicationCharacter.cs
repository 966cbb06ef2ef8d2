using ScenarioWriter.Brelk.Components;
using VeskNetwork.Manager;
using ZevLib;

/// <summary>Somebody at home, who greets the player and has an answer to every touch.</summary>
public sealed partial class CommunicationCharacter(CommunicationManager _m_manager) : ViewCharacterInstance
{
    private const int NoPriority = -999;
    private const int FaceAtRest = 0;
    private const string Nod = "motion_pos_00140";

    /// <summary>Characters 16 and 17 are one person, who comes as either.</summary>
    private const int TwoFaced = 16;

    private const int HighLove = 10;
    private const float SecondsToForgive = 20;

    private readonly Dictionary<tag, List<Packdata.Communication>> _m_packdataTable = [];

    /// <summary>Touches of the body so far. Only the partner forgets them.</summary>
    private int _m_bodyTouch;

    private float _m_hateTimer;

    /// <summary>The kinds of line, by the names that the server gives them. Only greetings, chat, taps and login are ever said.</summary>
#pragma warning disable CS8981 // The name is in lower case.
    public enum tag
#pragma warning restore CS8981
    {
        greet_morning_normal, greet_morning_holiday, greet_day_normal, greet_day_holiday, greet_evening_normal, greet_evening_holiday,
        greet_night_normal, greet_night_holiday, greet_midnight_normal, greet_midnight_holiday, greet_longtime_login,
        new_message, new_root, condition_good, condition_verygood, chat,
        sp_winter, sp_valentine, sp_whiteday, sp_spring, sp_gw, sp_rainyseason, birthday_player, birthday_character,
        tap_begin, tap_more, tap_end_lowlove, tap_end_highlove, login, specified_birthday_character, specified_greet_character,
        Length,
    }

    /// <summary>Null while nobody is here.</summary>
    public Packdata.Character? CharacterPack { get; private set; }

    /// <summary>The id of the figure, whose lines are said.</summary>
    public int _m_charaID { get; private set; }

    /// <summary>The figure is whole, dyes included.</summary>
    public bool IsBuilt { get; private set; }

    /// <summary>The last build failed.</summary>
    public bool IsDownloadError { get; private set; }

    private string Name => CharacterPack?.master_character.name ?? "";

    public static tag GreetingAt(int hour) => hour switch
    {
        < 6 or >= 22 => tag.greet_midnight_normal,
        < 10 => tag.greet_morning_normal,
        < 14 => tag.greet_day_normal,
        < 18 => tag.greet_evening_normal,
        _ => tag.greet_night_normal,
    };

    public void Setup(ViewCharacterManager.TSetupInfo info, List<Packdata.Communication> lines, List<Packdata.Character> characters)
    {
        var pack = ViewCharacterManager.GetCharacterPack(characters, info._m_charaID);
        if (info._m_charaID == TwoFaced) info._m_charaID = Chance.UpTo(TwoFaced, TwoFaced + 1);
        Setup(info, CbBuildEvent, CbTouchEvent);
        (CharacterPack, _m_charaID) = (pack, info._m_charaID);
        SetupCommunication(_m_charaID, lines);
    }

    /// <summary>Lines of others, and those of an unknown kind, are passed over.</summary>
    public void SetupCommunication(int charaID, List<Packdata.Communication> lines)
    {
        foreach (var line in lines)
        {
            if (line.character_id != charaID || !Enum.TryParse(line.tag, out tag kind)) continue;
            if (!_m_packdataTable.TryAdd(kind, [line])) _m_packdataTable[kind].Add(line);
        }
    }

    public override void Release()
    {
        base.Release();
        _m_packdataTable.Clear();
        (CharacterPack, IsBuilt, IsDownloadError) = (null, false, false);
    }

    public bool IsExistTag(tag kind) => _m_packdataTable.ContainsKey(kind);

    /// <summary>The priority of the kind's first line.</summary>
    public int GetExistTag(tag kind) => _m_packdataTable.GetValueOrDefault(kind)?[0].priority ?? NoPriority;

    /// <summary>One of its lines, by chance; nothing if it has none.</summary>
    public void PlayTag(tag kind)
    {
        if (AnyOf(kind) is { } line) PlayTag(line);
    }

    public void PlayTag(Packdata.Communication line)
    {
        Perform(line);
        _m_manager.SetText(Name, line.line);
    }

    /// <summary>Greets, if this is the partner and in sight.</summary>
    public void Start()
    {
        if (IsBuilt && IsAt(FuncUpdateDefaultStatue)) PlayVoiceStart();
    }

    /// <summary>A greeting for a special day comes before that of the server's hour.</summary>
    public void PlayVoiceStart()
    {
        tag[] special = [tag.specified_greet_character, tag.specified_birthday_character];
        var hour = VeskJ.UI.Define.GetTime(ApiCaller.Instance.GetCurrentServerUT()).Hour;
        PlayTag(special.Where(IsExistTag).OrderByDescending(GetExistTag).FirstOrDefault(GreetingAt(hour)));
    }

    public void PlayLoginVoice(Text? name, ScenarioWriterText? messanger)
    {
        if (AnyOf(tag.login) is not { } line) return;
        Perform(line);
        CommunicationManager.ShowText(name, messanger, Name, line.line);
    }

    public void ListenTo(CommunicationCharacter speaker)
    {
        StopLipsync();
        Controller?.SetFacial(FaceAtRest);
        Lookat = speaker.GetBonePos(eBONE.Head);
    }

    public void ComeToRest()
    {
        Controller?.SetFacial(FaceAtRest);
        LookAtPlayer();
    }

    private bool CbTouchEvent(ViewCharacterInstance view, eBONE bone)
    {
        if (!IsBuilt) return true;
        if (IsAt(FuncUpdateWalking) || IsAt(FuncUpdateWait)) _m_funcFlow.SetFunc(FuncUpdateRunStart);
        else if (IsAt(FuncUpdateDefaultStatue) || IsAt(FuncUpdateSub)) Answer(bone);
        return true;
    }

    private void Answer(eBONE bone)
    {
        _m_waitTime = SecondsInFront;
        if (bone == eBONE.Head)
        {
            PlayTag(tag.chat);
            return;
        }

        _m_hateTimer = SecondsToForgive;
        PlayTag(++_m_bodyTouch switch
        {
            < 12 => tag.tap_begin,
            < 21 => tag.tap_more,
            _ => CharacterPack?.db_character.love_level >= HighLove ? tag.tap_end_highlove : tag.tap_end_lowlove,
        });
    }

    private Packdata.Communication? AnyOf(tag kind) =>
        _m_packdataTable.TryGetValue(kind, out var lines) ? lines[Chance.Below(0, lines.Count)] : null;

    /// <summary>All of a line but its text. The gesture plays once.</summary>
    private void Perform(Packdata.Communication line)
    {
        _m_manager.BeginLine(this, line.line);
        SoundManager.Instance.playSystemVoice(line.character_id, line.voice_id, LoadCompleteFunc, userdata: null, volume: 1);
        LookAtPlayer();

        // Whoever has just been touched should be seen to notice it.
        var motion = line.motion_id == Stand ? Nod : line.motion_id;
        if (Controller?.autoMotionAdapter?.LengthOf(motion) is > 0 and var seconds) Controller.SetMotion(motion, seconds);
        Controller?.SetFacial(line.facial_id);
    }

    private void LoadCompleteFunc(ResourceItem voice, object? userdata)
    {
        if (voice.GetResource<AudioClip>() is not { } clip) return;
        _m_manager.HoldLine(clip.Length);
        PlayLipsync(clip);
    }

    private void LookAtPlayer() => Lookat = ViewCharacterManager.DEFAULT_POS;
}
