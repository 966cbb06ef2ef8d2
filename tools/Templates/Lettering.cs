using Engine;
using SkiaSharp;

namespace ContentBuilder.Templates;

/// <summary>The pictures of a row of digits: how large each is, how far apart they stand, and which character each shows.</summary>
internal sealed record GlyphSet(Vector2 Size, float Pitch, Dictionary<char, string> Pictures)
{
    /// <summary>A set of the theme that names its characters, scaled from the font size that it is drawn for.</summary>
    public static GlyphSet Of(TreeLine set, float font)
    {
        if ((set.TakeWord("characters"), set.TakePair("size"), set.TakeNumber("pitch"), set.TakeNumber("font"))
            is not ({ } characters, { } size, { } pitch, { } drawnFor))
            throw set.Mistake("a set of digits needs characters, size, pitch and font");
        return new GlyphSet(size * font / drawnFor, pitch * font / drawnFor, characters.Zip(Lettering.PicturesOf(set)).ToDictionary());
    }
}

/// <summary>Pictures made from the font, in white: the digits, and the sets of words among which code chooses by number.</summary>
internal sealed class Lettering : IRecipe
{
    private const string Characters = "0123456789_-+/%|:,.円あと";

    // The measures of a glyph, as shares of the font size. Its picture is wider than its pitch, for the few that overhang.
    private const float Pitch = 0.62f;
    private const float Width = 1.75f;
    private const float Height = 1.25f;

    /// <summary>Digits are drawn at each of these sizes, since a picture that is shrunk far turns ragged.</summary>
    private static readonly int[] GlyphSizes = [20, 24, 32, 48];

    public static GlyphSet Glyphs(float font)
    {
        var drawnAt = GlyphSizes.FirstOrDefault(size => size >= font, GlyphSizes[^1]);
        var pictures = Characters.ToDictionary(character => character, character => "$" + GlyphName(drawnAt, character));
        return new GlyphSet(new Vector2(Width, Height) * font, MathF.Round(Pitch * font * 2) / 2, pictures);
    }

    /// <summary>The share of the pitch that a character has no use for.</summary>
    public static float TrimOf(char character) => character is '_' or ',' or '.' or '|' or ':' ? 0.4f : 0;

    public static List<string> PicturesOf(TreeLine set) =>
        set.TakeWords("pictures")
        ?? set.TakeWords("words")?.Select((word, cell) => word == "none" ? word : $"${set.Name}_{cell}").ToList()
        ?? throw set.Mistake("a set needs pictures or words");

    public IEnumerable<Job> Jobs(Sources sources)
    {
        yield return new Job("lettering", [FontRecipe.Bold, Theme.Folder, "tools/Templates/Lettering.cs", .. Painter.Inputs], output =>
        {
            using var typeface = SKTypeface.FromFile(sources.FullPath(FontRecipe.Bold));
            foreach (var (name, sign) in Digits().Concat(Theme.Read(sources).Sets.SelectMany(Words)))
            {
                using var image = Draw(sign, typeface);
                using var png = image.Encode();
                output.BuiltIn(PictureFile.Write(name, new PictureInfo(Painter.InterfaceScale), png.AsSpan()));
            }
        });
    }

    private static string GlyphName(int size, char character) => $"glyph_{size}_{(int)character:x}";

    private static IEnumerable<(string Name, Sign Sign)> Digits() =>
        from size in GlyphSizes
        from character in Characters
        let box = new Vector2(Width, Height) * size
        select (GlyphName(size, character), character switch
        {
            '_' or ',' => new Sign(",", box, size) { Shift = new Vector2(-0.06f, 0) },
            '|' or ':' => new Sign(":", box, size) { Shift = new Vector2(0, 0.08f) },
            '%' => new Sign("%", box, size) { Shift = new Vector2(0.15f, 0), Scale = 0.9f },
            // Prices are written with it in front, where a reader expects the sign.
            '円' => new Sign("¥", box, size) { Shift = new Vector2(-0.08f, 0) },
            // Each is wider than its slot. They only ever lead a number, so they spread to the left.
            'と' => new Sign("と", box, size) { Shift = new Vector2(-0.22f, 0), Scale = 0.85f },
            'あ' => new Sign("あ", box, size) { Shift = new Vector2(-0.42f, 0), Scale = 0.85f },
            _ => new Sign($"{character}", box, size),
        });

    private static IEnumerable<(string Name, Sign Sign)> Words(TreeLine entry)
    {
        var set = entry.Copy();
        if (set.TakeWords("words") is not { } words) return [];
        if ((set.TakePair("size"), set.TakeNumber("font")) is not ({ } box, { } font))
            throw set.Mistake("a set of words needs size and font");
        return words.Select((word, cell) => ($"{set.Name}_{cell}", Sign: new Sign(word, box, font)))
            .Where(cell => cell.Sign.Text != "none");
    }

    private static SKImage Draw(Sign sign, SKTypeface typeface)
    {
        const float BaselineBelowMiddle = 0.37f;

        var (box, em) = (sign.Box * Painter.InterfaceScale, sign.Font * Painter.InterfaceScale);
        using var font = new SKFont(typeface, em * sign.Scale) { Subpixel = true, Hinting = SKFontHinting.None };
        font.ScaleX = MathF.Min(1, box.X / font.MeasureText(sign.Text));
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var surface = SKSurface.Create(new SKImageInfo((int)MathF.Round(box.X), (int)MathF.Round(box.Y)));
        var pen = box / 2 + new Vector2(sign.Shift.X, BaselineBelowMiddle - sign.Shift.Y) * em;
        surface.Canvas.DrawText(sign.Text, pen.X, pen.Y, SKTextAlign.Center, font, paint);
        return surface.Snapshot();
    }

    private sealed record Sign(string Text, Vector2 Box, float Font)
    {
        /// <summary>From the middle of its box, as a share of the font size.</summary>
        public Vector2 Shift { get; init; }

        public float Scale { get; init; } = 1;
    }
}
