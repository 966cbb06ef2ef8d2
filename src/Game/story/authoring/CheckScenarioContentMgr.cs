using System.Xml.Linq;

namespace CutSceneMaker;

/// <summary>Sets the lines of a story beside those of a script in XML, for whoever proofreads them.</summary>
public sealed class CheckScenarioContentMgr : Component
{
    private const int LongestName = 10;

    /// <summary>Each <c>speaker</c> element is followed by its <c>content</c>.</summary>
    public string textXml = "";

    public GameObject? objScenario;
    public string sourceFolder = "content/world/stories";

    public GameObject? objInstance { get; private set; }

    public List<string> listPrefab { get; private set; } = [];

    public List<string> listXml { get; private set; } = [];

    public static string? GetNodeName(string? text) => text is { Length: > LongestName } ? text[..LongestName] + "..." : text;

    public void Check()
    {
        CreatePrefabContentList();
        CreateXmlContentList();
    }

    public void CreatePrefabContentList() => listPrefab = LinesOf(objScenario).ConvertAll(line => line.content);

    /// <summary>Choices are left out.</summary>
    public void CreateXmlContentList()
    {
        listXml = textXml == "" ? [] :
        [
            .. from speaker in XDocument.Parse(textXml).Descendants("speaker")
               let next = speaker.ElementsAfterSelf().FirstOrDefault()
               where !speaker.Value.Contains("選択肢") && next?.Name == "content"
               select next.Value,
        ];
        listXml.ForEach(Log.Info);
    }

    public void SetInstance()
    {
        objInstance?.DestroyNow();
        objInstance = objScenario?.Copy(GameObject);
    }

    /// <summary>Tries a new line on a working copy, which goes again. What stands in the way is told in the log.</summary>
    public void OverwritePrefab(int index, string text)
    {
        SetInstance();
        var line = LinesOf(objInstance).ElementAtOrDefault(index);
        var obstacle = objScenario == null ? "ScenarioPrefabがセットされていません."
            : !Directory.Exists(sourceFolder) ? "ScenarioPrefab保存パスが正しくありません."
            : !File.Exists(Path.Combine(sourceFolder, objScenario.Name + ".story")) ? "ScenarioPrefabファイル名が正しくありません."
            : line == null ? "範囲外のインデックスを指定しました."
            : null;
        if (obstacle != null)
        {
            Log.Info(obstacle);
            return;
        }

        (line!.content, line.GameObject.Name) = (text, GetNodeName(text)!);
        Check();
        objInstance!.DestroyNow();
    }

    private static List<NodeSpeak> LinesOf(GameObject? story) => story?.GetComponentsBelow<NodeSpeak>(includeInactive: true) ?? [];
}
