/*
 * Measures what saving preferences costs a frame, in a temporary folder that is deleted once the
 * game has been left. Run compares thousands of changes with a few and keeps the best of several
 * rounds. RunAtStart looks for the slowest frame instead, before and during the game's
 * preparation. It needs a runtime with two processors, so it first starts the bench again as a
 * process of its own, and that second process does the measuring.
 */
using System.Diagnostics;
using System.Reflection;

/// <summary>How long a frame is held up by what it saves, and how long it takes to the disk.</summary>
static class PreferencesBench
{
    const int many = 10_000;

    public static void Run()
    {
        string folder = Directory.CreateTempSubdirectory("saves").FullName;
        using (new RunningGame(new GameSetup { Content = new ContentFolder("content"), Code = [], Saves = folder }).Enter())
        {
            GameLoop.RunFrame();
            string[] keys = [.. Enumerable.Range(0, many).Select(i => $"PLAYER_CHARACTER_{i}_currentHealth")];
            double frame = double.MaxValue, disk = double.MaxValue, few = double.MaxValue;
            for (int round = 1; round <= Timing.Times(15); round++)
            {
                // The round is the value, so each key really changes every time.
                foreach (string key in keys) Preferences.Plain.SetInt(key, round);
                var watch = Stopwatch.StartNew();
                GameLoop.RunFrame();
                frame = Math.Min(frame, watch.Elapsed.TotalMilliseconds);
                Preferences.Plain.Save();
                // The watch has not been restarted, so this time includes the frame above.
                disk = Math.Min(disk, watch.Elapsed.TotalMilliseconds);

                for (int i = 0; i < 9; i++) Preferences.Protected.SetInt(keys[i], round);
                watch.Restart();
                GameLoop.RunFrame();
                few = Math.Min(few, watch.Elapsed.TotalMilliseconds);
            }
            Console.WriteLine($"{many:n0} changed preferences: the frame takes {frame:0.0} ms, they are on disk after {disk:0} ms (to reach: 50 ms)");
            Console.WriteLine($"9 changed preferences: the frame takes {few:0.00} ms until they are on disk");
            App.Quit();
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>On a small machine, while the game still prepares itself on all processors: the frame must not wait for that.</summary>
    public static void RunAtStart()
    {
        const string processors = "DOTNET_PROCESSOR_COUNT", two = "2";
        // The runtime reads the count when it starts, so it can't be changed from within. The new
        // process finds the variable set and goes on below.
        if (Environment.GetEnvironmentVariable(processors) != two)
        {
            string[] words = Timing.IsTrial ? ["trial", "start"] : ["start"];
            var again = new ProcessStartInfo("dotnet", [Assembly.GetExecutingAssembly().Location, .. words]) { Environment = { [processors] = two } };
            using var measured = Process.Start(again)!;
            measured.WaitForExit();
            // Passes on a failure of the other process, which would otherwise look like a finished
            // bench.
            if (measured.ExitCode != 0) throw new InvalidOperationException($"The bench broke off with {measured.ExitCode}");
            return;
        }

        string folder = Directory.CreateTempSubdirectory("saves").FullName;
        using (new RunningGame(new GameSetup { Content = new ContentFolder("content"), Code = [typeof(GameStart).Assembly], Saves = folder }).Enter())
        {
            SlowestThatSaves(); // compiles the code
            double usual = SlowestThatSaves();
            // Begun only after the usual time is known; the second time is measured in the next
            // line, while the preparation runs.
            Preparation.Begin("*");
            Console.WriteLine($"Slowest frame that saves, with two processors: {usual:0.0} ms, while the game starts {SlowestThatSaves():0.0} ms");
            App.Quit();
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Runs about two seconds of frames and returns the longest, as one held-up frame is what a
    /// player notices.
    /// </summary>
    static double SlowestThatSaves()
    {
        double slowest = 0;
        for (int frame = 0; frame < Timing.Times(2 * Time.FramesPerSecond); frame++)
        {
            // The frame's number is new each time, so every frame has something to save.
            Preferences.Plain.SetInt("frame", (int)Time.Frame);
            slowest = Math.Max(slowest, Timing.Milliseconds(GameLoop.RunFrame));
            // The pause is not timed. It keeps the frames at about their real pace and leaves the
            // processors to other work.
            Task.Delay(1000 / Time.FramesPerSecond).Wait();
        }
        return slowest;
    }
}
