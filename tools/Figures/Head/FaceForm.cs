namespace ContentBuilder.Figures;

/// <summary>What a face shows, each part from 0 to 1, in the order of the blend shapes.</summary>
internal readonly record struct Expression(
    float EyesShut = 0, float EyesGlad = 0, float EyesWide = 0, float BrowsUp = 0, float BrowsSad = 0, float BrowsAngry = 0,
    float LipsRound = 0, float Smile = 0, float Frown = 0, float MouthOpen = 0)
{
    public static readonly string[] ShapeNames =
    [
        "eye_close_all", "eye_smile", "eye_wide", "eyebrow_up", "eyebrow_down", "eyebrow_angry",
        "lip_o", "lip_smile", "lip_frown", "mouth_open",
    ];

    public static Expression Only(int shape)
    {
        return new(On(0), On(1), On(2), On(3), On(4), On(5), On(6), On(7), On(8), On(9));

        float On(int i) => i == shape ? 1 : 0;
    }
}

/// <summary>The measures of one face. Its word in the cast table gives the outline, temper the features, and age their size.</summary>
internal sealed class FaceForm
{
    /// <summary>Above the chin, on every face. Low eyes make a face young.</summary>
    public const float EyeY = 90;

    private readonly float length;

    public FaceForm(Character who)
    {
        var (cheek, chin, lower, eye) = who.Face switch
        {
            FaceShape.Round => (1.005f, 1f, 0.94f, 1.04f),
            FaceShape.Long => (0.98f, 0.97f, 1.01f, 0.99f),
            FaceShape.Sharp => (0.955f, 0.78f, 1.02f, 0.94f),
            _ => (0.985f, 0.96f, 0.98f, 1f),
        };

        Temper = who.Temper;
        Cheek = cheek * (who.IsBoy ? 0.97f : 1) * ByAge(young: 1.025f, adult: 0.97f);
        Chin = chin * (who.IsBoy ? 1.06f : 1) * ByAge(young: 1, adult: 0.92f);
        length = lower * (who.IsBoy ? 1.04f : 1) * ByAge(young: 0.96f, adult: 1.05f);
        EyeHeight = eye * Temper.EyeHeight * (who.IsBoy ? 0.84f : 1) * ByAge(young: 1.06f, adult: 0.88f);
        Iris = who.IsBoy ? 26.5f : 28.5f;

        float ByAge(float young, float adult) => who.IsAdult ? adult : who.IsYoung ? young : 1;
    }

    public Temper Temper { get; }
    public float Cheek { get; }
    public float Chin { get; }
    public float EyeHeight { get; }
    public float Iris { get; }
    public float EyeX => 45.5f + Temper.EyesApart;
    public float NoseY => Height(58);
    public float MouthY => Height(34);

    /// <summary>Where a height of the average face lies on this one.</summary>
    public float Height(float y) => y < EyeY ? EyeY - (EyeY - y) * length : y;
}

/// <summary>How a kind of person has eyes, brows and mouth. Sizes are factors, places millimetres.</summary>
internal sealed record Temper(
    float EyeHeight, float EyeWidth, float EyesApart, float Lid, float EyeSlant,
    float BrowHeight, float BrowTilt, float BrowArch, float BrowThickness, float BrowLength, float MouthWidth, float MouthCorners)
{
    public static Temper Of(Dictionary<string, string> row)
    {
        return new(
            Cell("eye_height"), Cell("eye_width"), Cell("eyes_apart"), Cell("lid"), Cell("eye_slant"),
            Cell("brow_height"), Cell("brow_tilt"), Cell("brow_arch"), Cell("brow_thickness"), Cell("brow_length"),
            Cell("mouth_width"), Cell("mouth_corners"));

        float Cell(string column) => float.Parse(row[column]);
    }
}
