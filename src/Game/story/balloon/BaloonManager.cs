using ScenarioWriter.Brelk.Components;
using ZevLib.SpriteStudioEngine.Utility;

namespace CutSceneMaker;

/// <summary>Shows a story's lines and its choices, and carries out the answer that the reader picks.</summary>
public sealed class BaloonManager : Component
{
    /// <summary>The template has one layout for each number up to this.</summary>
    public const int MostChoices = 4;

    /// <summary>With the answer's number, from 1, it is the name of its button.</summary>
    public const string ChoiceButton = "SelectBtNum";

    public Text? titleText;

    private readonly ScenarioReadMark readMark = new();

    public delegate void SelectFunc(string jumpTitle);

    /// <param name="onPicked">Hears the answer's title, without the nickname put in.</param>
    public delegate void SelectAct(SelectFunc? onPicked);

    public BaloonView view { get; private set; } = null!;

    public ScenarioWriterText? WriterText => view.msg;

    public GameObject? SelectionPrefab { get; private set; }

    /// <summary>Holds the choice while one is shown.</summary>
    public GameObject SelectionManager { get; set; } = null!;

    /// <summary>The choice that is shown; it compares equal to null once it has gone.</summary>
    public GameObject? selectBaloon { get; private set; }

    /// <summary>One for each answer of the last choice.</summary>
    public List<SelectAct> selectionAct { get; } = [];

    public float textSpeed => NodeSpeak.TEXT_SHOW_SPEED;

    public bool isEnd => view.isFinish;

    private static ScenePlayer scenePlayer => ScenarioUtil.FindScenePlayer()!;

    public static Color ChangeColorAlpha(Color color, float alpha) => color with { A = alpha };

    public static IEnumerator ReOpenSelection(Action action)
    {
        yield return null;
        action();
    }

    public void SettingSelectionPrefab(GameObject? template) => SelectionPrefab = template;

    public void SetTitle(string title) => titleText?.Value = title;

    /// <summary>At the speed that the reader has chosen. There is only one balloon, whatever the index.</summary>
    public void CreateBaloon(int index, string text, string speaker, float interval, int count, bool isTagged) =>
        CreateBaloon(text, speaker, scenePlayer.autoplayToggle is { IsOn: true } ? interval / scenePlayer.mag : interval, count, isTagged);

    /// <inheritdoc cref="BaloonView.Setup"/>
    public void CreateBaloon(string text, string speaker, float interval, int count, bool isTagged)
    {
        view.Setup(text, speaker, interval, count, isTagged);
        if (readMark.Load(text) != text) readMark.Save(text);
    }

    public void OnTapScreen() => view.ShowTextOnTap();

    /// <summary>Takes the balloon's place until an answer is picked.</summary>
    /// <param name="question">Empty for the last line.</param>
    public void CreateSelections(List<TitleJumpPair> choices, bool isVisibleQuestion, string question)
    {
        view.Clear();
        selectBaloon = SelectionManager.InstantiatePrefabParentOf(SelectionPrefab!);
        selectBaloon.SetLayerOfTree(SelectionManager.Layer);
        var parts = new TagManager(selectBaloon, force: true);
        var asked = !isVisibleQuestion ? "" : question == "" ? NodeSpeak.playContent : ScenarioUtil.WithNickname(question);
        parts.SetPlainText("Text", "SelectQuestion", asked);
        parts.SetActive("Label", "SelectQuestion", asked != "");
        for (var count = 1; count <= MostChoices; count++) parts.SetActive("Scenario", $"Select{count}", count == choices.Count);
        parts.PlayAnim("in", next: "default");

        var layout = parts.CreateParamTag("Scenario", $"Select{choices.Count}");
        var labels = choices.ConvertAll(choice => ScenarioUtil.WithNickname(choice.jumpTitle));
        selectionAct.Clear();
        foreach (var (index, choice) in choices.Index())
        {
            var answer = layout.CreateParamTag("Scenario", $"SelectNum{index + 1}");
            answer.SetActive("Icon", "Check", scenePlayer.readTitles.Contains(choice.jumpTitle));
            answer.SetPlainText("Text", $"fukidasi_{index + 1}", labels[index]);
            answer.SetButtonEnable($"{ChoiceButton}{index + 1}", !choice.isLock);
            selectionAct.Add(onPicked => Pick(choice, RecordOf(labels, index), onPicked));
        }
    }

    public void ClearSelections() => SelectionManager.DeleteAllChild();

    protected override void OnCreated() => view = GameObject.GetComponentBelow<BaloonView>()!;

    /// <summary>For the log: all answers, those not taken in grey.</summary>
    private static string RecordOf(List<string> labels, int picked) => string.Join('\n', labels
        .Select(label => $"「{TextMarkup.Escape(label)}」")
        .Select((quoted, index) => index == picked ? quoted : $"<color=grey>{quoted}</color>"));

    private void Pick(TitleJumpPair choice, string record, SelectFunc? onPicked)
    {
        scenePlayer.backlog.AddBacklog(ScenarioUtil.playerNicName, record, charaID: 0, node: null);
        ClearSelections();
        if (choice.jumpNode != null) choice.jumpNode.Resume();
        else if (choice.selectionNode != null) StartTask(ReOpenSelection(choice.selectionNode.Resume));
        else scenePlayer.EndAtDeadEnd(choice.jumpTitle);
        onPicked?.Invoke(choice.jumpTitle);
    }
}
