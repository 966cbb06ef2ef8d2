using Microsoft.Data.Sqlite;
using static SQLitePCL.raw;

namespace Server;

/// <summary>Keeps the file of the accounts sound: checks it, keeps its last good copy, and goes back to that after damage.</summary>
internal static class StoreFile
{
    public const string LastCopy = ".bak";

    private const int Sector = 512;

    /// <summary>After a crash these lie beside the file, and hold its newest changes.</summary>
    private static readonly string[] Journals = ["-wal", "-shm"];

    public static SqliteConnection Connect(string path, SqliteOpenMode mode = SqliteOpenMode.ReadWriteCreate) =>
        new(new SqliteConnectionStringBuilder { DataSource = path, Mode = mode, Pooling = false }.ToString());

    /// <summary>Sees to it that a sound file lies at the path: the one that is there, its copy, or at the first start a new one.</summary>
    /// <returns>Whether it went back to the copy.</returns>
    /// <exception cref="IOException">Names the file and what the player can do. Nothing was replaced.</exception>
    public static bool Prepare(string path, Action<string> log)
    {
        foreach (var suffix in Journals.Prepend("")) PrivateFiles.Demand(path + suffix, FileAccess.ReadWrite);
        if (IsSound(path)) return false;

        var copy = path + LastCopy;
        PrivateFiles.Demand(copy, FileAccess.Read);
        string[] found = [.. new[] { path, copy }.Where(File.Exists)];
        if (found is not [] && !IsSound(copy))
        {
            throw new IOException(
                $"The progress in {string.Join(" and ", found)} is damaged, and there is no good copy. Put back a backup of your own, "
                + "or move what is damaged out of the folder to start a new game.");
        }

        // The journals go first: SQLite would play them into whichever file it finds under the name.
        foreach (var file in Journals.Append("").Select(suffix => path + suffix).Where(File.Exists)) PrivateFiles.SetAside(file);
        if (found is [])
        {
            PrivateFiles.Replace(path, WriteHeader);
            return false;
        }

        PrivateFiles.Replace(path, beside => File.WriteAllBytes(beside, File.ReadAllBytes(copy)));
        log($"{Path.GetFileName(path)} was damaged or missing. The game goes on from its last good copy.");
        return true;
    }

    /// <summary>Replaces the last good copy, unless the file has been damaged since. A failure costs only that, and is logged.</summary>
    public static void KeepCopy(SqliteConnection connection, Action<string> log)
    {
        try
        {
            if (!PassesCheck(connection)) throw new IOException("the file is damaged");

            // The checkpoint keeps the file from being older than its copy, should the journal get lost.
            Ask(connection, "PRAGMA wal_checkpoint");
            PrivateFiles.Replace(connection.DataSource + LastCopy, beside =>
            {
                using var command = new SqliteCommand("VACUUM INTO $1", connection);
                command.Parameters.AddWithValue("$1", beside);
                command.ExecuteNonQuery();
            });
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            log($"No copy of {connection.DataSource} was made: {error.Message}");
        }
    }

    // A new file never lies there empty, so an empty one is always damage.
    private static void WriteHeader(string path)
    {
        using var connection = Connect(path);
        connection.Open();
        Ask(connection, "PRAGMA journal_mode = OFF; PRAGMA synchronous = OFF; PRAGMA user_version = 0");
    }

    private static bool IsSound(string path)
    {
        // SQLite takes an empty file for a new one, and fills up a last page that is cut off.
        if (new FileInfo(path) is not { Exists: true, Length: > 0 and var length } || length % Sector != 0) return false;
        try
        {
            using var connection = Connect(path, SqliteOpenMode.ReadOnly);
            connection.Open();
            return PassesCheck(connection);
        }
        catch (SqliteException error) when (IsDamage(error))
        {
            return false;
        }
    }

    // Not the quick check: only this one compares rows with their indexes, and so finds a changed digit in an account's key.
    private static bool PassesCheck(SqliteConnection connection) => Ask(connection, "PRAGMA integrity_check(1)") is "ok";

    /// <summary>A full disk or a folder that cannot be written says nothing against the file.</summary>
    private static bool IsDamage(SqliteException error) =>
        error.SqliteErrorCode is SQLITE_CORRUPT or SQLITE_NOTADB or SQLITE_ERROR || error.SqliteExtendedErrorCode == SQLITE_IOERR_READ;

    private static object? Ask(SqliteConnection connection, string sql)
    {
        using var command = new SqliteCommand(sql, connection);
        return command.ExecuteScalar();
    }
}
