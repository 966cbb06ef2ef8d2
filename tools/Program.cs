/*
 * Reads the command line and runs one task: a build, a draft, a sound report, contact sheets or
 * the icon. The --ids switch is taken out before the arguments are matched, so it may stand
 * anywhere. The commands new and collection first run BuildInto on the usual folder and stop with
 * 1 if it reports mistakes. Arguments that fit no case print the usage as an error and give 2.
 */
using ContentBuilder;
using ContentBuilder.Clothes;
using ContentBuilder.Figures;
using Engine;

const string Usage = """
    Builds content/ into build/content. Only what changed is built.

      content [--ids] [--out FOLDER]    --ids prints each picture's name on it
      content new VIEW [TEMPLATE]       writes a first template with every part that the view asks for
      content sounds FOLDER [PIECE…]    writes the sounds to hear and to see, and measures them
      content cast FOLDER [ID]          draws contact sheets of all characters and their clothes, or of one
      content collection FOLDER         draws contact sheets of all badges, item icons and banners
      content sheets FOLDER…            lays the pictures of each folder side by side, under their names
      content icon                      draws the program's icon anew, which is kept beside its code
    """;

var root = Sources.FindRoot();
var sources = new Sources(root) { PrintsNames = args.Contains("--ids") };
var contentFolder = Path.Combine(root, "build", "content");
Registry.Add(typeof(VeskGame).Assembly);

switch (args.Where(argument => argument != "--ids").ToArray())
{
    case []: return BuildInto(contentFolder);
    case ["--out", var folder]: return BuildInto(folder);
    // The slice lets at most one more word through; without it, FirstOrDefault passes null as the
    // name.
    case ["new", var view, .. { Length: <= 1 } name]:
        if (BuildInto(contentFolder) != 0) return 1;
        return ContentBuilder.Templates.Draft.Create(sources, contentFolder, view, name.FirstOrDefault());
    case ["sounds", var folder, .. var pieces]: return new ContentBuilder.Sound.SoundReport(sources, folder).Print(pieces);
    case ["cast", var folder]:
        new ContactSheets(new Cast(sources), folder).WriteCast();
        new ClothesSheets(sources, new Cast(sources), folder).WriteAll();
        return 0;
    // An ID that is no whole number fails the guard and ends in the default case.
    case ["cast", var folder, var number] when int.TryParse(number, out var id):
        new ContactSheets(new Cast(sources), folder).WriteCharacter(id);
        new ClothesSheets(sources, new Cast(sources), folder).WriteCharacter(id);
        return 0;
    case ["collection", var folder]:
        if (BuildInto(contentFolder) != 0) return 1;
        ContentBuilder.Collection.CollectionSheets.Write(sources, new Shelves(contentFolder), folder);
        return 0;
    case ["sheets", .. { Length: > 0 } folders]:
        foreach (var folder in folders) LabelledSheets.Write(sources, folder);
        return 0;
    case ["icon"]:
        ProgramIcon.Write(sources);
        return 0;
    case ["--help" or "-h"]:
        Console.WriteLine(Usage);
        return 0;
    default:
        Console.Error.WriteLine(Usage);
        return 2;
}

int BuildInto(string folder)
{
    var progress = new Progress();
    // The build gets its own Sources, because BuiltFolder must name the folder that is being
    // filled, which --out can change.
    var build = new Build(new Sources(root) { PrintsNames = sources.PrintsNames, BuiltFolder = folder }, folder);
    if (build.Run(Recipes.All, progress) > 0) progress.End();
    // Sorted and without repeats, so the list reads the same in whatever order the mistakes came.
    foreach (var mistake in build.Mistakes.Distinct().Order()) Console.Error.WriteLine(mistake);
    return build.Mistakes.Count > 0 ? 1 : 0;
}
