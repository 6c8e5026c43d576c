using Engine.Desktop;
using PexloGames.Tests;

/// <summary>
/// The home valley from behind the player, with twenty dinosaurs in view: what a picture costs beside the same triangles drawn with
/// the same shaders in a bare loop, and how much of it is preparation.
/// </summary>
static class PictureBench
{
    const int dinosaurs = 20, pictures = 60;

    public static void Run()
    {
        var game = GameStart.New(Path.GetFullPath("content"), waitsForBackground: true);
        using var window = new GameWindow(game, "Bench", 1280, 720) { PassesInput = false };
        WalkToTheBase(new ScriptedPlayer(game, () => window.RunFrame(draw: false)));
        using (game.Enter())
        {
            PlaceDinosaurs();
            foreach (var camera in Objects.All<Camera>()) camera.Enabled &= camera == Camera.Main; // the widgets have a bench of their own
        }
        foreach (int level in (ReadOnlySpan<int>)[0, 3])
        {
            using (game.Enter()) GraphicsManager.ChangeQualityLevel(level);
            for (int i = 0; i < Timing.Times(10); i++) window.RunFrame(draw: true);
            Measure(game, window, level);
        }
    }

    public static void WalkToTheBase(ScriptedPlayer player)
    {
        player.Run(6);
        player.Click("Interface/Look/Stage/Name/Input");
        player.Type("Rexa");
        player.Click("Interface/Look/Paper/Confirm");
        player.Run(10);
    }

    static void PlaceDinosaurs()
    {
        var camera = Camera.Main!.Object;
        var ahead = (camera.Forward * new Vector3(1, 0, 1)).Normalised();
        var land = Terrain.All[0];
        for (int i = 0; i < dinosaurs; i++)
        {
            var place = camera.Position + ahead * (16 + i / 5 * 9) + camera.Right * ((i % 5 - 2) * 7);
            place.Y = land.Object.Position.Y + land.HeightAt(place);
            var one = Objects.Copy(Assets.Template(i % 2 == 0 ? "TriceratopsA" : "VelociraptorB")!, place);
            if (one.Get<NavAgent>() is { } agent) agent.Enabled = false;
        }
    }

    static void Measure(RunningGame game, GameWindow window, int level)
    {
        IPainter painter;
        RawPicture raw;
        using (game.Enter())
        {
            painter = Pictures.Painter!;
            raw = new RawPicture(Camera.Main!.View);
        }

        // By turns, because the machine may be busy with other things at any time.
        double frame = double.MaxValue, picture = double.MaxValue, bare = double.MaxValue, prepared = double.MaxValue;
        long bytes = long.MaxValue;
        for (int i = 0; i < Timing.Times(pictures); i++)
        {
            frame = Math.Min(frame, Timing.Milliseconds(() => window.RunFrame(draw: false)));
            using (game.Enter()) bytes = Math.Min(bytes, BytesOf(Camera.Main!));
            window.RunFrame(draw: true); // so that the card is done with it
            picture = Math.Min(picture, Timing.Milliseconds(() => window.RunFrame(draw: true)));
            using (game.Enter()) bare = Math.Min(bare, Timing.Milliseconds(raw.Draw));
            using (game.Enter()) Pictures.Painter = new IdlePainter();
            prepared = Math.Min(prepared, Timing.Milliseconds(() => window.RunFrame(draw: true)));
            using (game.Enter()) Pictures.Painter = painter;
        }
        string beside = level == 0 ? $" ({(picture - frame) / bare:0.00} times the {bare:0.0} ms of a bare loop)" : ""; // which has no shadows and effects
        Console.WriteLine($"quality {level}, {dinosaurs} dinosaurs: picture {picture - frame:0.0} ms{beside}, "
            + $"preparation {prepared - frame:0.00} ms, {bytes} bytes; with the game {1000 / picture:0} a second");
    }

    static long BytesOf(Camera camera)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        camera.Render();
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
