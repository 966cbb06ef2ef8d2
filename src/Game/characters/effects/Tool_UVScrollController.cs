/// <summary>Lets the picture of a raw image or of a model run across it, in picture widths a second.</summary>
public sealed class Tool_UVScrollController : Component
{
    public float MainMapSpeedU;
    public float MainMapSpeedV;
    public float NormalMapSpeedU;
    public float NormalMapSpeedV;
    public float SpecMapSpeedU;
    public float SpecMapSpeedV;
    /// <summary>
    /// Applied once in Start, and to the main texture only.
    /// </summary>
    public float StartOffsetU;
    public float StartOffsetV;
    public UV_ShaderTypeEnum shadertype;

    /// <summary>The material's main texture.</summary>
    public string Name = "_MainTex";

    private Material? mainMat;
    private RawImage? rawImage;

    public enum UV_ShaderTypeEnum { Default, MABO_BumpSpecular, UI }

    protected override void Start()
    {
        // Replaces whatever name was set, since Start and Scroll both reach the main texture
        // through this field.
        if (shadertype == UV_ShaderTypeEnum.MABO_BumpSpecular) Name = "_Diffuse";
        // At most one of the two fields is filled, and the calls on the other do nothing.
        if (shadertype == UV_ShaderTypeEnum.UI) rawImage = GetComponent<RawImage>();
        else mainMat = GetComponent<ModelRenderer>()?.Materials.FirstOrDefault();

        rawImage?.Source = new Rect(StartOffsetU, StartOffsetV, 1, 1);
        mainMat?.SetTextureOffset(Name, new Vector2(StartOffsetU, StartOffsetV));
    }

    protected override void Update()
    {
        var mainSpeed = new Vector2(MainMapSpeedU, MainMapSpeedV);
        // Only the corner moves, and it is not wrapped back: at a speed of 0.5 it stands one whole
        // picture further after two seconds.
        rawImage?.Source = new Rect(rawImage.Source.Min + mainSpeed * Time.Delta, Vector2.One);
        Scroll(Name, mainSpeed);
        Scroll("_Normal", new Vector2(NormalMapSpeedU, NormalMapSpeedV));
        Scroll("_Specular", new Vector2(SpecMapSpeedU, SpecMapSpeedV));
    }

    private void Scroll(string texture, Vector2 speed)
    {
        // The new offset builds on the one the material holds, so the start offset is kept. At
        // zero speed the material is not asked for that texture at all.
        if (speed != Vector2.Zero) mainMat?.SetTextureOffset(texture, mainMat.GetTextureOffset(texture) + speed * Time.Delta);
    }
}
