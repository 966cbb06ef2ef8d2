using VeskNetwork.Api.Instance;
using VeskNetwork.Manager;
using ZevLib;

// How the next talk is chosen and loaded, and how its cast is built. Whatever is missing is left out: the room never waits for it.
public sealed partial class VRTalkManager
{
    /// <summary>The largest cast that a talk is written for.</summary>
    public const int mc_nCharaMax = 6;

    private const int PositionLimit = 1000;

    /// <summary>The present talk. One that the scene brings along is played again and again, without any list.</summary>
    public GameObject? m_objCluster;

    public GameObject m_objPosition = null!;
    public GameObject m_objStartPos = null!;
    public GameObject m_objWaitPos = null!;
    public float m_fCharaSpeed = 1.3f;
    public float m_fCharaAngularSpeed = 1000;
    public float m_fCharaRadius = 0.2f;

    /// <summary>Those who are present, in the order in which they come and go.</summary>
    private readonly SortedList<int, GameObject> m_dobjChara = [];

    private readonly Dictionary<int, GameObject> m_dobjPos = [];
    private GameObject? m_objSpeakerIcon;
    private int m_nAbCharaQue;
    private int m_nCurrentAbCharaQue;
    private bool m_bAbTalkLoaded;
    private ResourceItem? m_resIcon;
    private int m_nPlayTalkIndex = -1;

    /// <summary>The archive of the talk that was chosen last. The list may change while it loads.</summary>
    private string talkArchive = "";

    /// <summary>Kept here, since the cache forgets it at midnight.</summary>
    public ResponseHomeVrTalk? TalkList { get; set; }

    private VRClusterDataCharacter? Cast => m_objCluster?.FindChild("Character")?.GetComponent<VRClusterDataCharacter>();

    public void LoadEntry() => LoadTalkData();

    public void LoadTalkData()
    {
        m_bAbTalkLoaded = true;
        if (m_objCluster != null && m_nPlayTalkIndex < 0)
        {
            SetCharacter();
        }
        else if (GetNextTalkAssetBundle() is { } name)
        {
            (m_bAbTalkLoaded, talkArchive) = (false, name);
            AssetBundleManager.LoadAssetBundle(name, OnAssetBundleLoad);
        }
        else
        {
            Log.Info("VRTalkData Asset Bundle Error.");
        }
    }

    /// <summary>Any talk but the last one, unless that is the only one. Null without a list.</summary>
    public string? GetNextTalkAssetBundle()
    {
        TalkList = ApiCaller.Instance.cache.responseHomeVrTalk ?? TalkList;
        if (TalkList?.vr_talks is not [_, ..] talks) return null;

        var skipsLast = m_nPlayTalkIndex >= 0 && talks.Count > 1;
        var index = Chance.Below(0, skipsLast ? talks.Count - 1 : talks.Count);
        m_nPlayTalkIndex = skipsLast && index >= m_nPlayTalkIndex ? index + 1 : index;
        return talks[m_nPlayTalkIndex].asset_id;
    }

    /// <summary>After a failure the last talk and its cast stay.</summary>
    public void OnAssetBundleLoad(bool success, string? error)
    {
        if (IsDestroyed) return;
        m_bAbTalkLoaded = true;
        if (!success || m_nPlayTalkIndex < 0)
        {
            Log.Warning(success ? "m_nPlayTalkIndex is invalid." : $"{error}");
            return;
        }

        Log.Info("Load Asset Bundle : " + talkArchive);
        if (AssetBundleManager.GetAsset(talkArchive) is GameObject template)
        {
            m_objCluster?.DestroyNow();
            m_objCluster = template.Copy(GameObject);
        }

        AssetBundleManager.Unload(AssetName.Of(talkArchive));
        SetCharacter();
    }

    public void SetCharacter()
    {
        if (Cast is not { } cast) return;
        DestroyChara();
        var ids = cast.GetData().Select(member => member.m_nCharacterID).Distinct().Where(CanStand).ToList();
        (m_nAbCharaQue, m_nCurrentAbCharaQue) = (ids.Count, 0);
        foreach (var id in ids) VeskCharacterManager.Instance.BuildCharacter(id, id, i_AccessoryIDs: null, id, OnBuildCharacterEnd);

        bool CanStand(int id) => id is (>= 1 and <= 17) or (>= 101 and <= 104) && m_dobjPos.ContainsKey(GetCharaPositionID(id));
    }

    public void OnBuildCharacterEnd(GameObject? character)
    {
        m_nCurrentAbCharaQue++;
        if (IsDestroyed) character?.DestroyNow();
        if (character == null) return;

        var figure = character.GetComponent<VeskCharacterController>()!;
        m_dobjChara[figure.characterID] = character;
        character.Position = m_objWaitPos.Position;
        var walker = character.AddComponent<MoveByNavigation>();
        walker.SetStartTransform(m_objStartPos);
        walker.SetGoalTransform(GetTransform(GetCharaPositionID(figure.characterID))!);
        character.AddComponent(new NavigationAgent { Speed = m_fCharaSpeed, AngularSpeed = m_fCharaAngularSpeed, Radius = m_fCharaRadius });
        figure.SetFade(isShow: false, 0);
        figure.EndFade();
        VrScene.Prepare(figure);
    }

    public void LoadFinish()
    {
        m_objSpeakerIcon = m_resIcon?.GetResource<GameObject>()?.Copy();
        m_objSpeakerIcon?.SetActive(false);
    }

    public bool IsLoading() => IsCharaLoading() || IsTalkLoading() || IsIconLoading();

    public bool IsCharaLoading() => m_nCurrentAbCharaQue < m_nAbCharaQue;

    public bool IsTalkLoading() => !m_bAbTalkLoaded;

    public bool IsIconLoading() => m_resIcon is not { IsComplete: true };

    /// <returns>0 for one who is not in the cast.</returns>
    public int GetCharaPositionID(int characterID) =>
        Cast?.GetData().FirstOrDefault(member => member.m_nCharacterID == characterID)?.m_nPositionID ?? 0;

    public GameObject? GetTransform(int positionID) => m_dobjPos.GetValueOrDefault(positionID);

    public Vector3 GetPosition(int positionID) => GetTransform(positionID)?.Position ?? Vector3.Zero;

    public Quaternion GetRotation(int positionID) => GetTransform(positionID)?.Rotation ?? Quaternion.Identity;

    public void DestroyChara()
    {
        foreach (var character in m_dobjChara.Values) character.DestroyNow();
        m_dobjChara.Clear();
    }

    protected override void Start()
    {
        var shelf = Host.Current.BuiltIn;
        for (var id = 0; id < PositionLimit; id++)
        {
            var name = $"VRPrefab/TalkPosition/pos_{id:000}";
            if (shelf.Has(name) && shelf.Load<GameObject>(name) is { } marker) m_dobjPos[id] = marker.Copy(m_objPosition);
        }

        m_resIcon = ResourceManager.Instance.Load(VrBalloon.Template, isBundle: false);
    }

    /// <summary>The markers go with the scene, but figures hang on a resident layer.</summary>
    protected override void OnDestroyed()
    {
        DestroyChara();
        ResourceManager.Existing?.Unload(m_resIcon);
    }
}
