using System.Diagnostics;
using Engine.Desktop;

/// <summary>The home valley from behind the player, with twenty dinosaurs in view: what a picture costs, and how much of it is preparation.</summary>
static class PictureBench
{
    const int dinosaurs = 20, pictures = 40;

    public static void Run()
    {
        var game = GameStart.New(Path.GetFullPath("content"), waitsForBackground: true);
        using var window = new GameWindow(game, "Bench", 1280, 720) { PassesInput = false };
        using (game.Enter()) Scenes.Load("First");
        for (int i = 0; i < 120; i++) window.RunFrame(draw: false);
        using (game.Enter())
            for (int i = 3; i < dinosaurs; i++) Objects.Copy(Assets.Template(i % 2 == 0 ? "TriceratopsA" : "VelociraptorB")!, new Vector3(i % 6 * 7 - 18, 4.6f, -98 + i / 6 * 9));

        foreach (int level in (ReadOnlySpan<int>)[0, 3])
        {
            using (game.Enter()) Quality.Level = level;
            for (int i = 0; i < 4; i++) window.RunFrame(draw: true);
            double frame = Best(() => window.RunFrame(draw: false)), picture = Best(() => window.RunFrame(draw: true));
            Console.WriteLine($"quality {level}, {dinosaurs} dinosaurs: game {frame:0.0} ms, with its picture {picture:0.0} ms, {1000 / picture:0} a second");
        }

        static double Best(Action step)
        {
            double best = double.MaxValue;
            for (int i = 0; i < pictures; i++)
            {
                var watch = Stopwatch.StartNew();
                step();
                best = Math.Min(best, watch.Elapsed.TotalMilliseconds);
            }
            return best;
        }
    }
}
