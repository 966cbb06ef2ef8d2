using System.Collections.Concurrent;
using ContentBuilder.Clothes;
using ContentBuilder.Figures;
using SkiaSharp;

namespace ContentBuilder.Collection;

/// <summary>Hands out what collages are made of: drawings, places and posed figures. What many pictures show is made only once.</summary>
internal sealed class Studio(Sources sources)
{
    public const string Folder = "content/collection";

    /// <summary>Pixels for one of a scene's own. Places lie out of focus, and need no more.</summary>
    public const float PlaceScale = 0.625f;

    private const string StyleSheet = Folder + "/drawings.css";
    private const string PosesFile = Folder + "/poses.txt";
    private const string FacesFile = Folder + "/faces.txt";

    private readonly Lazy<Cast> cast = new(() => new(sources));
    private readonly Lazy<Closet> closet = new(() => new(sources, new(sources)));
    private readonly Lazy<Script> poses = new(() => new(sources, PosesFile, FacesFile, $"{Cast.Folder}/movements.txt"));
    private readonly ConcurrentDictionary<int, Lazy<Figure>> figures = new();
    private readonly ConcurrentDictionary<(string Name, float Pixels, string Css), Lazy<SKImage>> drawings = new();
    private readonly ConcurrentDictionary<string, Backdrop> scenes = new();
    private readonly ConcurrentDictionary<(string Scene, string Hour), Lazy<SKImage>> places = new();

    /// <summary>What every picture depends on.</summary>
    public static IReadOnlyList<string> Inputs { get; } = [StyleSheet, "tools/Collection", .. Painter.Inputs];

    /// <summary>What a picture with a figure in it depends on besides.</summary>
    public static IReadOnlyList<string> FigureInputs { get; } = [PosesFile, FacesFile, Cast.Table, Cast.Folder, "tools/Figures"];

    public Sources Sources => sources;

    public Painter Painter { get; } = new(sources);

    public static string PathOf(string drawing) => $"{Folder}/{drawing}.svg";

    /// <summary>Gives a drawing its colour <c>--own</c>, with a dark and a pale tone.</summary>
    public static string InColour(SKColor own) =>
        $":root{{--own:{Hex(own)};--own-dark:{Hex(own.Times(0.7f, 0.66f, 0.74f))};--own-pale:{Hex(own.Paler(0.55f))}}}";

    /// <summary>Shows those parts of a drawing that have the class <c>only-NAME</c>.</summary>
    public static string Showing(string name) => $".only-{name}{{display:inline}}";

    public bool Has(string drawing) => File.Exists(sources.FullPath(PathOf(drawing)));

    /// <summary>Every drawing is 100 wide.</summary>
    public SKImage Drawing(string name, float pixels, string css) => Once(drawings, (name, pixels, css), () =>
        Painter.Draw(PathOf(name), sources.Text(PathOf(name)), pixels / 100, sources.Text(StyleSheet) + css));

    public SKImage Place(string scene, string hour) =>
        Once(places, (scene, hour), () => scenes.GetOrAdd(scene, _ => new(scene, sources, Painter, PlaceScale)).At(hour));

    public Character CharacterOf(int id) =>
        cast.Value.Characters.FirstOrDefault(who => who.Id == id) ?? throw new InvalidDataException($"{Cast.Table}: there is no id {id}");

    /// <param name="costume">A row of <see cref="Closet.Table"/>; none leaves the uniform on.</param>
    public Sitting Sit(int id, string pose, string face, TableRow? costume = null)
    {
        var figure = FigureOf(id);
        var look = poses.Value.Find("face", face);
        float[] weights = [.. Expression.ShapeNames.Select(shape => look.Number(shape, 0))];
        return new(figure, Baker.Still(Pose.Whole(poses.Value, pose), figure.Who), seconds: 0, new(0, face, weights, []), turn: 0)
        {
            Body = costume is null ? null : closet.Value.BodyOf(costume, figure),
            Gaze = new Vector2(look.Number("right", 0), look.Number("up", 0)) / 100,
            Winks = look.HasFlag("wink"),
        };
    }

    /// <summary>An accessory of <see cref="Closet.Table"/>, upright and by itself.</summary>
    public Model PieceOf(TableRow row) => closet.Value.AccessoryOf(row, FigureOf(int.Parse(row["character"]))).Model;

    private Figure FigureOf(int id) => Once(figures, id, () => new(CharacterOf(id), cast.Value));

    private static T Once<TKey, T>(ConcurrentDictionary<TKey, Lazy<T>> made, TKey key, Func<T> make) where TKey : notnull =>
        made.GetOrAdd(key, new Lazy<T>(make)).Value;

    private static string Hex(SKColor colour) => $"#{(uint)colour & 0xFFFFFF:X6}";
}
