using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>
/// The file with the preferences in their folder. A damaged one is kept under another name and replaced by the last good copy. Only one
/// game can use it at a time.
/// </summary>
sealed class SaveFile
{
    /// <summary>The preference with the message about a repair, until the player has read it.</summary>
    public const string UnreadNews = "UnreadSaveNews";

    const string name = "saves.db", copyName = "saves copy.db", markName = "saves.mark";

    readonly string folder, file, copy;
    SaveMark mark;
    SaveDatabase saves;

    public Dictionary<string, object> Plain => saves.Plain;
    public Dictionary<string, object> Protected => saves.Protected;

    /// <summary>The beginning of the names under which the game keeps what it replaces.</summary>
    string Aside => Path.Combine(folder, $"damaged {TimeProvider.System.GetLocalNow():yyyy-MM-dd HH.mm.ss}");

    /// <summary>True if the file is not in its folder any more. Only <see cref="WriteAnew"/> helps then.</summary>
    public bool IsGone { get; private set; }

    public SaveFile(string folder)
    {
        this.folder = folder;
        (file, copy) = (Path.Combine(folder, name), Path.Combine(folder, copyName));
        mark = Claim();
        try
        {
            saves = OpenWhole();
        }
        catch
        {
            mark.Dispose();
            throw;
        }
    }

    /// <summary>Writes all changes in one transaction. Fails if the file is gone: then nobody would find them.</summary>
    public void Write(IReadOnlyCollection<PreferenceChange> changes)
    {
        try
        {
            if (changes.Count > 0)
            {
                saves.Write(changes);
                mark.Write(saves.SavedAt);
            }
        }
        finally
        {
            IsGone = !saves.IsInPlace;
        }
        if (IsGone) throw new FileNotFoundException($"{file} was deleted or replaced");
    }

    /// <summary>
    /// Writes everything from memory after somebody has deleted, moved or replaced the file, or pulled out its disk. What lies in its
    /// place now is kept under another name.
    /// </summary>
    public void WriteAnew(PreferenceChange[] all)
    {
        Close();
        mark = Claim();
        Replace(all, copyIsGood: false);
        saves = new SaveDatabase(file);
        saves.Use();
        mark.Write(saves.SavedAt);
        IsGone = false;
    }

    /// <summary>Moves everything into a single file. If there is no room for it, everything stays where it is, which is just as safe.</summary>
    public void Tidy()
    {
        try
        {
            saves.Tidy();
        }
        catch (SqliteException)
        {
            // the next time may do better, and writing fails too if the disk itself does
        }
    }

    /// <summary>Writes a copy from memory. The file itself is not used, so the game can write to it at the same time.</summary>
    public void Copy(PreferenceChange[] all)
    {
        SaveDatabase.Create(copy + ".new", all);
        File.Move(copy + ".new", copy, overwrite: true);
    }

    public void Close()
    {
        saves.Dispose();
        mark.Dispose();
    }

    SaveMark Claim()
    {
        Directory.CreateDirectory(folder);
        return new SaveMark(Path.Combine(folder, markName));
    }

    SaveDatabase OpenWhole()
    {
        // Opening an empty file would delete the log that belonged to it.
        string log = file + "-wal";
        if (File.Exists(log) && new FileInfo(file) is not { Exists: true, Length: > 0 }) File.Move(log, Aside + ".db-wal", overwrite: true);

        var found = new SaveDatabase(file);
        if (!found.IsWhole || found.IsNew || found.SavedAt < mark.SavedAt)
        {
            found.Dispose();
            foreach (string key in found.Damaged) Log.Warning($"The preference '{key}' is damaged");
            Repair(found);
            found = new SaveDatabase(file);
            mark.Write(found.SavedAt); // otherwise a clock that was ahead would cause a repair at every start
        }
        found.Use();
        return found;
    }

    /// <summary>Does nothing if no save exists yet.</summary>
    void Repair(SaveDatabase found)
    {
        SaveDatabase? kept = null;
        if (File.Exists(copy))
            using (kept = new SaveDatabase(copy)) { }
        if (found.IsNew && mark.SavedAt == 0 && kept is null or { Count: 0 }) return;

        bool goesBack = kept is not null && Worth(kept).CompareTo(Worth(found)) > 0;
        var best = goesBack ? kept! : found;
        var savedAt = best is { IsWhole: true, SavedAt: > 0 }
            ? new DateTime(best.SavedAt, DateTimeKind.Utc).ToLocalTime() : File.GetLastWriteTime(goesBack ? copy : file);
        SaveNews news = best.Count == 0 ? new(SaveEvent.AreLost)
            : !best.IsWhole ? new(SaveEvent.PartIsMissing)
            : new(goesBack ? SaveEvent.WentBack : SaveEvent.EndIsMissing, savedAt);
        best.Plain[UnreadNews] = news.ToText();
        Replace(best.All, goesBack && best.IsWhole);
    }

    /// <summary>
    /// Compares the saves with their copy. If both are intact, the saves win even if the copy is newer, because the player may have
    /// restored them.
    /// </summary>
    static (bool, int) Worth(SaveDatabase saves) => saves is { IsWhole: true, Count: > 0 } ? (true, 0) : (false, saves.Count);

    /// <summary>
    /// Writes all values to a new file and renames the old one. After a power failure at any moment, the next start finds either the old
    /// file or a good copy.
    /// </summary>
    void Replace(PreferenceChange[] with, bool copyIsGood)
    {
        string unfinished = file + ".new", aside = Aside;
        SaveDatabase.Create(unfinished, with);
        if (!copyIsGood)
        {
            SaveDatabase.Create(copy + ".new", with);
            if (File.Exists(copy)) File.Move(copy, aside + " copy.db", overwrite: true);
            File.Move(copy + ".new", copy);
        }

        // The journal is moved first, because it would damage another database of the same name.
        foreach (string part in new[] { "-wal", "-journal", "-shm", "" })
            if (File.Exists(file + part)) File.Move(file + part, aside + ".db" + part, overwrite: true);
        File.Move(unfinished, file);
    }
}
