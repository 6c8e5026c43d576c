using System.Globalization;

namespace Engine;

/// <summary>
/// Writes the log to a file beside the saves. Every line is written at once, so that a crash does not lose it. A file that grows too long
/// loses its middle: the beginning tells on what machine the game runs, and the end what has just happened.
/// </summary>
public static class LogFile
{
    const int runsKept = 3;
    const int mostBytes = 4 << 20, bytesKeptAtEachEnd = 1 << 20;

    static readonly PerGame<string?> path = new(() => null, lasting: true);

    /// <summary>Null if this game writes no file.</summary>
    public static string? Path => path.Value;

    public static void Begin(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            string file = System.IO.Path.Combine(folder, $"log {TimeProvider.System.GetLocalNow():yyyy-MM-dd HH.mm.ss.ffffff}.txt");
            var writer = new StreamWriter(new FileStream(file, FileMode.Create, FileAccess.ReadWrite, FileShare.Read)) { AutoFlush = true };
            path.Value = file;
            foreach (var entry in Log.Entries) Write(writer, entry);
            Log.Written.Add(entry => Write(writer, entry));
            App.Ended.Add(writer.Dispose);
            // If the machine's clock was set back, the others seem to be from the future: they go first.
            var others = Directory.GetFiles(folder, "log *.txt").Where(other => other != file).OrderBy(other => string.CompareOrdinal(other, file) < 0)
                .ThenBy(static other => other, StringComparer.Ordinal);
            foreach (string old in others.SkipLast(runsKept - 1)) File.Delete(old);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is no log of this run: {e.Message}");
        }
    }

    static void Write(StreamWriter to, LogEntry entry)
    {
        if (entry.Level == LogLevel.Trace && !Platform.IsDevelopment || !to.BaseStream.CanWrite) return;
        try
        {
            if (to.BaseStream.Length >= mostBytes) LeaveOutMiddle(to.BaseStream);
            to.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{TimeProvider.System.GetLocalNow():HH:mm:ss.fff} {entry.Level}: {entry.Text}"));
        }
        catch (IOException)
        {
            // for example a full disk; the game continues
        }
    }

    static void LeaveOutMiddle(Stream log)
    {
        var end = new byte[bytesKeptAtEachEnd];
        log.Position = log.Length - end.Length;
        log.ReadExactly(end);
        log.Position = bytesKeptAtEachEnd;
        log.Write("\n\n(Here lines are left out.)\n\n"u8);
        log.Write(end);
        log.SetLength(log.Position);
    }
}
