/*
 * Reads the server's SQLite file directly, so that tests can judge what was stored without
 * trusting the server's answers. Mismatches and Dump both build their SQL and pass it to Rows,
 * which opens a connection for that one query and returns each row as text.
 */
using Microsoft.Data.Sqlite;

namespace Server.Tests;

/// <summary>Looks into a server's file from outside.</summary>
internal static class Ledger
{
    /// <summary>
    /// Each name serves both as a column of players and as a value of ledger.currency, so the two
    /// must be spelled alike.
    /// </summary>
    private static readonly string[] Currencies = ["coins", "follow_points", "paid_jewels", "free_jewels"];

    /// <summary>How many balances differ from the sum of their entries in the ledger.</summary>
    public static int Mismatches(string dataFolder) => Currencies.Sum(currency => Rows(
        dataFolder,
        $"""
        SELECT nuid FROM players LEFT JOIN (SELECT nuid, sum(amount) AS booked FROM ledger WHERE currency = '{currency}' GROUP BY nuid)
        USING (nuid) WHERE {currency} != coalesce(booked, 0)
        """).Count);

    /// <summary>Every row of every table but those named.</summary>
    public static List<string> Dump(string dataFolder, params string[] except) =>
    [
        .. Rows(dataFolder, "SELECT name FROM sqlite_schema WHERE type = 'table'").Except(except)
            .SelectMany(table => Rows(dataFolder, $"SELECT '{table}', * FROM {table}")),
    ];

    public static List<string> Rows(string dataFolder, string sql)
    {
        // Without pooling the file is released on return, so the caller can delete the folder.
        using var connection = new SqliteConnection($"Data Source={Path.Combine(dataFolder, Store.FileName)};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        using var row = command.ExecuteReader();
        List<string> rows = [];
        while (row.Read())
        {
            var cells = Enumerable.Range(0, row.FieldCount).Select(i => row[i] is byte[] bytes ? Convert.ToBase64String(bytes) : row[i]);
            rows.Add(string.Join('|', cells));
        }
        return rows;
    }
}
