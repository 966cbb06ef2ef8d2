using System.Diagnostics;
using ContentBuilder;
using ContentBuilder.Figures;

const string Usage = """
    Builds content/ into build/content. Only what changed is built.

      content [--ids] [--out FOLDER]    --ids prints each picture's name on it
      content new VIEW [TEMPLATE]       writes a first template with every part that the view asks for
      content sounds FOLDER [PIECE…]    writes the sounds to hear and to see, and measures them
      content cast FOLDER [ID]          draws contact sheets of all characters, or of one
    """;

var root = Sources.FindRoot();
var sources = new Sources(root) { PrintsNames = args.Contains("--ids") };
var contentFolder = Path.Combine(root, "build", "content");
GameTypes.Register();

switch (args.Where(argument => argument != "--ids").ToArray())
{
    case []: return BuildInto(contentFolder);
    case ["--out", var folder]: return BuildInto(folder);
    case ["new", var view, .. { Length: <= 1 } name]:
        return BuildInto(contentFolder) != 0 ? 1 : ContentBuilder.Templates.Draft.Create(sources, contentFolder, view, name.FirstOrDefault());
    case ["sounds", var folder, .. var pieces]: return new ContentBuilder.Sound.SoundReport(sources, folder).Print(pieces);
    case ["cast", var folder]:
        new ContactSheets(new Cast(sources), folder).WriteCast();
        return 0;
    case ["cast", var folder, var id]:
        new ContactSheets(new Cast(sources), folder).WriteCharacter(int.Parse(id));
        return 0;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

int BuildInto(string folder)
{
    var watch = Stopwatch.StartNew();
    var build = new Build(sources, folder);
    var ran = build.Run(Recipes.All, announce: count => Console.Error.WriteLine($"Building {count} pieces of content…"));
    foreach (var mistake in build.Mistakes.Distinct().Order()) Console.Error.WriteLine(mistake);
    if (build.Mistakes.Count > 0) return 1;
    if (ran > 0) Console.Error.WriteLine($"Built in {watch.Elapsed.TotalSeconds:0.0} s.");
    return 0;
}
