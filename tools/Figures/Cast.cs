namespace ContentBuilder.Figures;

/// <summary>The characters and all sources that they are made from.</summary>
internal sealed class Cast
{
    public const string Table = "content/world/cast.tsv";
    public const string Folder = "content/characters";

    public Cast(Sources sources)
    {
        Characters = [.. sources.Table(Table).Select(row =>
        {
            var look = Row("looks.tsv", "id", row["id"]);
            var school = School.Of(Row("schools.tsv", "school", row["school"]));
            return new Character(row, look, school, Temper.Of(Row("tempers.tsv", "temper", look["temper"])));
        })];
        Faces = sources.Table($"{Folder}/faces.tsv").ConvertAll(Face.Of);
        Accessories = sources.Table($"{Folder}/accessories.tsv")
            .ConvertAll(row => (int.Parse(row["accessory"]), row["owner"], row["thing"]));
        Motions = sources.Table($"{Folder}/motions.tsv").ConvertAll(row => (row["motion"], row["movement"], row["layers"].Split(' ')));
        HairStyles = new(sources, $"{Folder}/hair.txt");
        Things = new(sources, $"{Folder}/things.txt", $"{Folder}/weapons.txt");
        Movements = new(sources, $"{Folder}/movements.txt", $"{Folder}/contests.txt");

        Dictionary<string, string> Row(string table, string column, string key) =>
            sources.Table($"{Folder}/{table}").Find(row => row[column] == key)
            ?? throw new InvalidDataException($"{Folder}/{table}: there is no {column} {key}");
    }

    public IReadOnlyList<Character> Characters { get; }
    public IReadOnlyList<Face> Faces { get; }
    public IReadOnlyList<(int Number, string Owner, string Thing)> Accessories { get; }
    public IReadOnlyList<(string Name, string Movement, string[] Layers)> Motions { get; }
    public Script HairStyles { get; }
    public Script Things { get; }
    public Script Movements { get; }

    /// <summary>The movements of the whole body, which are fitted to each character's posture, arms and skirt.</summary>
    public IEnumerable<string> BodyMovements =>
        Motions.Where(motion => motion.Layers.Contains("base")).Select(motion => motion.Movement).Distinct();

    public Face PortraitFaceOf(Character who) =>
        Faces.FirstOrDefault(face => face.Number == who.PortraitFace)
        ?? throw new InvalidDataException($"{Folder}/faces.tsv: there is no face {who.PortraitFace}");

    /// <summary>The way in which a character holds its tool.</summary>
    public string HeldBy(Character who)
    {
        var weapons = Things.Find("weapons", $"{who.Id}");
        return weapons.Text("held") ?? throw weapons.Mistake("held is missing");
    }

    /// <summary>The movement as a character makes it: of several that differ by the way to hold a tool, its own.</summary>
    /// <param name="posture">In place of the character's.</param>
    public Movement MovementOf(string name, Character who, string? posture = null)
    {
        var held = HeldBy(who);
        var line = Movements.All("movement").FirstOrDefault(line => line.Name == $"{name}_{held}") ?? Movements.Find("movement", name);
        var from = line.Text("from") ?? posture ?? who.Posture;
        var keys = line.Text("like") is { } other ? Movements.Find("movement", other) : line;
        return new(keys, Movements, from == "stance" ? $"stance_{held}" : from, line.Text("over"));
    }
}

/// <summary>A face that every character can make: the weights of the blend shapes from 0 to 100, and the switches that are on.</summary>
internal sealed record Face(int Number, string Memo, float[] Weights, string[] Switches)
{
    public static Face Of(Dictionary<string, string> row) => new(
        int.Parse(row["face"]), row["memo"], [.. Expression.ShapeNames.Select(shape => float.Parse(row[shape]))],
        row["switches"].Split(' ', StringSplitOptions.RemoveEmptyEntries));
}
