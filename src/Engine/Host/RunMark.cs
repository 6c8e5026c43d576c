namespace Engine;

/// <summary>
/// A file beside the saves that exists while the game runs. If it is there at the start, the last run did not close properly; it names the
/// log.
/// </summary>
public static class RunMark
{
    static readonly PerGame<bool> isKept = new(() => false, lasting: true);

    /// <summary>Keeps the file although the game closes, because the run has failed.</summary>
    public static void Keep() => isKept.Value = true;

    public static void Begin(string folder)
    {
        if (Preferences.News is { IsKeptOut: true }) return; // another game uses the folder

        string file = Path.Combine(folder, "running.txt");
        try
        {
            if (File.Exists(file)) Preferences.News ??= new(SaveEvent.SurvivedCrash, Log: File.ReadAllText(file) is { Length: > 0 } log ? log : null);
            File.WriteAllText(file, LogFile.Path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A crash of this run will not be noticed: {e.Message}");
            Remove(file); // on a full disk an empty file would remain
            return;
        }
        App.Ended.Add(() =>
        {
            if (!isKept.Value) Remove(file);
        });
    }

    static void Remove(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // the folder is missing or read-only
        }
    }
}
