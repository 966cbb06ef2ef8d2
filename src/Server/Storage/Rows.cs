using System.Collections;
using System.Reflection;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>One player's rows of a table, whatever their type.</summary>
internal interface IRows
{
    void Save();

    void Clear();
}

/// <summary>
/// One player's rows of a table, as objects whose fields are named like the columns. They are read on first use; rules change
/// them in place, and <see cref="Save"/> writes those that differ.
/// </summary>
internal sealed class Rows<T>(Store store, string table, int nuid, string owner = "nuid") : IEnumerable<T>, IRows where T : class, new()
{
    // Each row type has one table, which looks the same in every store.
    private static Layout? knownLayout;

    private List<(T Row, object[] Stored)>? loaded;

    private Layout Columns => knownLayout ??= new(store, table, owner);
    private List<(T Row, object[] Stored)> Loaded => loaded ??= store.All(Columns.Select, Columns.Read, nuid);

    public int Count => Loaded.Count;

    public T? Find(Func<T, bool> match) => Loaded.Find(entry => match(entry.Row)).Row;

    /// <summary>Inserts at once, which gives the row its id and its owner.</summary>
    public T Add(T row)
    {
        var rows = Loaded;
        Columns.Owner.SetValue(row, nuid);
        var values = Columns.ValuesOf(row);
        values[0] = store.Insert(Columns.Insert, values.AsSpan(1));
        Columns.Id.SetValue(row, values[0]);
        rows.Add((row, values));
        return row;
    }

    public void Remove(T row) => RemoveAll(other => other == row);

    public void RemoveAll(Func<T, bool> match)
    {
        foreach (var entry in Loaded.FindAll(entry => match(entry.Row)))
        {
            store.Run(Columns.Delete, entry.Stored[0]);
            Loaded.Remove(entry);
        }
    }

    public void Clear() => RemoveAll(_ => true);

    public void Save()
    {
        foreach (var (row, stored) in loaded ?? [])
        {
            var values = Columns.ValuesOf(row);
            if (!values.SequenceEqual(stored)) store.Run(Columns.Update, values);
        }
    }

    public IEnumerator<T> GetEnumerator() => Loaded.Select(entry => entry.Row).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>The statements of a table whose first column is <c>id</c>.</summary>
    private sealed class Layout
    {
        private readonly FieldInfo[] fields;

        public Layout(Store store, string table, string owner)
        {
            var names = store.All("SELECT name FROM pragma_table_info($1)", row => row.GetString(0), table);
            fields = [.. names.Select(name => typeof(T).GetField(name) ?? throw new MissingFieldException(typeof(T).Name, name))];
            Owner = fields[names.IndexOf(owner)];
            var rest = names[1..];
            Select = $"SELECT * FROM {table} WHERE {owner} = $1 ORDER BY id";
            Insert = $"INSERT INTO {table} VALUES (NULL, {string.Join(", ", rest.Select((_, i) => $"${i + 1}"))})";
            Update = $"UPDATE {table} SET {string.Join(", ", rest.Select((name, i) => $"{name} = ${i + 2}"))} WHERE id = $1";
            Delete = $"DELETE FROM {table} WHERE id = $1";
        }

        public FieldInfo Id => fields[0];
        public FieldInfo Owner { get; }
        public string Select { get; }
        public string Insert { get; }
        public string Update { get; }
        public string Delete { get; }

        public object[] ValuesOf(T row) => Array.ConvertAll(fields, field => field.GetValue(row)!);

        public (T Row, object[] Stored) Read(SqliteDataReader reader)
        {
            var (row, values) = (new T(), new object[fields.Length]);
            for (var i = 0; i < fields.Length; i++)
            {
                // Nearly all cells are numbers, and the reader would make three native calls for each.
                values[i] = fields[i].FieldType == typeof(int) ? SQLitePCL.raw.sqlite3_column_int(reader.Handle, i) : reader.GetValue(i);
                fields[i].SetValue(row, values[i]);
            }
            return (row, values);
        }
    }
}
