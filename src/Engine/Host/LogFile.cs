using System.Globalization;

namespace Engine;

/// <summary>Writes the log to a file beside the saves. Every line is written at once, so that a crash does not lose it.</summary>
public static class LogFile
{
    const int runsKept = 3;
    const long mostBytes = 4 << 20;

    static readonly PerGame<string?> path = new(() => null, lasting: true);

    /// <summary>Null if this game writes no file.</summary>
    public static string? Path => path.Value;

    public static void Begin(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            string file = System.IO.Path.Combine(folder, $"log {TimeProvider.System.GetLocalNow():yyyy-MM-dd HH.mm.ss.ffffff}.txt");
            var writer = new StreamWriter(file, append: true) { AutoFlush = true };
            path.Value = file;
            foreach (var entry in Log.Entries) Write(writer, entry);
            Log.Written += entry => Write(writer, entry);
            App.Ended += writer.Dispose;
            foreach (string old in Directory.GetFiles(folder, "log *.txt").Order(StringComparer.Ordinal).SkipLast(runsKept)) File.Delete(old);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is no log of this run: {e.Message}");
        }
    }

    static void Write(StreamWriter to, LogEntry entry)
    {
        try
        {
            if (to.BaseStream is { CanWrite: true, Length: < mostBytes })
                to.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{TimeProvider.System.GetLocalNow():HH:mm:ss.fff} {entry.Level}: {entry.Text}"));
        }
        catch (IOException)
        {
            // for example a full disk; the game continues
        }
    }
}
