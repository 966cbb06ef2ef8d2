using static AutoMotionAdapter;

namespace CutSceneMaker;

/// <summary>The figures on a story's stage, by the ids that the story gives them.</summary>
/// <remarks>What is asked of one that is still being built waits for it. For one that does not exist there is a line in the log.</remarks>
public sealed partial class PuppetManager : Component
{
    /// <summary>In place of an id, for <see cref="DeletePuppet"/>.</summary>
    public const int Everybody = 0;

    private const float EyeHeight = 1.35f;

    private readonly List<MoveState> moveStates = [];
    private readonly List<RotateState> rotateStates = [];
    private readonly List<ShakeState> shakeStates = [];

    public static PuppetManager? instance => field == null ? field = Host.Current.World.FindComponent<PuppetManager>() : field;

    /// <summary>In the order in which they were built.</summary>
    public List<ActorState> actors { get; } = [];

    private static GameObject mainCamera => LayerManager.Instance.GetCameraObject(VeskDefine.CAMERA_TYPE.WORLD3D);

    /// <summary>The stage is seen without perspective, so whoever comes nearer grows instead.</summary>
    public static void SetPosition(ActorState actor, Vector3 position)
    {
        actor.localPos = position;
        if (actor.root != null) actor.root.LocalScale = new Vector3(1 + position.Z);
    }

    /// <summary>Where a position of a story lies: it sinks as it comes nearer, which keeps the head in the picture.</summary>
    public static Vector3 Placed(Vector3 authored) => authored with { Y = authored.Y - authored.Z };

    public static List<NodePuppetCreater> GetNodePuppetCreater(GameObject nodes) => nodes.GetComponentsBelow<NodePuppetCreater>();

    public static void LookAtCamera(GameObject puppet)
    {
        var way = mainCamera.LocalPosition - puppet.LocalPosition;
        puppet.LocalAngles = new Vector3(0, float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)), 0);
    }

    /// <returns>The first motion whose name contains the text; empty if there is none.</returns>
    public static string GetMotionName(GameObject? model, string name)
    {
        var animator = model?.GetComponentBelow<Animator>();
        if (animator?.Parameters.FirstOrDefault(trigger => trigger.Contains(name)) is { } found)
        {
            Log.Info(found + " を起動します。");
            return found.Replace("_trigger", "");
        }

        Log.Warning(model == null ? "ターゲットになるモデルが存在しません"
            : animator == null ? "ターゲットモデルにAutoMotionAdapter、あるいはAnimatorが設定されていません"
            : name + " を含むトリガーを持ったアニメーションが見つかりませんでした。");
        return "";
    }

    /// <summary>Null while it is being built, and once it is deleted.</summary>
    public ActorState? Find(int id)
    {
        foreach (var actor in actors)
        {
            if (actor.scenarioPuppetID == id) return actor;
        }

        return null;
    }

    /// <summary>Does something to a puppet: at once, or as soon as it is built.</summary>
    public void Ask(int id, Action<ActorState> request, string? warning = null)
    {
        if (Find(id) is { } actor) request(actor);
        else if (BuildOf(id) is { } build) build.Requests.Add(request);
        else Log.Warning(warning ?? $"ID : {id} 番のパペットは存在しません。存在するパペット番号を選択してください。");
    }

    public void PuppetMove(MoveState move) => Begin(moveStates, move);

    public void EndPuppetMove(int id) => End(moveStates, id);

    public void PuppetAngle(RotateState turn) => Begin(rotateStates, turn);

    public void EndPuppetAngle(int id) => End(rotateStates, id);

    public void PuppetShake(ShakeState shake) => Begin(shakeStates, shake);

    public void EndPuppetShake(int id) => End(shakeStates, id);

    /// <summary>A motion of the whole body, which stays.</summary>
    public void MotionPuppet(string motion, int id) => MotionPuppets(motion, [id], seconds: 0, withWeapon: false);

    /// <param name="seconds">Until they return to the pose that they held; at 0 the motion stays.</param>
    public void MotionPuppets(string motion, int[] ids, float seconds, bool withWeapon, MotionLayer layer = MotionLayer.Base)
    {
        if (IsNone(motion)) return;
        AskEach(ids, figure =>
        {
            Log.Info($"{motion}　のモーション開始　キャラID：{figure.GameObject.Name}");
            if (layer == MotionLayer.Base) figure.SetMotion(motion, seconds);
            else figure.autoMotionAdapter?.Overlay(layer, motion, seconds);
            ShowWeaponFor(figure, motion, withWeapon);
        });
    }

    public void FacialMotion(int face, int id) =>
        Ask(id, actor => actor.Controller?.SetFacial(face), $"ID番号 : {id} 番にパペットが設定されていません。");

    public void FacialMotions(int face, int[] ids) => AskEach(ids, figure => figure.SetFacial(face));

    public void HairPuppets(int[] ids, bool swings = true) => AskEach(ids, figure => figure.UseDynamicHair = swings);

    public void PuppetHeadTargetCamera(int[] ids, bool on) => AskEach(ids, figure =>
    {
        figure.SetIK(headWeight: on ? 1 : 0, bodyWeight: 0);
        var feet = figure.GameObject.Position;
        if (on) figure.SetIKTarget(new Vector3(feet.X, feet.Y + EyeHeight, mainCamera.Position.Z));
    });

    public void AccessorySetting(int id, List<AccessoryState> states) =>
        AskEach([id], figure => states.ForEach(state => figure.SetAccessoryFade(state.name, state.visible)));

    public void VisiblePuppet(int id, bool visible, float seconds) => AskEach([id], figure => figure.SetFade(visible, seconds));

    public void VisiblePuppetEnd(int id) => Find(id)?.Controller?.EndFade();

    public bool IsPuppetFade(int id) => Find(id)?.Controller?.IsFade() ?? false;

    /// <summary>Puppets have no eyes of their own to point.</summary>
    public void EyeLineAtObject(int targetID, int lookID) { }

    /// <summary>One that is still being built never appears.</summary>
    public void DeletePuppet(int id)
    {
        var gone = actors.FindAll(actor => id == Everybody || actor.scenarioPuppetID == id);
        foreach (var actor in gone)
        {
            actor.root.DestroyNow();
            actors.Remove(actor);
        }

        var cancelled = builds.RemoveAll(build => id == Everybody || build.Node.puppetID == id);
        if (id != Everybody && gone.Count + cancelled == 0) Log.Warning($"ID : {id} 番のパペットはすでに削除されているか、作成されていません。");
    }

    protected override void Update()
    {
        if (builds is [{ HasBegun: false } next, ..]) Begin(next);
        Step(moveStates);
        Step(rotateStates);
        Step(shakeStates);
        foreach (var actor in actors) actor.UpdateState();
    }

    protected override void OnDestroyed() => DeletePuppet(Everybody);

    private static bool IsNone(string motion) => motion == "" || motion.Contains("None");

    /// <summary>The fighting stances show the weapon, all other poses hide it, and other motions leave it as it is.</summary>
    private static void ShowWeaponFor(VeskCharacterController figure, string motion, bool anyway)
    {
        if (int.TryParse(motion.Replace("motion_pos_", ""), out var pose)) figure.SetWeaponFade(anyway || pose is >= 20000 and <= 21040);
    }

    private static void Begin<T>(List<T> running, T tween) where T : PuppetTween
    {
        End(running, tween.targetIDName);
        if (tween.time > 0) running.Add(tween);
        else tween.End();
    }

    private static void End<T>(List<T> running, int id) where T : PuppetTween
    {
        if (running.Find(tween => tween.targetIDName == id) is not { } ended) return;
        running.Remove(ended);
        ended.End();
    }

    private static void Step<T>(List<T> running) where T : PuppetTween => running.RemoveAll(static tween => tween.Step());

    private void AskEach(int[] ids, Action<VeskCharacterController> request)
    {
        foreach (var id in ids)
        {
            Ask(id, actor =>
            {
                if (actor.Controller != null) request(actor.Controller);
            });
        }
    }
}
