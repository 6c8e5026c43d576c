/*
 * Measures a frame full of components against a plain loop, the start of the game, and the loading
 * of a large scene. Run prints the three in turn, and each measurement enters a game of its own
 * that is left when its method returns. Still and Counter are the components that fill both the
 * frame and the scene text, while PlainCounter does Counter's work without the engine.
 */
using System.Diagnostics;
using System.Text;

/// <summary>Frames, scenes and starts of the engine's core.</summary>
static class CoreBench
{
    const int objectsInScene = 2000;

    public static void Run()
    {
        var (game, plain) = (Frames(), PlainLoop());
        Console.WriteLine($"frame, 10,000 objects with 3 components, a tenth ticks: {game.Micro:0.0} µs, {game.Bytes} bytes; plain loop {plain.Micro:0.0} µs; ratio {game.Micro / plain.Micro:0.0}");
        for (int i = 1; i <= 3; i++) Console.WriteLine($"start {i} with the first scene: {Start():0} ms");
        // The first load comes before the others and so bears the one-time costs. The later figure
        // is the eleventh of twenty in order, about the median, so a single slow load doesn't move
        // it.
        double first = LoadScene(), later = Enumerable.Range(0, 20).Select(_ => LoadScene()).Order().ElementAt(10);
        Console.WriteLine($"scene of {objectsInScene} objects: first {first:0} ms, later {later:0} ms");
    }

    static (double Micro, long Bytes) Frames()
    {
        using var _ = NewGame([]).Enter();
        for (int i = 0; i < 10_000; i++)
        {
            var o = new SceneObject("o");
            o.Add<Still>();
            o.Add<Still>();
            // One object in ten gets a Counter, which makes 1000 that tick, as many as PlainLoop
            // has.
            if (i % 10 == 0) o.Add<Counter>();
            else o.Add<Still>();
        }
        return Timing.Best(GameLoop.RunFrame);
    }

    static (double Micro, long Bytes) PlainLoop()
    {
        var counters = Enumerable.Range(0, 1000).Select(_ => new PlainCounter()).ToArray();
        return Timing.Best(() =>
        {
            foreach (var counter in counters) counter.Tick();
        });
    }

    static double Start()
    {
        // The watch starts before the game is made and stops when a camera exists. Leaving the
        // game comes after the result is taken and isn't counted.
        var watch = Stopwatch.StartNew();
        using var _ = GameStart.New(Path.GetFullPath("content")).Enter();
        while (Objects.First<Camera>() is null) GameLoop.RunFrame();
        return watch.Elapsed.TotalMilliseconds;
    }

    static double LoadScene()
    {
        var text = new StringBuilder("{ \"children\": {");
        // 200 groups with nine children each make 2000 objects. Each child's "next" names its
        // neighbour, and 8 names 0, so references must be resolved too. The text keeps commas
        // before closing braces.
        for (int i = 0; i < objectsInScene / 10; i++)
        {
            text.Append($$""" "Group {{i}}": { "children": {""");
            for (int j = 0; j < 9; j++)
                text.Append($$""" "{{j}}": { "position": [{{i}}, 0, {{j}}], "Still": [{ "size": {{j}}, "next": "{{(j + 1) % 9}}" }, {}], "Counter": {} },""");
            text.Append("} },");
        }
        using var _ = NewGame(new() { ["scenes/Big"] = text.Append("} }").ToString() }).Enter();
        Scenes.Load("Big");
        // Only this frame is timed, neither the building of the text nor the call of Load.
        return Timing.Milliseconds(GameLoop.RunFrame);
    }

    static RunningGame NewGame(Dictionary<string, string> texts) =>
        new(new GameSetup { Content = new ContentFolder("content", texts), Code = [typeof(Still).Assembly], WaitForBackground = true });
}

public sealed class Still : Component
{
    public float size;
    public Still? next;
}

public sealed class Counter : Component
{
    float sum;
    protected override void Tick() => sum += Time.Delta;
}

class PlainCounter
{
    float sum;
    public virtual void Tick() => sum += 1f / 60;
}
