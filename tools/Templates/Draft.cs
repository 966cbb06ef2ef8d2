/*
 * Writes a starter template for a view by asking the view itself what it lacks. Create checks the
 * names and writes the file; Write boots a temporary host and repeats a cycle in which Source
 * turns the parts known so far into text, Probe loads that text and runs the view on it, and newly
 * missing parts join the list. The cycle ends when a probe finds nothing new. The text of the last
 * state is the result.
 */
using System.Text;
using Engine;
using ZevLib.SpriteStudioEngine.Utility;

namespace ContentBuilder.Templates;

/// <summary>A first template for a view: every part that the view asks for, as captioned boxes in a grid.</summary>
internal sealed class Draft(Type view, string name, Theme theme)
{
    private const string Box = " picture=$ui_card_inset";

    /// <summary>
    /// Grows with each probe. Source reads it anew each time, so a later draft contains what the
    /// earlier probes found.
    /// </summary>
    private readonly List<MissingPart> parts = [];

    /// <summary>The command <c>content new</c>. The template is named like the view without its "ViewS", unless a name is given.</summary>
    /// <returns>The exit code.</returns>
    public static int Create(Sources sources, string contentFolder, string viewName, string? name)
    {
        name ??= viewName.StartsWith("ViewS", StringComparison.Ordinal) ? viewName["ViewS".Length..] : viewName;
        var view = typeof(TagManager).Assembly.GetTypes()
            .FirstOrDefault(type => type.Name == viewName && type.IsSubclassOf(typeof(TagManager)));
        var builtIn = Path.Combine(contentFolder, Output.BuiltInFolder);
        if (view is null) return Refuse($"No view is called {viewName}.");
        if (name.AsSpan().ContainsAny("/\\. ")) return Refuse($"{name} cannot be the name of a template.");
        if (Shelf.OfFolder(builtIn).Has(name)) return Refuse($"There is a {name} already.");

        var path = $"content/templates/{name}{TreeText.Extension}";
        if (File.Exists(sources.FullPath(path))) return Refuse($"There is a {path} already.");
        // The draft is finished before the file is opened, so a view that throws while it is
        // probed leaves no template behind.
        File.WriteAllText(sources.FullPath(path), new Draft(view, name, Theme.Read(sources)).Write(builtIn));
        Console.WriteLine($"Wrote {path}. What the screen asks for itself, and the buttons that it only listens to, are yours to add.");
        return 0;
    }

    /// <summary>What stands in a widget or a row is only asked for once that exists, so the view runs until nothing new turns up.</summary>
    public string Write(string builtInFolder)
    {
        var data = Directory.CreateTempSubdirectory("solumea-draft-");
        using (var host = new Host(new HostOptions { BuiltInFolder = builtInFolder, DataFolder = data.FullName }))
        {
            // For the resident managers. No frame runs, so the game never starts.
            host.World.LoadScene(ZevLibDefine.BOOT_SCENE);
            while (Probe(host.BuiltIn) is [_, ..] found) parts.AddRange(found);
        }

        // Only here has the host been disposed of, at the end of the block above, so it no longer
        // works in this folder.
        data.Delete(recursive: true);
        return Source();
    }

    private static int Refuse(string reason)
    {
        Console.Error.WriteLine(reason);
        return 1;
    }

    /// <summary>
    /// The same tag may be asked for in two different rows, so the container counts too. Probe
    /// compares by this pair; a part that is reported again although it was drafted is not new, and
    /// cannot keep the loop in Write going.
    /// </summary>
    private static (string, string) Identity(MissingPart part) => (part.Within, part.Tag);

    /// <summary>
    /// Parts inside a list or pages name this as their Within, so the row must be written under the
    /// same name: a list "item" gets "itemRow".
    /// </summary>
    private static string RowOf(MissingPart list) => list.Name + (list.Kind == PartKind.List ? "Row" : "Page");

    /// <summary>
    /// Rounded up to a grid that is about square: 4 parts give 2 columns, 5 give 3.
    /// </summary>
    private static string Columns(int count) => count == 0 ? "" : $" columns={Math.Ceiling(Math.Sqrt(count))}";

    /// <returns>What the view misses in the draft so far.</returns>
    private List<MissingPart> Probe(Shelf shelf)
    {
        var template = (GameObject)TreeLoader.Load(Shapes.Expand(TreeText.Parse(Source(), name), theme), shelf);
        return [.. ViewProbe.Run(view, template).ExceptBy(parts.Select(Identity), Identity)];
    }

    private string Source()
    {
        var text = new StringBuilder($"# Made for {view.Name}.\nscreen {name}\n  use paper\n");
        var unwritten = parts.ToList();
        WriteInside("  group parts inset=16", within: "", depth: 2);
        // A set that the theme lacks is added once, even if several parts use it.
        foreach (var set in parts.Where(part => part.Kind == PartKind.Cells && !theme.Has("set", part.Name)).DistinctBy(part => part.Name))
            text.Append($"\nset {set.Name} pictures=[$ui_card_inset]\n");
        return text.ToString();

        void WriteInside(string line, string within, int depth)
        {
            var inside = unwritten.FindAll(part => part.Within == within);
            // Taken out before any of them is written, so that no part is written twice.
            unwritten.RemoveAll(inside.Contains);
            text.Append(line).Append(Columns(inside.Count)).Append('\n');
            foreach (var part in inside) WritePart(part, depth);
        }

        void WritePart(MissingPart part, int depth)
        {
            var indent = new string(' ', 2 * depth);
            var line = $"{indent}{part.Kind.ToString().ToLowerInvariant()} {part.Tag}{SettingsOf(part)}";
            if (part.Kind is PartKind.List or PartKind.Pages)
            {
                // The row is one level below its list and the parts two levels, hence depth + 2.
                // The column count is appended to the end of this text, so it applies to the row
                // and not to the list.
                var row = part.Kind == PartKind.List ? $"row {RowOf(part)} height=88" : $"page {RowOf(part)}";
                WriteInside($"{line}\n{indent}  {row} picture=$ui_row", RowOf(part), depth + 2);
                return;
            }

            // Must be decided before WriteInside, which removes the inner parts from unwritten;
            // afterwards each box would seem empty and get a caption.
            var isEmptyBox = SettingsOf(part) == Box && !unwritten.Exists(other => other.Within == part.Name);
            WriteInside(line, part.Name, depth + 1);
            if (isEmptyBox || part.Kind == PartKind.Button) text.Append($"{indent}  text caption font=16 \"{part.Tag}\"\n");
        }
    }

    /// <summary>
    /// Sample values that let a part show something before it is designed. Kinds that get Box are
    /// also recognised by that very text in WritePart, so adding a setting to one of them would
    /// cost it its caption.
    /// </summary>
    private static string SettingsOf(MissingPart part) => part.Kind switch
    {
        PartKind.Group or PartKind.Panel or PartKind.Image => Box,
        PartKind.Button => " look=card",
        PartKind.Text => $" font=16 \"{part.Tag}\"",
        PartKind.Input or PartKind.Dropdown => $" left=0 right=0 font=16 \"{part.Tag}\"",
        PartKind.Digits => " max=8 \"123\"",
        PartKind.Cells => " size=48",
        PartKind.Slider => " look=exp value=0.5",
        PartKind.Tabs => " height=54 \"1\" \"2\" \"3\" \"4\"",
        _ => "",
    };
}
