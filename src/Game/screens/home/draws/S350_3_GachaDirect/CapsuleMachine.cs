using ZevLib.SpriteStudioEngine;

namespace Gacha;

/// <summary>The capsule machine and the shopkeeper at its handle, who move together.</summary>
public sealed class CapsuleMachine : Component
{
    public const string Normal = "normal";
    public const string Fast = "fast";

    private const string Motion = "motion_draw_";
    private const int GladFace = 110;
    private const int MerryFace = 140;

    /// <summary>How far she comes up from behind the counter.</summary>
    private static readonly Vector3 Rise = new(0, 400, 0);

    public SpriteStudioEnginePlayerManager player = null!;

    /// <summary>Turns the figure towards the player, and gives it its size.</summary>
    public GameObject presenter = null!;

    private VeskCharacterController? figure;

    /// <summary>The figure is built. If that failed, the machine turns by itself.</summary>
    public bool IsSettled { get; private set; }

    public void BuildFigure() =>
        VeskCharacterManager.Instance.BuildCharacter(GachaVoice.VOICE_CHARA, cosAssetID: null, null, null, built =>
        {
            IsSettled = true;
            if (IsDestroyed) built?.DestroyNow();
            else figure = built?.GetComponent<VeskCharacterController>();
        });

    /// <summary>She comes up, and waits with her hand on the handle.</summary>
    public void Appear()
    {
        if (figure == null) return;
        var model = figure.GameObject;
        model.SetLayerOfTree(VeskDefine.LAYER_UI);
        model.SetParent(presenter);
        (model.LocalPosition, model.LocalAngles, model.LocalScale) = (Vector3.Zero, Vector3.Zero, Vector3.One);
        figure.UpdateFade(1);
        figure.SetFacial(GladFace);
        figure.autoMotionAdapter!.animator!.Play($"st_{Motion}{Fast}", normalisedTime: 1);

        var place = presenter.LocalPosition;
        Tween.Value(presenter, place - Rise, place, new TweenTime(0.45f, Ease.OutBack), position => presenter.LocalPosition = position);
        presenter.LocalPosition = place - Rise;
    }

    /// <summary>One turn of the handle, and a capsule that drops and opens.</summary>
    /// <param name="pace"><see cref="Normal"/> or <see cref="Fast"/>.</param>
    public void SetTrigger(string pace)
    {
        player.PlayAnimation(pace, loop: false);
        figure?.SetFacial(GladFace);
        figure?.SetMotion(Motion + pace, 0);
    }

    public void Rejoice() => figure?.SetFacial(MerryFace);

    /// <summary>If she never appeared, she still stands where all characters are built.</summary>
    protected override void OnDestroyed()
    {
        if (figure != null) figure.GameObject.DestroyNow();
    }
}
