using static AutoMotionAdapter;
using static VeskCharacterController;
using static VeskDefine;

namespace CutSceneMaker;

// How a puppet comes on stage. They are built one at a time, so that no frame has to put several together.
public sealed partial class PuppetManager
{
    /// <summary>Tells the builder of characters that the model has found its place.</summary>
    private const int PuppetLayer = 24;

    private const string Standing = "motion_pos_00010";

    /// <summary>Every id that the story has used. None serves twice.</summary>
    private readonly Dictionary<int, NodePuppetCreater> Node_by_PuppetID = [];

    /// <summary>The first is at work, and the others wait for their turn.</summary>
    private readonly List<Build> builds = [];

    /// <summary>Whose puppet is being built, or is next.</summary>
    public NodePuppetCreater? loadNode => builds is [var first, ..] ? first.Node : null;

    /// <summary>Nothing is left to wait for: it is there, with or without a model, or has been deleted.</summary>
    public bool isComplete(int id) => BuildOf(id) == null;

    /// <summary>In the clothes that the node names.</summary>
    public void CreateModel_String(NodePuppetCreater node) => CreateModelSetting(node, done =>
    {
        string[] accessories = [.. node.GetAccessoryPath(node.acceID), .. BaseAccessory(node).Select(NodePuppetCreater.GetAccePath)];
        VeskCharacterManager.Instance.BuildCharacter(
            node.modelID, node.GetCostumePath(node.bodyID), accessories, node.GetHairPath(node.hairID), done, node.puppetID);
    });

    /// <summary>By the numbers of the node alone.</summary>
    public void CreateModel(NodePuppetCreater node) => CreateModelSetting(node, done => VeskCharacterManager.Instance.BuildCharacter(
        node.modelID, node.modelID_bodey, BaseAccessory(node), i_HairID: 0, done, node.puppetID, isCostumeChange: true));

    /// <param name="build">Called when the puppet's turn has come. It reports the model, or null if there can be none.</param>
    public void CreateModelSetting(NodePuppetCreater node, Action<OnBuildCharacterEnd> build)
    {
        if (Node_by_PuppetID.TryAdd(node.puppetID, node)) builds.Add(new Build(node, build));
    }

    private static int[] BaseAccessory(NodePuppetCreater node) => node.modelID > CharacterTables.LastFriend ? [] : [node.OutfitOwner];

    /// <summary>Without a blend, and past the way into each pose.</summary>
    private static void TakeFirstPose(VeskCharacterController figure, NodePuppetCreater node)
    {
        figure.SetWeaponFade(false);
        var pose = IsNone(node.motionName) ? Standing : node.motionName;
        foreach (var (layer, motion) in (ReadOnlySpan<(MotionLayer, string)>)
            [(MotionLayer.Base, pose), (MotionLayer.Head, node.motionNameHead), (MotionLayer.Arm, node.motionNameArm)])
        {
            if (IsNone(motion)) continue;
            figure.autoMotionAdapter?.Hold(layer, motion);
            ShowWeaponFor(figure, motion, anyway: false);
        }
    }

    private Build? BuildOf(int id)
    {
        foreach (var build in builds)
        {
            if (build.Node.puppetID == id) return build;
        }

        return null;
    }

    private void Begin(Build build)
    {
        build.HasBegun = true;
        build.Start(model => OnCharacterLoadComplete(build, model));
    }

    private void OnCharacterLoadComplete(Build build, GameObject? model)
    {
        if (!builds.Remove(build))
        {
            model?.DestroyNow();
            return;
        }

        var node = build.Node;
        var layer = node.draw_primary switch
        {
            0 => Layer.CHARACTER,
            1 => Layer.CHARACTER_NEAR,
            2 => Layer.CHARACTER_MIDDLE,
            _ => Layer.CHARACTER_FAR,
        };
        var root = LayerManager.Instance.SetGameObject(layer, model ?? new GameObject(""), copy: false);
        (root.Name, root.Layer) = ($"{node.puppetID}", PuppetLayer);

        var actor = new ActorState(root) { localRotate = node.rotate, draw_primary = node.draw_primary, scenarioPuppetID = node.puppetID };
        actors.Add(actor);
        SetPosition(actor, Placed(node.position));
        if (actor.Controller is { } figure)
        {
            TakeFirstPose(figure, node);
            if (node.faceanimid != 0) figure.SetFacial(node.faceanimid);
            figure.UseDynamicHair = node.isFairID;
        }

        foreach (var request in build.Requests) request(actor);
        actor.UpdateState();
    }

    private sealed class Build(NodePuppetCreater node, Action<OnBuildCharacterEnd> start)
    {
        public NodePuppetCreater Node => node;

        public Action<OnBuildCharacterEnd> Start => start;

        public bool HasBegun { get; set; }

        /// <summary>What was asked of the puppet before it was there.</summary>
        public List<Action<ActorState>> Requests { get; } = [];
    }
}
