namespace PexloGames.Tests;

public sealed class LogFileTests
{
    [Fact]
    public void The_last_three_runs_leave_a_log_however_they_end()
    {
        string folder = Directory.CreateTempSubdirectory("log").FullName;
        for (int run = 1; run <= 4; run++)
        {
            using var game = new GameHost();
            game.Do(() =>
            {
                Engine.Log.Info("before");
                LogFile.Begin(folder);
                Engine.Log.Warning($"run {run}");
            });
            Assert.Contains("before", File.ReadAllText(game.Do(() => LogFile.Path)!)); // while it still runs
        }

        string[] logs = [.. Directory.GetFiles(folder).Order()];
        Assert.Equal(["run 2", "run 3", "run 4"], logs.Select(log => File.ReadLines(log).Last()[^5..]));
        Directory.Delete(folder, recursive: true);
    }
}
