namespace Engine;

/// <summary>A file beside the saves, as long as the game runs. Whoever finds it at the start knows that the last run broke off, and where its log is.</summary>
public static class RunMark
{
    static readonly PerGame<bool> isKept = new(() => false, lasting: true);

    /// <summary>The run breaks off, though some of its closing steps may still come.</summary>
    public static void Keep() => isKept.Value = true;

    public static void Begin(string folder)
    {
        if (Preferences.News is { IsKeptOut: true }) return; // another game plays there

        string file = Path.Combine(folder, "running.txt");
        try
        {
            if (File.Exists(file)) Preferences.News ??= new(SaveEvent.SurvivedCrash, Log: File.ReadAllText(file) is { Length: > 0 } log ? log : null);
            File.WriteAllText(file, LogFile.Path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A crash of this run will not be noticed: {e.Message}");
            Remove(file); // a full disk leaves it empty
            return;
        }
        App.Ended += () =>
        {
            if (!isKept.Value) Remove(file);
        };
    }

    static void Remove(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // the folder is gone, or may no longer be written to
        }
    }
}
