namespace ContentBuilder;

/// <summary>Fails the build if a row of the server's tables names an archive that nothing makes. A new kind is one more entry.</summary>
internal sealed class ServedNamesCheck : IRecipe
{
    private static readonly (string Table, Func<TableRow, IEnumerable<string>> Names)[] Kinds =
    [
        .. Collection.ItemIcon.Tables.Select(table => (table, Column("icon"))),
        (Collection.Badge.Table, row => [Collection.Badge.NameOf(row), Collection.Badge.LargeNameOf(row)]),
        (Collection.Banner.Draws, Column("banner")),
        (Collection.Banner.Events, Collection.Banner.NamesOfEvent),
        ("content/server/vr_talks.tsv", Column("talk")),
    ];

    // It makes nothing. But checks only follow a build that had work to do, and a changed table must count as that.
    public IEnumerable<Job> Jobs(Sources sources) => [new("served names", [.. Kinds.Select(kind => kind.Table)], _ => { })];

    public void Check(Sources sources, Shelves built)
    {
        List<string> missing =
        [
            .. from kind in Kinds
               from row in sources.Table(kind.Table)
               from name in kind.Names(row)
               where built.Packed(name) is null
               select row.Mistake($"nothing makes {name}").Message,
        ];
        if (missing.Count > 0) throw new InvalidDataException(string.Join('\n', missing));
    }

    private static Func<TableRow, IEnumerable<string>> Column(string column) => row => row[column] is "" ? [] : [row[column]];
}
