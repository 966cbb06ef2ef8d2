using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The SQLite file. Statements name their values <c>$1</c>, <c>$2</c>… and are prepared once.</summary>
internal sealed class Store : IDisposable
{
    public const string FileName = "server.db";

    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> prepared = [];
    private readonly SemaphoreSlim turn = new(1);

    public Store(string path)
    {
        connection = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        // FULL: an answer that has left the server survives a power cut.
        Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON");
        var done = First("PRAGMA user_version", row => row.GetInt32(0));
        for (var step = done; step < Schema.Steps.Length; step++)
        {
            Run($"BEGIN; {Schema.Steps[step]} PRAGMA user_version = {step + 1}; COMMIT");
        }
    }

    /// <summary>Whether the running transaction has written a row.</summary>
    public bool HasChanges { get; private set; }

    /// <summary>Runs the work alone and as a whole: an exception undoes all of it.</summary>
    public async Task<T> TransactAsync<T>(Func<T> work)
    {
        await turn.WaitAsync();
        try
        {
            Run("BEGIN IMMEDIATE");
            HasChanges = false;
            var result = work();
            Run("COMMIT");
            return result;
        }
        // A full disk rolls back by itself.
        catch when (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
        {
            Run("ROLLBACK");
            throw;
        }
        finally
        {
            turn.Release();
        }
    }

    public void Run(string sql, params ReadOnlySpan<object> values) => HasChanges |= Command(sql, values).ExecuteNonQuery() > 0;

    /// <summary>Runs an INSERT and returns the new row's id.</summary>
    public int Insert(string sql, params ReadOnlySpan<object> values)
    {
        Run(sql, values);
        return (int)SQLitePCL.raw.sqlite3_last_insert_rowid(connection.Handle);
    }

    public List<T> All<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object> values)
    {
        using var row = Command(sql, values).ExecuteReader();
        List<T> rows = [];
        while (row.Read()) rows.Add(read(row));
        return rows;
    }

    public T? First<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object> values) =>
        All(sql, read, values).FirstOrDefault();

    /// <summary>The number that a query gives; 0 when it finds no row.</summary>
    public int Number(string sql, params ReadOnlySpan<object> values) => First(sql, row => row.GetInt32(0), values);

    public void Dispose()
    {
        turn.Wait();
        connection.Dispose();
        turn.Release();
    }

    private SqliteCommand Command(string sql, ReadOnlySpan<object> values)
    {
        if (!prepared.TryGetValue(sql, out var command))
        {
            prepared[sql] = command = new(sql, connection);
            for (var i = 1; i <= values.Length; i++) command.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" });
        }
        for (var i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i];
        return command;
    }
}
