using Microsoft.Data.Sqlite;

namespace Engine;

/// <summary>
/// Opens the file with the preferences in their folder. A damaged one is kept under another name and replaced by the last good copy. Only
/// one game can use it at a time.
/// </summary>
sealed class SaveFile
{
    const string name = "saves.db", copyName = "saves copy.db", markName = "saves.mark";

    readonly string file, copy;
    readonly SaveMark mark;
    readonly SaveDatabase saves;

    public Dictionary<string, object> Plain => saves.Plain;
    public Dictionary<string, object> Protected => saves.Protected;
    public PreferenceChange[] All => saves.All;

    /// <summary>A message for the player if something was lost.</summary>
    public SaveNews? News { get; private set; }

    public SaveFile(string folder)
    {
        (file, copy) = (Path.Combine(folder, name), Path.Combine(folder, copyName));
        Directory.CreateDirectory(folder);
        mark = new SaveMark(Path.Combine(folder, markName));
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

    /// <summary>Writes all changes in one transaction.</summary>
    public void Write(IReadOnlyCollection<PreferenceChange> changes)
    {
        saves.Write(changes);
        mark.Write(saves.SavedAt);
    }

    /// <summary>Moves everything into a single file.</summary>
    public void Tidy() => saves.Tidy();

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

    SaveDatabase OpenWhole()
    {
        var found = new SaveDatabase(file);
        if (!found.IsWhole || found.IsNew || found.SavedAt < mark.SavedAt)
        {
            found.Dispose();
            foreach (string key in found.Damaged) Log.Warning($"The preference '{key}' is damaged");
            News = Repair(found);
            found = new SaveDatabase(file);
            mark.Write(found.SavedAt); // otherwise a clock that was ahead would cause a repair at every start
        }
        found.Use();
        return found;
    }

    /// <summary>Returns null if there is nothing to repair because no save exists yet.</summary>
    SaveNews? Repair(SaveDatabase found)
    {
        SaveDatabase? kept = null;
        if (File.Exists(copy))
            using (kept = new SaveDatabase(copy)) { }
        if (found.IsNew && mark.SavedAt == 0 && kept is null or { Count: 0 }) return null;

        bool goesBack = kept is not null && Worth(kept).CompareTo(Worth(found)) > 0;
        var best = goesBack ? kept! : found;
        var savedAt = best is { IsWhole: true, SavedAt: > 0 }
            ? new DateTime(best.SavedAt, DateTimeKind.Utc).ToLocalTime() : File.GetLastWriteTime(goesBack ? copy : file);
        Replace(best, goesBack && best.IsWhole);
        if (best.Count == 0) return new(SaveEvent.AreLost);
        if (!best.IsWhole) return new(SaveEvent.PartIsMissing);
        return new(goesBack ? SaveEvent.WentBack : SaveEvent.EndIsMissing, savedAt);
    }

    /// <summary>
    /// Compares the saves with their copy. If both are intact, the saves win even if the copy is newer, because the player may have
    /// restored them.
    /// </summary>
    static (bool, int) Worth(SaveDatabase saves) => saves is { IsWhole: true, Count: > 0 } ? (true, 0) : (false, saves.Count);

    /// <summary>
    /// Writes all readable values to a new file and renames the old one. After a power failure at any moment, the next start finds either
    /// the old file or a good copy.
    /// </summary>
    void Replace(SaveDatabase with, bool copyIsGood)
    {
        string unfinished = file + ".new",
            aside = Path.Combine(Path.GetDirectoryName(file)!, $"damaged {TimeProvider.System.GetLocalNow():yyyy-MM-dd HH.mm.ss}");
        SaveDatabase.Create(unfinished, with.All);
        if (!copyIsGood)
        {
            SaveDatabase.Create(copy + ".new", with.All);
            if (File.Exists(copy)) File.Move(copy, aside + " copy.db", overwrite: true);
            File.Move(copy + ".new", copy);
        }

        // The journal is moved first, because it would damage another database of the same name.
        foreach (string part in new[] { "-wal", "-journal", "-shm", "" })
            if (File.Exists(file + part)) File.Move(file + part, aside + ".db" + part, overwrite: true);
        File.Move(unfinished, file);
    }
}
