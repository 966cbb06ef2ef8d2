using static VeskSceneDefine;

/// <summary>How far a new player has come: the screens that the first run still has to show.</summary>
public sealed class SceneStatusTutorial : SceneStatusBase
{
    /// <summary>How many screens follow the present one, for the next start of a game that is closed meanwhile.</summary>
    private const string LeftKey = "first_run_left";

    public MasterData.Badge? _m_characterBadge;
    public List<MasterData.Badge> _m_schoolBadgeList = [];
    public bool isTutorial;

    private readonly Queue<TQueueItem> _m_sceneQueue = new();

    /// <summary>Some screen is still to come.</summary>
    public bool Enable => _m_sceneQueue.Count > 0;

    /// <summary>It did not come to its end.</summary>
    public static bool WasCutOff => Preferences.Current.Has(LeftKey);

    public void Init() => _m_sceneQueue.Clear();

    /// <summary>Ends it for good: the next start does not come back to it either.</summary>
    public void GiveUp()
    {
        Init();
        NotePlace();
    }

    /// <summary>Begins anew, whatever a first run that was cut off has left.</summary>
    public void Setup()
    {
        Init();
        (_m_characterBadge, _m_schoolBadgeList) = (null, []);
        Enqueue(eSCENE.S106_2_CharaSelect8);
        Enqueue(eSCENE.S203_1_Adventure, "script_prologue_5");
        Enqueue(eSCENE.S350_3_GachaDirect);
        Enqueue(eSCENE.S106_9_TutorialGachaResult);
        Enqueue(eSCENE.S203_1_Adventure, "script_prologue_6");
        Enqueue(eSCENE.S106_9_TutorialGachaResult2);
        Enqueue(eSCENE.S203_1_Adventure, "script_prologue_7");
        Enqueue(eSCENE.S100_Home);
    }

    public void Enqueue(eSCENE scene, string? adventureName = null) => _m_sceneQueue.Enqueue(new TQueueItem(scene, adventureName));

    public TQueueItem? Dequeue()
    {
        if (!_m_sceneQueue.TryDequeue(out var next)) return null;
        NotePlace();
        return next;
    }

    /// <summary>Makes the screen at which it was cut off the next one. The draw, which is made only once, counts as behind it.</summary>
    public void Resume()
    {
        var left = Preferences.Current.GetInt(LeftKey);
        Setup();
        do _m_sceneQueue.Dequeue();
        while (_m_sceneQueue.Count > left + 1);
        isTutorial = true;
    }

    private void NotePlace()
    {
        if (Enable) Preferences.Current.SetInt(LeftKey, _m_sceneQueue.Count);
        else Preferences.Current.Delete(LeftKey);
        Preferences.Current.FlushAfterFrame();
    }

    public sealed record TQueueItem(eSCENE _m_scene, string? _m_adventureName);
}
