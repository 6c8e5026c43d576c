/*
 * Checks which log files runs of the game leave in a folder and what the next start tells of them.
 * Each GameHost is one run, which ends when it is disposed. LogFile.Begin starts the log of a run
 * in the given folder and LogFile.Path tells where it is; the names carry the time, so sorting by
 * name sorts by age as long as the clock is right.
 */
namespace PexloGames.Tests;

public sealed class LogFileTests
{
    [Fact]
    public void The_last_three_runs_leave_a_log_however_they_end()
    {
        using var folder = new TemporaryFolder();
        for (int run = 1; run <= 4; run++)
        {
            using var game = new GameHost();
            game.Do(() =>
            {
                Engine.Log.Info("before");
                LogFile.Begin(folder);
                Engine.Log.Warning($"run {run}");
            });
            // The run still has the file open for writing, which the reader must allow with
            // FileShare.ReadWrite. Finding "before" shows that Begin also writes what was logged
            // earlier.
            using var log = new StreamReader(new FileStream(game.Do(() => LogFile.Path)!, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            Assert.Contains("before", log.ReadToEnd()); // while it still runs
        }

        string[] logs = [.. Directory.GetFiles(folder).Order()];
        Assert.Equal(["run 2", "run 3", "run 4"], logs.Select(log => File.ReadLines(log).Last()[^5..]));
    }

    [Fact]
    public void Even_after_the_clock_was_set_back_a_run_keeps_its_log_and_that_of_the_last_one()
    {
        using var folder = new TemporaryFolder();
        // These names sort behind those of today, as if left by a clock that was ahead. Keeping
        // the last three names would drop the new logs; expected are both new ones and 2999.
        for (int year = 2997; year < 3000; year++) File.WriteAllText(Path.Combine(folder, $"log {year}-01-01 10.00.00.000000.txt"), "");
        string[] own = [Play(), Play()];
        Assert.Equal([.. own, "log 2999-01-01 10.00.00.000000.txt"], Directory.GetFiles(folder).Select(Path.GetFileName).Order());

        string Play()
        {
            using var game = new GameHost();
            game.Do(() => LogFile.Begin(folder));
            return Path.GetFileName(game.Do(() => LogFile.Path))!;
        }
    }

    [Fact]
    public void However_much_was_written_the_file_has_the_beginning_and_the_crash()
    {
        const int most = 5 << 20;

        using var folder = new TemporaryFolder();
        using (var game = new GameHost())
            game.Do(() =>
            {
                LogFile.Begin(folder);
                Engine.Log.Info("the machine");
                // 900 lines of over 10,000 characters make more than 9 million, well above the
                // limit of 5,242,880 bytes, so something in the middle has to go.
                for (int i = 0; i < 900; i++) Engine.Log.Info($"{i}{new string('.', 10_000)}");
                Engine.Log.Trace("for developers");
                Engine.Log.Warning("the crash");
            });

        var log = new FileInfo(Directory.GetFiles(folder).Single());
        string[] lines = File.ReadAllLines(log.FullName);
        Assert.True(log.Length < most);
        Assert.EndsWith("the machine", lines[0]);
        // Message 899 directly before the crash also shows that the trace message got no line.
        Assert.Contains("899..", lines[^2]);
        Assert.EndsWith("the crash", lines[^1]);
    }

    [Fact]
    public void The_next_start_tells_of_a_run_that_broke_off_and_names_its_log()
    {
        using var folder = new TemporaryFolder();
        var (first, firstLog) = Play(crashes: true);
        var (second, _) = Play(crashes: false);
        var (third, _) = Play(crashes: false);
        // The news comes once: the second run hears of the first and its log, the third hears
        // nothing.
        Assert.Equal([null, new(SaveEvent.SurvivedCrash, Log: firstLog), null], new[] { first, second, third });

        (SaveNews? Told, string? Log) Play(bool crashes)
        {
            using var game = new GameHost(saves: folder);
            return game.Do(() =>
            {
                LogFile.Begin(folder);
                RunMark.Begin(folder);
                // After Keep, the next start takes this run for one that broke off, although its
                // GameHost is disposed like the others.
                if (crashes) RunMark.Keep();
                return (Preferences.News, LogFile.Path);
            });
        }
    }
}
