using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Server;

/// <summary>The SQLite file and the one thread that works on it. Statements name their values <c>$1</c>, <c>$2</c>…</summary>
internal sealed class Store : IDisposable
{
    public const string FileName = "server.db";

    private const int MaxTurnsPerCommit = 32;

    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> prepared = [];
    private readonly BlockingCollection<Turn> waiting = [];
    private readonly Thread thread;
    private readonly Action<string> logDamage;

    /// <exception cref="IOException">The file is damaged beyond help, or cannot be written. Says what the player can do.</exception>
    public Store(string path, Action<string> logDamage)
    {
        this.logDamage = logDamage;
        connection = StoreFile.Connect(path);
        try
        {
            WasRestored = StoreFile.Prepare(path, logDamage);
            Open();
            HadAccounts = Number("SELECT EXISTS (SELECT 1 FROM accounts)") == 1;
        }
        catch (SqliteException error)
        {
            connection.Dispose();
            throw new IOException($"The accounts in {path} cannot be opened: {error.Message} See that its folder is writable and has room.");
        }
        thread = new(Work) { Name = "Store", IsBackground = true };
        thread.Start();
    }

    /// <summary>Whether the start went back to the last good copy.</summary>
    public bool WasRestored { get; }

    /// <summary>Whether anyone had registered before the start.</summary>
    public bool HadAccounts { get; }

    /// <summary>Whether the running work has written a row.</summary>
    public bool HasChanges { get; private set; }

    // A full disk may end the transaction by itself.
    private bool IsInTransaction => SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0;

    /// <summary>Runs the work alone and as a whole: an exception undoes all of it. Ends when its changes are on the disk.</summary>
    public async Task<T> TransactAsync<T>(Func<T> work)
    {
        var turn = new Turn(() => work());
        waiting.Add(turn);
        return (T)(await turn.End.Task)!;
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
        waiting.CompleteAdding();
        thread.Join();
        connection.Dispose();
    }

    private void Open()
    {
        connection.Open();
        // An answer that has left the server survives a power cut. macOS empties the drive's own cache only for fullfsync.
        Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA fullfsync = ON");
        Run("PRAGMA foreign_keys = ON; PRAGMA temp_store = MEMORY");
        Run("BEGIN IMMEDIATE");
        var version = Number("PRAGMA user_version");
        foreach (var step in Schema.Steps.Skip(version)) Run(step);

        // Written even where it stays the same, so that a file which takes no writes stops the start and not the first login.
        Run($"PRAGMA user_version = {Math.Max(version, Schema.Steps.Length)}");
        Run("COMMIT");
    }

    // The copy at the end is the one that holds a newcomer's first day. After a crash, the next start makes up for it.
    private void Work()
    {
        StoreFile.KeepCopy(connection, logDamage);
        Serve();
        StoreFile.KeepCopy(connection, logDamage);
    }

    // Waiting for the disk takes longer than any rule, so the turns that are waiting anyway share one commit.
    private void Serve()
    {
        foreach (var first in waiting.GetConsumingEnumerable())
        {
            List<Turn> turns = [first];
            while (turns.Count < MaxTurnsPerCommit && waiting.TryTake(out var next)) turns.Add(next);
            try
            {
                Commit(turns);
                foreach (var turn in turns) turn.Finish();
            }
            catch (Exception error)
            {
                foreach (var turn in turns) turn.End.SetException(error);
            }
        }
    }

    private void Commit(List<Turn> turns)
    {
        try
        {
            Run("BEGIN IMMEDIATE");
            foreach (var turn in turns) Take(turn);
            Run("COMMIT");
        }
        finally
        {
            if (IsInTransaction) Run("ROLLBACK");
        }
    }

    private void Take(Turn turn)
    {
        Run("SAVEPOINT turn");
        HasChanges = false;
        try
        {
            turn.Result = turn.Work();
        }
        catch (Exception error) when (IsInTransaction)
        {
            Run("ROLLBACK TO turn");
            turn.Error = error;
        }
        Run("RELEASE turn");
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

    /// <summary>One caller's work. Even its failure is held back until the commit, since it may rest on an earlier turn.</summary>
    private sealed record Turn(Func<object?> Work)
    {
        public TaskCompletionSource<object?> End { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
        public object? Result { get; set; }
        public Exception? Error { get; set; }

        public void Finish()
        {
            if (Error == null) End.SetResult(Result);
            else End.SetException(Error);
        }
    }
}
