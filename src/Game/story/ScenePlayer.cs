using VeskNetwork.Manager;
using ZevLib.SpriteStudioEngine;
using ZevLib.SpriteStudioEngine.Utility;

namespace CutSceneMaker;

/// <summary>Plays one story, and holds what its nodes share.</summary>
public sealed partial class ScenePlayer : Component
{
    public bool playScenarioOnStart;

    /// <summary>The three speeds count only while there is one, and it is on.</summary>
    public Toggle? autoplayToggle;

    public List<Packdata.Costume> costumePack { get; private set; } = [];

    public List<Packdata.Character> characterPacks { get; private set; } = [];

    public Backlog backlog { get; private set; } = null!;

    public BaloonManager bm { get; private set; } = null!;

    /// <summary>The option buttons, by the names of <see cref="ButtonName"/>.</summary>
    public Dictionary<string, SpriteStudioEnginePlayerManager> OptButtonsAnimManager { get; } = [];

    public GameObject? TitlePrefab { get; private set; }

    public GameObject? TitleObject { get; set; }

    /// <summary>The node from which the quest's map goes on, as the story's end has named it.</summary>
    public string NextScenarioID { get; private set; } = "";

    public bool isPlayScenario { get; private set; }

    /// <summary>The screen has come in.</summary>
    public bool isStartScene { get; set; }

    /// <summary>The story has never been read to its end.</summary>
    public bool isScenarioFirst { get; set; }

    /// <summary>The templates of the story's talk effects, by path; null for one that is missing.</summary>
    public Dictionary<string, GameObject?> bandleObject { get; } = [];

    public NodeRoot? playRoot { get; private set; }

    /// <summary>The answers that were taken in earlier readings.</summary>
    public List<string> readTitles { get; set; } = [];

    /// <summary>Those taken for the first time in this one.</summary>
    public List<string> SelectSelection { get; } = [];

    /// <summary>The story's own cover, over the balloon and below the options.</summary>
    public ImageEffectFade.FadeState Fade { get; private set; } = null!;

    public bool isInit => playRoot is { isInit: true };

    public bool IsPlaySpeak => bm.WriterText is { Text.Length: > 0 };

    /// <summary>Only a writer's screen has one.</summary>
    public ScenarioEditManager? GetEditManager() => GetComponent<ScenarioEditManager>();

    public void SetTitleObj(GameObject? template) => TitlePrefab = template;

    /// <summary>Must be called before its first frame.</summary>
    public void FadeSetup()
    {
        Fade = new(ImageEffectManager.MakeCover(nameof(Fade), ImageEffectFade.FADE_IMAGE_SIZE, ImageEffectFade.DEFAULT_COLOR));
        LayerManager.Instance.SetGameObject(VeskDefine.Layer.UI, Fade.obj, copy: false);
    }

    /// <param name="tagManager">The log's window, which shows chapter and title.</param>
    public void StartScenario(TagManager? tagManager)
    {
        tagManager?.SetText("Text", "Story_Title", playRoot!.titleText);
        tagManager?.SetText("Text", "Story_Num", playRoot!.ChapterLabel);
        StartScenario(playRoot!.GameObject);
    }

    public void StartScenario(GameObject scenario)
    {
        (playRoot, isPlayScenario) = (scenario.GetComponent<NodeRoot>()!, true);
        playRoot.StartScenario();
    }

    public void EndScenario(string nextScenarioID) => (NextScenarioID, isPlayScenario) = (nextScenarioID, false);

    /// <summary>For a choice, jump or branch that leads nowhere: the reader must not be left in the story.</summary>
    public void EndAtDeadEnd(string where)
    {
        Log.Warning($"The story leads nowhere at {where}, so it ends here.");
        EndScenario(nextScenarioID: "");
    }

    /// <summary>Locks the answers whose branch ends with one of these ids: in the first choice that has any.</summary>
    public void Lock_PlayScenarioSelect(IReadOnlyCollection<string> ids)
    {
        if (playRoot == null) return;
        var choices = playRoot.GameObject.GetComponentsBelow<NodeSelection>();
        foreach (var end in playRoot.GameObject.GetComponentsBelow<NodeEnd>())
        {
            if (end is not { NextScenarioID: not "", GameObject.Parent: { } branch } || !ids.Contains(end.NextScenarioID)) continue;
            foreach (var answer in choices.Find(choice => choice.IsContainsJumpTarget(branch))?.jumpTargets ?? [])
                answer.isLock |= answer.jumpNode?.GameObject == branch;
        }
    }

    protected override void Start()
    {
        (backlog, bm) = (GetComponent<Backlog>()!, ScenarioUtil.FindBaloonManager()!);
        if (playScenarioOnStart)
        {
            backlog.CloseBacklog();
            playRoot = ScenarioUtil.FindNodeRoot();
        }

        var cache = ApiCaller.Instance.cache;
        (costumePack, characterPacks) = (cache.costumes ?? [], cache.TryGetCharacterPacks() ?? []);
    }

    protected override void Update() => Fade.Update();

    protected override void OnDisabled()
    {
        Fade?.obj.DestroyNow();
        TitleObject?.DestroyNow();
    }
}
