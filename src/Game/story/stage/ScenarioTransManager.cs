namespace CutSceneMaker;

/// <summary>Freezes the picture and wipes it away, while the stage changes beneath it.</summary>
/// <remarks>The frozen picture is whole at range 0 and gone at 1. It is cleared for the way back, which nobody sees.</remarks>
public sealed class ScenarioTransManager : Component
{
    private static readonly Color color1 = Color.White;
    private static readonly Color color2 = Color.White with { A = 0 };

    /// <summary>The frozen picture comes back as the range falls.</summary>
    public bool isMainColor;

    private float transTime = 1;
    private TransFade wipe = null!;
    private Trans trans = null!;
    private CanvasGroup group = null!;
    private Image frozen = null!;
    private ScreenShot shot = null!;

    /// <summary>The picture has not been taken yet, so nothing may change.</summary>
    public bool TransSetupWait => shot.SaveWait;

    public void SetTransTime(float seconds) => transTime = seconds;

    /// <param name="rule">Null keeps the last one.</param>
    public void TransIn(Texture? rule) => Begin(rule, Wipe(alternates: false));

    /// <summary>With the last rule; every other time the frozen picture comes back.</summary>
    public void TransChange() => Begin(rule: null, Wipe(alternates: true));

    /// <summary>Slides the frozen picture to a point instead.</summary>
    public void MoveTransIn(float x, float y, Texture? rule) => Begin(rule, Slide(new Vector3(x, y, 0)));

    protected override void Start()
    {
        wipe = Host.Current.World.FindComponent<TransFade>()!;
        (trans, group) = (wipe.GetComponent<Trans>()!, wipe.GetComponent<CanvasGroup>()!);
        (frozen, shot) = (wipe.GameObject.GetComponentBelow<Image>()!, wipe.GameObject.GetComponentBelow<ScreenShot>()!);
    }

    private void Begin(Texture? rule, IEnumerator routine)
    {
        StopAllTasks();
        (frozen.Color, group.BlocksHits) = (color2, false);
        wipe.SetRuleTexture(rule);
        trans.TransOut(time: 0);
        StartTask(routine);
    }

    private IEnumerator Wipe(bool alternates)
    {
        yield return shot.TextureSave();
        yield return trans.TransIn(transTime);
        frozen.Color = isMainColor ? color1 : color2;
        isMainColor ^= alternates;
        yield return trans.TransOut(transTime);
        group.BlocksHits = true;
    }

    private IEnumerator Slide(Vector3 to)
    {
        var from = frozen.GameObject.LocalPosition;
        try
        {
            yield return shot.TextureSave();
            for (var elapsed = 0f; elapsed < transTime; elapsed += Time.Delta)
            {
                frozen.GameObject.LocalPosition = Vector3.Lerp(from, to, elapsed / transTime);
                yield return null;
            }
        }
        finally
        {
            (frozen.Color, frozen.GameObject.LocalPosition) = (color2, from);
        }
    }
}
