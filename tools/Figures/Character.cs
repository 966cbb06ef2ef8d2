using SkiaSharp;

namespace ContentBuilder.Figures;

internal enum FaceShape { Round, Soft, Long, Sharp }

internal enum Uniform { Blazer, Cardigan, Sailor, Trousers }

/// <summary>With <see cref="Shirt"/>, the jacket is a waistcoat.</summary>
internal enum Sleeves { Long, Rolled, Short, Shirt }

internal enum Trait { Apron, FlatHair, Freckles, Mole, Plaster, Sneakers }

/// <summary>What all pupils of a school wear, and the two colours of its crest.</summary>
internal sealed record School(SKColor Skirt, SKColor Stripe, SKColor Ribbon, SKColor Socks, SKColor Trousers, SKColor Crest, SKColor Second)
{
    public static School Of(Dictionary<string, string> row)
    {
        return new(Cell("skirt"), Cell("stripe"), Cell("ribbon"), Cell("socks"), Cell("trousers"), Cell("crest"), Cell("second"));

        SKColor Cell(string column) => SKColor.Parse(row[column]);
    }
}

/// <summary>How one of the cast looks: a row of the cast table and its row of the looks.</summary>
internal sealed class Character(Dictionary<string, string> row, Dictionary<string, string> look, School school, Temper temper)
{
    private readonly Trait[] traits = [.. look["traits"].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Choice<Trait>)];

    public int Id { get; } = int.Parse(row["id"]);
    public School School => school;
    public Temper Temper => temper;
    public string Posture => row["posture"];
    public bool IsBoy => Uniform == Uniform.Trousers;
    public bool IsAdult { get; } = row["year"] == "教師";
    public bool IsYoung { get; } = row["year"] == "1年";

    /// <summary>The height in millimetres, and how the name of the body's archive ends.</summary>
    public (float Height, string Suffix) Size { get; } = row["height"] switch
    {
        "small" => (1540, "_s"),
        "large" => (1700, "_l"),
        _ => (1640, "_m"),
    };

    public FaceShape Face { get; } = Choice<FaceShape>(row["face"]);
    public FaceForm Form => field ??= new(this);
    public SKColor Skin { get; } = Paints.Rgb(row["skin"] switch { "tan" => 0xF6CFACu, "medium" => 0xFFDFC6, _ => 0xFFEBDD });
    public SKColor Eyes { get; } = SKColor.Parse(row["eye_color"]);

    /// <summary>From −1, gentle, to 1, proud.</summary>
    public float EyeTilt { get; } = float.Parse(row["eye_tilt"]);

    public string HairStyle => look["hair"] is "" ? row["hair_style"] : look["hair"];
    public SKColor Hair { get; } = SKColor.Parse(row["hair_color"]);
    public SKColor HairTip { get; } = SKColor.Parse(row["hair_color2"]);

    public Uniform Uniform { get; } = Choice<Uniform>(row["uniform"]);
    public bool WearsBlazer => Uniform is Uniform.Blazer or Uniform.Trousers;
    public Surface Torso => IsBoy ? Torsos.Straight : Torsos.Waisted;
    public SKColor Top { get; } = SKColor.Parse(row["uniform_color"]);
    public SKColor Trim { get; } = SKColor.Parse(row["uniform_color2"]);
    public Sleeves Sleeves { get; } = Choice<Sleeves>(look["sleeves"]);
    public float SkirtHem { get; } = look["skirt_hem"] is "" ? 600 : float.Parse(look["skirt_hem"]);
    public float SockTop { get; } = look["sock_top"] is "" ? 0 : float.Parse(look["sock_top"]);

    /// <summary>The number of the face that the character's pictures show.</summary>
    public int PortraitFace { get; } = int.Parse(look["portrait"]);

    /// <summary>The one thing that the character is never without.</summary>
    public string Wears => look["wears"];

    public bool Has(Trait trait) => traits.Contains(trait);

    private static T Choice<T>(string word) where T : struct, Enum => Enum.TryParse<T>(word, ignoreCase: true, out var choice)
        ? choice
        : throw new InvalidDataException($"In the cast or its looks, \"{word}\" is none of {string.Join(", ", Enum.GetNames<T>())}.");
}
