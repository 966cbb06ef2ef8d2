namespace CutSceneMaker;

// What a node tells those who write stories, and the places and turns that they choose from. Playing reads none of it.
public abstract partial class NodeBase
{
    public static readonly Vector3 DefaultPos = new(0, 1.35f, 5);
    public static readonly Vector3 RightPos = new(3, 1.5f, 0);
    public static readonly Vector3 LeftPos = new(-3, 1.5f, 0);
    public static readonly Vector3 BackPos = new(0, 1.5f, 3);
    public static readonly Vector3 InitDefault_Rot = Vector3.Zero;

    public static readonly IReadOnlyList<BUTTON_DATA> buttonDatas =
    [
        .. new[] { 0.55f, 0.4f, 0, -0.4f, -0.55f }.Select(x => new BUTTON_DATA($"{x}", new Vector3(x, 0, 0))),
        new("画面外", new Vector3(2, 0, 0)),
    ];

    public static readonly IReadOnlyList<BUTTON_DATA> moveDataBase =
    [
        .. Row("遠", side: 0.55f, depth: -0.15f),
        .. Row("中", side: 0.4f, depth: 0),
        .. Row("近", side: 0.4f, depth: 0.4f),
        new("近々", new Vector3(0, 0, 0.63f)),
    ];

    public static readonly IReadOnlyList<BUTTON_DATA> rotateDataBase =
    [
        new("正面", Vector3.Zero),
        .. from first in Enumerable.Range(0, 6).Select(pair => 15 + 30 * pair)
           from angle in new[] { -first, -first - 15, first, first + 15 }
           select new BUTTON_DATA($"{Math.Abs(angle)}度", new Vector3(0, angle, 0)),
    ];

    /// <summary>By character. Everybody stands on the floor at every depth, so nobody needs an offset.</summary>
    public static readonly IReadOnlyList<MOVE_POS> moveDataY = new MOVE_POS[23];

    protected const string ChoosePuppet = "対象パペットIDを選択してください。";

    /// <summary>Where it is written in the story's source.</summary>
    public int sourceLine;

    /// <summary>The label under which the kind is offered.</summary>
    public virtual string addMessage => "";

    /// <summary>False if its fields cannot be meant as they are. The content builder refuses such a node.</summary>
    public virtual bool CheckNode() => true;

    /// <summary>What may be wrong with its fields.</summary>
    public virtual string? DebugText() => null;

    public virtual List<string> GetInfo() => [GetType().Name, $"{type}", $"{fixedTime}"];

    public virtual void DumpEditorInformation() => DumpEditorInformationInternal();

    protected static string AddLabel(string kind) => $"<color=orange>>{kind}ノードの追加</color>";

    protected virtual void DumpEditorInformationInternal() { }

    private static BUTTON_DATA[] Row(string name, float side, float depth) =>
    [
        new(name + "左", new Vector3(side, 0, depth)),
        new(name + "中", new Vector3(0, 0, depth)),
        new(name + "右", new Vector3(-side, 0, depth)),
    ];

    public readonly record struct BUTTON_DATA(string name, Vector3 position);

    /// <summary>Heights to add at the four depths of the stage.</summary>
    public readonly record struct MOVE_POS(float far, float mid, float ner, float veryNear);
}
