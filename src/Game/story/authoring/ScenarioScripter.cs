/*
 * Plays one story by itself from a given line of its source. PrepareAlone fills story and line,
 * LoadEntry loads the bundle of that name, and LoadFinish places the story and creates the editor
 * through which InitFinish makes the jump.
 */
using CutSceneMaker;

/// <summary>The story screen for writers: <c>--scene NAME:LINE</c> starts at that line of the source, and nothing counts as read.</summary>
[AlsoOpenedAs(@"\w+:\d{1,6}")]
public sealed class ScenarioScripter : S203_1_Adventure
{
    private string story = "test_puppets";
    private int line;
    private ScenarioEditManager? editor;

    protected override IEnumerator PrepareAlone(string name)
    {
        if (name.Split(':') is [var source, var number]) (story, line) = (source, int.Parse(number));
        yield break;
    }

    protected override void LoadEntry()
    {
        ImageEffectManager.Instance.Fade.Cover(Color.White);
        LoadEntrySetup();
        Load(FolderName + story, isBundle: true);
    }

    protected override void LoadFinish()
    {
        StatusManager.Instance.SceneData.Quest._m_scenarioID = "";
        LoadFinishSetup();
        scenePlayer.isScenarioFirst = true;
        if (PlaceScenario(story) is not { } scenario) return;
        editor = scenePlayer.GameObject.AddComponent(new ScenarioEditManager { currentEditingRoot = scenario });
    }

    protected override void InitFinish()
    {
        base.InitFinish();
        editor?.StartAtLine(line);
    }

    protected override void Term() => LeaveStage();
}
