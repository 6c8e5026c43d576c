using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>
/// The file in which the preferences lie. A damaged one is kept aside and the last good copy takes its place. Only one game at a time
/// has it open.
/// </summary>
sealed class SaveFile
{
    const string name = "saves.db", copyName = "saves copy.db";

    readonly string folder;
    readonly SqliteConnection connection;
    readonly ValueCode code;

    public Dictionary<string, object> Plain { get; } = [];
    public Dictionary<string, object> Protected { get; } = [];

    /// <summary>What the player should know, if something was lost.</summary>
    public string? Notice { get; private set; }

    SaveFile(string folder)
    {
        this.folder = folder;
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = Path.Combine(folder, name), Pooling = false, DefaultTimeout = 2 }.ToString());
        try
        {
            connection.Open();
            Run("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 0;");
            if (Ask("PRAGMA quick_check(1)") is not "ok") throw new SqliteException("the file is damaged", SQLitePCL.raw.SQLITE_CORRUPT);

            Run("""
                BEGIN IMMEDIATE;
                CREATE TABLE IF NOT EXISTS preference (store INTEGER, key TEXT, kind INTEGER, value, PRIMARY KEY (store, key)) WITHOUT ROWID;
                CREATE TABLE IF NOT EXISTS installation (name TEXT PRIMARY KEY, value) WITHOUT ROWID;
                INSERT OR IGNORE INTO installation VALUES ('cover', randomblob(32));
                COMMIT;
                """);
            code = new ValueCode((byte[])Ask("SELECT value FROM installation WHERE name = 'cover'")!);
            ReadAll();
            MakeCopy(); // it has just been found whole
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    public static SaveFile Open(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new SaveFile(folder);
        }
        catch (Exception e) when (e is InvalidCastException or InvalidOperationException
                                  or SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB or SQLitePCL.raw.SQLITE_ERROR })
        {
            return OpenCopy(folder);
        }
    }

    /// <summary>All or nothing.</summary>
    public void Write(List<PreferenceChange> changes)
    {
        using var transaction = connection.BeginTransaction();
        using var set = connection.CreateCommand();
        using var delete = connection.CreateCommand();
        set.CommandText = "INSERT OR REPLACE INTO preference VALUES ($store, $key, $kind, $value)";
        delete.CommandText = "DELETE FROM preference WHERE store = $store AND key = $key";
        SqliteParameter store = new("$store", SqliteType.Integer), key = new("$key", SqliteType.Text), kind = new("$kind", SqliteType.Integer), value = new() { ParameterName = "$value" };
        set.Parameters.AddRange([store, key, kind, value]);
        delete.Parameters.AddRange([new SqliteParameter("$store", SqliteType.Integer), new SqliteParameter("$key", SqliteType.Text)]);
        foreach (var change in changes)
            if (change.Value is null)
            {
                (delete.Parameters[0].Value, delete.Parameters[1].Value) = (change.IsProtected ? 1 : 0, change.Key);
                delete.ExecuteNonQuery();
            }
            else
            {
                (store.Value, key.Value) = (change.IsProtected ? 1 : 0, change.Key);
                (kind.Value, value.Value) = code.Write(change);
                set.ExecuteNonQuery();
            }
        transaction.Commit();
    }

    /// <summary>Brings what was written behind the file into it. The disk may take its time for that.</summary>
    public void Tidy() => Run("PRAGMA wal_checkpoint(TRUNCATE)");

    /// <summary>Leaves a good copy behind.</summary>
    public void Close()
    {
        MakeCopy();
        connection.Dispose();
    }

    void MakeCopy()
    {
        string copy = Path.Combine(folder, copyName), unfinished = copy + ".new";
        try
        {
            File.Delete(unfinished);
            using var command = connection.CreateCommand();
            command.CommandText = "VACUUM INTO $file";
            command.Parameters.AddWithValue("$file", unfinished);
            command.ExecuteNonQuery();
            File.Move(unfinished, copy, overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The saves could not be copied: {e.Message}");
        }
    }

    static SaveFile OpenCopy(string folder)
    {
        string path = Path.Combine(folder, name), copy = Path.Combine(folder, copyName);
        string aside = Path.Combine(folder, $"damaged {TimeProvider.System.GetLocalNow():yyyy-MM-dd HH.mm.ss}.db");
        foreach (string part in new[] { "", "-wal", "-shm" })
            if (File.Exists(path + part)) File.Move(path + part, aside + part, overwrite: true);

        string kept = $"It is kept as '{Path.GetFileName(aside)}'.";
        if (File.Exists(copy))
        {
            File.Copy(copy, path);
            try
            {
                return new SaveFile(folder) { Notice = $"The save was damaged. The copy from {File.GetLastWriteTime(copy):g} has taken its place. {kept}" };
            }
            catch (SqliteException)
            {
                File.Delete(path);
            }
        }
        return new SaveFile(folder) { Notice = $"The save was damaged and there is no copy of it, so the game starts anew. {kept}" };
    }

    void ReadAll()
    {
        using var command = connection.CreateCommand();
        command.CommandText = "SELECT store, key, kind, value FROM preference";
        using var row = command.ExecuteReader();
        while (row.Read())
        {
            bool isProtected = row.GetInt32(0) == 1;
            string key = row.GetString(1);
            if (code.Read(isProtected, key, row.GetInt32(2), row.GetValue(3)) is { } value) (isProtected ? Protected : Plain)[key] = value;
            else Log.Warning($"The preference '{key}' is damaged and counts as absent");
        }
    }

    void Run(string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }

    object? Ask(string text)
    {
        using var command = connection.CreateCommand();
        command.CommandText = text;
        return command.ExecuteScalar();
    }
}
