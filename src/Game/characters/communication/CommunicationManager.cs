using ScenarioWriter.Brelk.Components;
using VeskNetwork.Manager;
using ZevLib;

/// <summary>The people at home: the partner, and one visitor after the other. They take turns in one balloon.</summary>
public sealed class CommunicationManager
{
    private const float SecondsPerLetter = 0.05f;

    /// <summary>A face stays as it was for this long after the last word, and the balloon for so much longer.</summary>
    private const float AfterLine = 1;

    private const float SecondsToRead = 3;

    private readonly List<CommunicationCharacter> _m_charaTable = [];
    private readonly Dictionary<int, List<Packdata.Communication>> _m_CommuCacheTable = [];
    private List<Packdata.Communication> _m_communications = [];
    private List<Packdata.Character> _m_characters = [];
    private Text? _m_nameObj;
    private ScenarioWriterText? _m_messageObj;
    private CommunicationMoveNodeManager? _m_nodeManager;
    private Action<ApiException>? funcFatalError;
    private bool _m_loginMode;
    private bool isGreetingDue;
    private double? restsAt;
    private double? balloonGoesAt;

    public CommunicationCharacter? _m_partner { get; private set; }

    /// <summary>The same object for every visit.</summary>
    public CommunicationCharacter? _m_subpartner { get; private set; }

    /// <summary>The partner could not be built.</summary>
    public bool IsDownloadError => _m_partner is { IsDownloadError: true };

    /// <summary>Until the last line has been read.</summary>
    public bool IsTalking => balloonGoesAt != null;

    /// <summary>The balloon is what the name stands on.</summary>
    public static void ShowText(Text? label, ScenarioWriterText? messanger, string name, string text)
    {
        label?.GameObject.Parent?.SetActive(true);
        label?.Value = name;
        messanger?.ShowText(text, SecondsPerLetter);
    }

    /// <param name="nodeManager">Without one, no visitor is ever seen.</param>
    public void Setup(
        List<Packdata.Communication> communication, List<Packdata.Character> character,
        CommunicationMoveNodeManager? nodeManager, Action<ApiException>? funcFatalError = null)
    {
        Release();
        (_m_communications, _m_characters, _m_nodeManager, this.funcFatalError) = (communication, character, nodeManager, funcFatalError);
        _m_charaTable.Add(_m_subpartner = new CommunicationCharacter(this));
        _m_subpartner.SetupSub();
    }

    public void SetupPartner(ViewCharacterManager.TSetupInfo info)
    {
        _m_charaTable.Add(_m_partner = new CommunicationCharacter(this));
        _m_partner.SetupMain();
        _m_partner.Setup(info, _m_communications, _m_characters);
    }

    public void SetupMessanger(Text? name, ScenarioWriterText? messanger) => (_m_nameObj, _m_messageObj) = (name, messanger);

    /// <summary>Everybody hides while the login bonus is shown. Afterwards the partner comes back and greets.</summary>
    public void SetupLoginMode(bool enable)
    {
        foreach (var character in _m_charaTable) character.SetupLogin(enable);
        _m_loginMode = enable;
    }

    public bool IsPartnerComplete() => _m_partner is { IsBuilt: true } or { IsDownloadError: true };

    public bool IsMain(CommunicationCharacter character) => character == _m_partner;

    /// <summary>The greeting waits for the help, behind which nobody would read it.</summary>
    public void Start() => isGreetingDue = !_m_loginMode;

    public void PlayLoginVoice(Text? name, ScenarioWriterText? messanger) => _m_partner?.PlayLoginVoice(name, messanger);

    /// <summary>The screen hears of every release, also of one on a button or a dialog that covers a figure.</summary>
    public bool OnEvent(EventInfo info)
    {
        if (info.type != EventTrigger.Type.PointerUp || HitTest.At(EventManager.Instance.ScreenOriginalPos) != null) return false;
        foreach (var character in _m_charaTable)
        {
            if (character.OnEvent(info)) return true;
        }

        return false;
    }

    public void Update()
    {
        foreach (var character in _m_charaTable) character.Update();
        if (isGreetingDue && !MiniTutorialView.Instance.Active)
        {
            isGreetingDue = false;
            foreach (var character in _m_charaTable) character.Start();
        }

        if (HasCome(ref restsAt)) _m_charaTable.ForEach(static character => character.ComeToRest());
        if (HasCome(ref balloonGoesAt)) _m_nameObj?.GameObject.Parent?.SetActive(false);
    }

    public void Release()
    {
        if (restsAt != null) SoundManager.Instance.stopVoice();
        foreach (var character in _m_charaTable) character.Release();
        _m_charaTable.Clear();
        (_m_partner, _m_subpartner, restsAt) = (null, null, null);
    }

    public void SetText(string name, string text) => ShowText(_m_nameObj, _m_messageObj, name, text);

    /// <summary>The others fall silent and turn to the speaker, for as long as it takes to write the line out or to say it.</summary>
    public void BeginLine(CommunicationCharacter speaker, string text)
    {
        foreach (var listener in _m_charaTable)
        {
            if (listener != speaker) listener.ListenTo(speaker);
        }

        SoundManager.Instance.stopVoice();      // the speaker's own may be switched off
        restsAt = null;
        HoldLine(text.Length * SecondsPerLetter);
    }

    /// <summary>The line lasts for at least so many seconds more.</summary>
    public void HoldLine(float seconds)
    {
        restsAt = Math.Max(restsAt ?? 0, Time.SinceStart + seconds + AfterLine);
        balloonGoesAt = restsAt + SecondsToRead;
    }

    public bool IsCommunicationDataExist(int masterID) => _m_CommuCacheTable.ContainsKey(masterID);

    public void AddCommunicationData(int masterID, List<Packdata.Communication> lines) => _m_CommuCacheTable[masterID] = lines;

    public List<Packdata.Communication>? GetCommunicationData(int masterID) => _m_CommuCacheTable.GetValueOrDefault(masterID);

    public void CbRequestFatalError(ApiException error) => funcFatalError?.Invoke(error);

    public CommunicationMoveNodeManager.TNodeList GetFreeNode() =>
        _m_nodeManager?.GetNodeList(Chance.Below(0, Math.Max(1, _m_nodeManager._m_nodeList.Count))) ?? new();

    /// <summary>Begins to build one of those who are not here yet.</summary>
    /// <returns>False if nobody is left to invite.</returns>
    public bool CreateSetup(CommunicationCharacter visitor)
    {
        var absent = _m_characters.FindAll(pack => !_m_charaTable.Exists(present => present.CharacterPack == pack));
        if (absent is []) return false;
        var outfit = ModelCostume.CreateModel(absent[Chance.Below(0, absent.Count)], ApiCaller.Instance.cache.costumes);
        visitor.Setup(outfit.GetSetupInfo(), _m_communications, _m_characters);
        return true;
    }

    /// <summary>True once, when the moment has passed.</summary>
    private static bool HasCome(ref double? moment)
    {
        if (!(Time.SinceStart >= moment)) return false;
        moment = null;
        return true;
    }
}
