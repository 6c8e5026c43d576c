using System.Globalization;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Engine;

/// <summary>
/// A file with preferences. Every change updates a timestamp and a checksum of all values, so that a single wrong bit is noticed. A file
/// without a checksum, from an older game or changed by hand, counts as intact if everything in it is readable.
/// </summary>
sealed class SaveDatabase : IDisposable
{
    /// <summary>The version of the file format. Files with a higher one are not changed.</summary>
    const int format = 1;

    const int keepJournalOnClose = 1006, hasMoved = 20;

    readonly string path;
    readonly SqliteConnection connection;
    readonly Dictionary<(bool IsProtected, string Key), ulong> sums = [];
    byte[]? cover;
    ValueCode? code;
    ulong sum;
    bool isPrepared;

    public Dictionary<string, object> Plain { get; } = [];
    public Dictionary<string, object> Protected { get; } = [];
    public int Count => Plain.Count + Protected.Count;
    public PreferenceChange[] All =>
    [
        .. Plain.Select(static entry => new PreferenceChange(false, entry.Key, entry.Value)),
        .. Protected.Select(static entry => new PreferenceChange(true, entry.Key, entry.Value)),
    ];

    /// <summary>The keys of unreadable values.</summary>
    public List<string> Damaged { get; } = [];

    /// <summary>True if the checksum matches: the file is as it was written.</summary>
    public bool IsWhole { get; private set; }

    /// <summary>True if nothing was ever written to the file.</summary>
    public bool IsNew { get; private set; }

    /// <summary>The time of the last change in ticks (UTC). It always increases. 0 if it is unknown.</summary>
    public long SavedAt { get; private set; }

    /// <summary>False if the file, or the log that belongs to it, was deleted, moved or replaced since it was opened.</summary>
    public bool IsInPlace => File.Exists(path) && (!isPrepared || File.Exists(path + "-wal"))
        && (Control(connection.Handle!, null, hasMoved, out int isElsewhere) != raw.SQLITE_OK || isElsewhere == 0);

    static bool IsDamage(SqliteException e) =>
        e.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB or raw.SQLITE_ERROR
            || e.SqliteExtendedErrorCode is raw.SQLITE_IOERR_READ or raw.SQLITE_IOERR_SHORT_READ;

#pragma warning disable RS0030 // saves need the real date, not that of the game's clock
    static long Now => DateTime.UtcNow.Ticks;
#pragma warning restore RS0030

    /// <summary>Reads the file. Nothing on disk is changed until <see cref="Use"/> is called.</summary>
    public SaveDatabase(string path)
    {
        this.path = path;
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false, DefaultTimeout = 2 }.ToString());
        try
        {
            connection.Open();
            raw.sqlite3_db_config(connection.Handle, keepJournalOnClose, 1, out _);
            Run("PRAGMA locking_mode = EXCLUSIVE");
            IsWhole = ReadAll();
        }
        catch (SqliteException e) when (IsDamage(e))
        {
            // values that were read before are kept
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Allows the game to write to the file.</summary>
    public void Use()
    {
        try
        {
            raw.sqlite3_db_config(connection.Handle, keepJournalOnClose, 0, out _);
            Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA wal_autocheckpoint = 0;");
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>Writes all changes in one transaction.</summary>
    public void Write(IReadOnlyCollection<PreferenceChange> changes)
    {
        using var transaction = connection.BeginTransaction();
        Prepare();
        using var set = Command("INSERT OR REPLACE INTO preference VALUES ($store, $key, $kind, $value)", "$store", "$key", "$kind", "$value");
        using var delete = Command("DELETE FROM preference WHERE store = $store AND key = $key", "$store", "$key");
        var newSum = sum;
        var newSums = new List<ulong>(changes.Count);
        foreach (var change in changes)
        {
            ulong one = 0;
            if (change.Value is null) Run(delete, change.IsProtected ? 1 : 0, change.Key);
            else
            {
                var (kind, value) = code!.Write(change);
                Run(set, change.IsProtected ? 1 : 0, change.Key, kind, value);
                one = SumOf(change.IsProtected, change.Key, kind, value);
            }
            newSums.Add(one);
            newSum += one - sums.GetValueOrDefault((change.IsProtected, change.Key));
        }
        long now = Math.Max(Now, SavedAt + 1);
        using var state = Command("INSERT OR REPLACE INTO installation VALUES ('state', $state)", "$state");
        Run(state, StateText(now, newSum));
        transaction.Commit();

        SavedAt = now;
        sum = newSum;
        isPrepared = true;
        foreach (var (change, one) in changes.Zip(newSums)) sums[(change.IsProtected, change.Key)] = one;
    }

    /// <summary>Moves the content of the write-ahead log into the file. This may take a while.</summary>
    public void Tidy() => Run("PRAGMA wal_checkpoint(TRUNCATE)");

    /// <summary>
    /// Creates a file with these values and reads it again to check it. A power failure after this call does not harm it. If it fails,
    /// for example on a full disk, nothing is left of it.
    /// </summary>
    public static void Create(string path, IReadOnlyCollection<PreferenceChange> values)
    {
        string log = path + "-wal";
        File.Delete(path);
        try
        {
            using (var next = new SaveDatabase(path))
            {
                next.Run("PRAGMA journal_mode = OFF"); // needs no more space than the file
                next.Write(values);
                next.Use();
            }
            File.Delete(log); // the check must not read what will not stay
            using (var written = new SaveDatabase(path))
                if (!written.IsWhole || written.Count != values.Count) throw new IOException("what was written is not what was read");
            File.Delete(log); // empty: reading leaves it
            using var file = File.OpenHandle(path, FileMode.Open, FileAccess.ReadWrite);
            RandomAccess.FlushToDisk(file);
        }
        catch
        {
            foreach (string part in new[] { log, path })
                if (File.Exists(part)) File.Delete(part);
            throw;
        }
    }

    public void Dispose() => connection.Dispose();

    bool ReadAll()
    {
        IsNew = Ask("SELECT count(*) FROM sqlite_schema") is 0L;
        if (IsNew) return true;

        string[] state = (Ask("SELECT value FROM installation WHERE name = 'state'") as string ?? "").Split(' ');
        if (Ask("PRAGMA user_version") is long and > format && int.TryParse(state[0], out int written) && written > format)
            throw new NotSupportedException("The save comes from a newer game");

        bool isSound = ReadValues();
        if (Ask("PRAGMA quick_check(1)") is not "ok") return false;
        if (state is not [_, var time, _])
        {
            // The triggers are there, so another program has changed the values.
            if (Ask("SELECT 1 FROM sqlite_schema WHERE name = 'inserted'") is not null) SavedAt = Now;
            return isSound;
        }
        SavedAt = long.TryParse(time, out long at) ? at : 0;
        return string.Join(' ', state) == StateText(SavedAt, sum);
    }

    /// <summary>Returns false if any value is unreadable.</summary>
    bool ReadValues()
    {
        if (Ask("SELECT value FROM installation WHERE name = 'cover'") is byte[] { Length: ValueCode.CoverLength } found) Cover(found);
        var reader = code ?? new ValueCode(new byte[ValueCode.CoverLength]);
        using var command = Command("SELECT store, key, kind, value FROM preference");
        using var row = command.ExecuteReader();
        bool isSound = code is not null;
        while (row.Read())
        {
            if (row.GetValue(0) is not (long and (0 or 1) and var store) || row.GetValue(1) is not string key || row.GetValue(2) is not long kind)
            {
                isSound = false;
                continue;
            }
            bool isProtected = store == 1;
            sum += sums[(isProtected, key)] = SumOf(isProtected, key, (int)kind, row.GetValue(3));
            if (reader.Read(isProtected, key, (int)kind, row.GetValue(3)) is { } value) (isProtected ? Protected : Plain)[key] = value;
            else Damaged.Add(key);
        }
        return isSound && Damaged.Count == 0;
    }

    void Cover(byte[] with)
    {
        cover = with;
        code = new ValueCode(with);
        sum += Sum(0, with);
    }

    /// <summary>Creates the tables, with triggers that remove the checksum when an older version of the game writes without updating it.</summary>
    void Prepare()
    {
        if (isPrepared) return;

        if (cover is null) Cover(RandomNumberGenerator.GetBytes(ValueCode.CoverLength));
        Run($"""
            CREATE TABLE IF NOT EXISTS preference (store INTEGER, key TEXT, kind INTEGER, value, PRIMARY KEY (store, key)) WITHOUT ROWID;
            CREATE TABLE IF NOT EXISTS installation (name TEXT PRIMARY KEY, value) WITHOUT ROWID;
            CREATE TRIGGER IF NOT EXISTS inserted AFTER INSERT ON preference BEGIN DELETE FROM installation WHERE name = 'state'; END;
            CREATE TRIGGER IF NOT EXISTS updated AFTER UPDATE ON preference BEGIN DELETE FROM installation WHERE name = 'state'; END;
            CREATE TRIGGER IF NOT EXISTS deleted AFTER DELETE ON preference BEGIN DELETE FROM installation WHERE name = 'state'; END;
            PRAGMA user_version = {format};
            """);
        using var set = Command("INSERT OR REPLACE INTO installation VALUES ('cover', $cover)", "$cover");
        Run(set, cover!);
    }

    static string StateText(long savedAt, ulong sum) =>
        string.Create(CultureInfo.InvariantCulture, $"{format} {savedAt} {Sum(sum, BitConverter.GetBytes(savedAt)):x}");

    static ulong SumOf(bool isProtected, string key, int kind, object value)
    {
        ulong name = Sum(isProtected ? 1u : 0, Encoding.UTF8.GetBytes($"{kind} {key} "));
        return Sum(name, value as byte[] ?? Encoding.UTF8.GetBytes(Convert.ToString(value, CultureInfo.InvariantCulture)!));
    }

    /// <summary>A checksum that changes with every single byte.</summary>
    static ulong Sum(ulong before, ReadOnlySpan<byte> bytes)
    {
        ulong sum = before ^ 14695981039346656037;
        foreach (byte one in bytes) sum = (sum ^ one) * 1099511628211;
        return sum;
    }

    SqliteCommand Command(string text, params ReadOnlySpan<string> parameters)
    {
        var command = connection.CreateCommand();
        command.CommandText = text;
        foreach (string name in parameters) command.Parameters.Add(new SqliteParameter { ParameterName = name });
        return command;
    }

    static void Run(SqliteCommand command, params ReadOnlySpan<object> values)
    {
        for (int i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i];
        command.ExecuteNonQuery();
    }

    void Run(string text)
    {
        using var command = Command(text);
        command.ExecuteNonQuery();
    }

    object? Ask(string text)
    {
        using var command = Command(text);
        return command.ExecuteScalar();
    }

    [DllImport("e_sqlite3", EntryPoint = "sqlite3_file_control")]
    static extern int Control(sqlite3 connection, string? database, int question, out int answer);
}
