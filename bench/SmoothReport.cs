/// <summary>What took the time of a picture. On a busy machine only what the threads themselves worked means something.</summary>
sealed record PlayedPicture(string During, double Milliseconds, Work Game, Work Drawing, double Compiling, double Collecting, long Bytes)
{
    /// <summary>What it takes where nothing else runs: the renderer begins when all is handed over.</summary>
    public double Needs => Game.Own + Drawing.Own + Game.Renderer + Drawing.Renderer;

    /// <summary>
    /// Turns a picture into the text that string.Join prints for the longest ones. Game.Renderer
    /// counts in Needs but is not shown, so the figures here need not add up to it.
    /// </summary>
    public override string ToString() =>
        $"{Milliseconds:0} ms (game {Game.Own:0}, drawing {Drawing.Own:0}, renderer {Drawing.Renderer:0}, no processor {Game.Waiting + Drawing.Waiting:0}, "
            + $"compiling {Compiling:0}, collecting {Collecting:0}, {Bytes / 1024} KB)";
}

/// <summary>Tells how many pictures came late, and why.</summary>
static class SmoothReport
{
    /// <summary>
    /// Both limits are strict: exactly 50 ms is not late yet.
    /// </summary>
    const float late = 50, longStep = 8; // milliseconds
    /// <summary>
    /// Measured against the middle time, not against a fixed limit: with a middle of 10 ms, a
    /// picture counts as slow above 16 ms.
    /// </summary>
    const double muchLonger = 1.6;

    /// <param name="repeats">The times of some pictures that were drawn once more. What is late there is the machine's.</param>
    public static void Tell(IReadOnlyCollection<PlayedPicture> pictures, IReadOnlyCollection<double> repeats)
    {
        // The middle returned here decides below which pictures are the late ones. There must be
        // at least one picture, because the middle is read by index.
        double middle = Tell("pictures", pictures.Select(static picture => picture.Milliseconds));
        if (repeats.Count > 0) Tell("of them drawn once more, with nothing new in them", repeats);
        // Goes by Needs, so a picture that was late only because its threads waited for a
        // processor does not count.
        Console.WriteLine($"  {pictures.Count(static picture => picture.Needs > late)} would take more than {late} ms if a processor were always free, "
            + $"the longest {pictures.Max(static picture => picture.Needs):0}");
        Console.WriteLine($"  all: {Means(pictures)}");
        // Means divides by the number of pictures, so it is called only when some are slow.
        if (pictures.Where(picture => picture.Milliseconds > middle * muchLonger).ToArray() is { Length: > 0 } slow) Console.WriteLine($"  the late ones: {Means(slow)}");
        Console.WriteLine($"  steps of the game above {longStep} ms: {pictures.Count(static picture => picture.Game.Own > longStep)}, "
            + $"the longest {pictures.Max(static picture => picture.Game.Own):0}");
        foreach (var group in pictures.GroupBy(static picture => picture.During)) Tell(group);
    }

    static void Tell(IGrouping<string, PlayedPicture> group)
    {
        // The average is a double and keeps its fraction, while the maximum is a long and loses
        // it: a single picture of 1536 bytes gives 1.5 KB usual and 1 KB at most.
        double usual = group.Average(static picture => picture.Bytes) / 1024, most = group.Max(static picture => picture.Bytes) / 1024;
        // Ordered by the work needed, so that waiting for a processor decides only between equals.
        var longest = group.OrderByDescending(static picture => picture.Needs).ThenByDescending(static picture => picture.Milliseconds).Take(4);
        Console.WriteLine($"  {group.Key}: {usual:0.0} KB a picture, at most {most:0} KB and {group.Max(static picture => picture.Game.Own):0.0} ms of the game's step in one, "
            + $"longest {string.Join(", ", longest)}");
    }

    static double Tell(string what, IEnumerable<double> times)
    {
        double[] sorted = [.. times.Order()];
        // With an even number this is the upper of the two middle times: index 2 of 4. Up to 100
        // times, the second index is the last one, so the figure is simply the longest; of 200 it
        // is the second longest.
        double middle = sorted[sorted.Length / 2], most = sorted[sorted.Length * 99 / 100];
        Console.WriteLine($"{sorted.Length} {what}: middle {middle:0.0} ms, 99 of 100 below {most:0.0} ms ({most / middle:0.0} times as long), "
            + $"{100.0 * sorted.Count(one => one > middle * muchLonger) / sorted.Length:0.0} % take {muchLonger} times the middle, "
            + $"{sorted.Count(static one => one > late)} are above {late} ms");
        return middle;
    }

    static string Means(IReadOnlyCollection<PlayedPicture> some)
    {
        // A default Work is all 0, so the sum can start from it.
        var played = some.Aggregate(default(Work), static (sum, picture) => sum + picture.Game) / some.Count;
        var drawn = some.Aggregate(default(Work), static (sum, picture) => sum + picture.Drawing) / some.Count;
        return $"the game works {played.Own:0.0} ms, drawing {drawn.Own:0.0} ms, then each thread of the renderer {drawn.Renderer:0.0} ms; "
            + $"{played.Waiting + drawn.Waiting:0.0} ms no processor was free, "
            + $"{some.Average(static picture => picture.Compiling):0.0} ms compiling, {some.Average(static picture => picture.Collecting):0.0} ms collecting";
    }
}
