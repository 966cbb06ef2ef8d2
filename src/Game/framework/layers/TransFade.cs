/// <summary>Makes the graphic on its object, usually a mask, cover the pixels whose grey in a rule picture the range has passed.</summary>
public sealed class TransFade : Component, ITrans
{
    public Texture? texture;

    /// <summary>It uncovers those pixels instead.</summary>
    public bool isInverse;

    private readonly Material mat = new() { Shader = UiShaders.Wipe };
    private float cutoutRange;

    public float Range
    {
        get => cutoutRange;
        set => UpdateMaskCutout(cutoutRange = value);
    }

    public void UpdateMaskCutout(float range)
    {
        mat.SetFloat("_Range", range);
        mat.SetFloat("_Inverse", isInverse ? 1 : 0);
        mat.SetTexture("_MaskTex", texture);
    }

    /// <summary>Without a picture the old rule stays.</summary>
    public void SetRuleTexture(Texture? rule) => texture = rule ?? texture;

    protected override void OnCreated() => GetComponent<Graphic>()?.Material = mat;
}
