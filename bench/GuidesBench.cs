/*
 * Times the guides that lead a player, in a game that has been played as far as the base. The walk
 * is scripted and enters the game anew for each frame; after it, Run stays in the game, because
 * both measurements use its objects. DrawArrows sets the arrows beside the bare search, and
 * FindRoom sets a whole search for room beside a single test.
 */
using PexloGames.Tests;

/// <summary>What leads a player: the arrows on the ground beside the mere search for the way, and room for a text on a full screen.</summary>
static class GuidesBench
{
    public static void Run()
    {
        var game = GameStart.New(Path.GetFullPath("content"), waitsForBackground: true);
        using (game.Enter()) Pictures.Painter = new IdlePainter();
        PictureBench.WalkToTheBase(new ScriptedPlayer(game, () =>
        {
            using (game.Enter()) GameLoop.RunFrame();
        }));
        using var _ = game.Enter();
        foreach (string place in new[] { "Smith", "Habitat 4" }) DrawArrows(place);
        FindRoom();
    }

    static void DrawArrows(string place)
    {
        var rider = Game.LocalRider!;
        var target = Objects.Named("Area/Places/" + place)!;
        var path = new NavPath();
        var shape = new NavPathShape(Objects.First<DrawNavPath>()!);
        var (micro, bytes) = Timing.Best(() => shape.Find(rider, target, out var _), 10);
        // Same rider and target as above, so the difference is what the arrows add to the search.
        double way = Timing.Best(() => WayToTask.Find(rider, target, path, out var _), 10).Micro;
        Console.WriteLine($"{shape.Points.Count} points of the arrows to {place}: {micro:0} µs, {bytes} bytes; the way alone {way:0} µs");
    }

    static void FindRoom()
    {
        var screen = new Rect(0, 0, 1280, 720);
        // Six columns and four rows leave gaps 44 wide and 52 high. The sheet of 180 by 70 fits
        // into none of them, nor at the edges, so no place is wholly free.
        List<Rect> taken = [.. Enumerable.Range(0, 24).Select(static i => new Rect(i % 6 * 214, i / 6 * 182, 170, 130))];
        var sheet = new Rect(500, 300, 180, 70);
        double search = Timing.Best(() => FreePlace.Aside(sheet, taken, screen, default), 10).Micro;
        double look = Timing.Best(() => FreePlace.IsFree(sheet, taken, screen)).Micro;
        Console.WriteLine($"room for a text between {taken.Count} things: {search:0} µs; a look at one place {look:0.00} µs");
    }
}
