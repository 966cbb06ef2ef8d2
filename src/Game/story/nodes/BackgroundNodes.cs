using static VeskDefine;

namespace CutSceneMaker;

/// <summary>Changes the place. The story waits until its picture is there, has failed or has been overtaken.</summary>
public sealed class NodeBackGround : NodeBase
{
    /// <summary>Only the number at its end counts, as in <c>bg2d_012</c>. Without one nothing changes.</summary>
    public string imageID = "";

    private bool complete;

    public override NodeRole Role => NodeRole.Background;

    public override bool WaitLoad => complete;

    public override string addMessage => AddLabel("背景");

    /// <summary>A newer one has started since.</summary>
    private bool notLoad => nodeBG != this;

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        MyProcess();
        while (!complete) yield return null;
    }

    public override void SkipMySelf() => MyProcess();

    private void MyProcess()
    {
        complete = true;
        if (imageID.Length < 3 || !int.TryParse(imageID[^3..], out var id)) return;
        (nodeBG, complete) = (this, false);
        BackgroundManager.Instance.BuildBG(id, CbIsComplete);
    }

    private void CbIsComplete(GameObject? picture)
    {
        if (!notLoad) nodeBG = null;
        complete = true;
    }
}

/// <summary>Blurs or sharpens the background and the figures.</summary>
public sealed class NodeBackGroundBlur : NodeBase
{
    public bool bgBlur;
    public bool charaBlur;

    /// <summary>Seconds for the whole way; at 0 it acts at once.</summary>
    public float time;

    /// <summary>How many have started. One that finds the count changed has been overtaken.</summary>
    private static int blurCount;

    public override float GetTime => time;

    public override string addMessage => AddLabel("ぼかし");

    public override IEnumerator PlayMySelf(AnimationType type)
    {
        var number = ++blurCount;
        var (background, figures) = (StrengthOf(CAMERA_TYPE.BG), StrengthOf(CAMERA_TYPE.WORLD3D));
        for (var elapsed = 0f; elapsed < time && number == blurCount; elapsed += Time.Delta)
        {
            SetBlurPercent(CAMERA_TYPE.BG, bgBlur, background, elapsed / time);
            SetBlurPercent(CAMERA_TYPE.WORLD3D, charaBlur, figures, elapsed / time);
            yield return null;
        }

        if (number == blurCount) EndProcess();
    }

    public override void SkipMySelf() => EndProcess();

    public override void EndProcess()
    {
        blurCount++;
        SetBlurPercent(CAMERA_TYPE.BG, bgBlur, from: 0, progress: 1);
        SetBlurPercent(CAMERA_TYPE.WORLD3D, charaBlur, from: 0, progress: 1);
    }

    private static float StrengthOf(CAMERA_TYPE camera) => Effects.GetBlurOptimized(camera) is { Enabled: true } blur ? blur.Strength : 0;

    private static void SetBlurPercent(CAMERA_TYPE camera, bool turnsOn, float from, float progress)
    {
        var blur = Effects.GetBlurOptimized(camera);
        blur.Strength = Math.Clamp(from + (turnsOn ? progress : -progress), 0, 1);
        blur.Enabled = blur.Strength > 0;
    }
}
