/// <summary>A full screen of widgets while nothing, something and everything of it changes, and a long list that scrolls.</summary>
static class WidgetsBench
{
    /// <summary>
    /// The bars fill five rows of 8, the cards 125 rows of 4.
    /// </summary>
    const int bars = 40, cards = 500;

    public static void Run()
    {
        // Each game is left at the end of its block, before the next one is opened.
        using (Open(Hud()).Enter())
        {
            var root = Start();
            int widgets = Objects.All<Widget>().Count(), labels = Objects.All<Label>().Count();
            var list = root.Paint();
            // Each quad has four vertices.
            Console.WriteLine($"HUD of {widgets} widgets, {labels} of them labels: {list.Calls.Length} calls, {list.Vertices.Length / 4} quads, {Batches(list)} batches (to reach: 10)");

            var slider = Objects.First<Slider>()!;
            var label = Objects.All<Label>().Last();
            int i = 0;
            Tell("nothing changes", 300, () => Frame(root));
            Tell("a bar and a number change", 300, () =>
            {
                // The remainder is taken in whole numbers before the division: step 250 gives 50 /
                // 100f = 0.5. The value runs from 0 to 0.99 and starts again.
                slider.value = i % 100 / 100f;
                // Counts on only here, after the slider has used the same step.
                label.text = numbers[i++ % numbers.Length];
                Frame(root);
            });
        }
        using (Open(List()).Enter())
        {
            var root = Start();
            var list = Objects.First<ScrollView>()!;
            int i = 0;
            Tell($"a list of {cards} cards scrolls", 1000, () =>
            {
                // Moves one further each frame and jumps back to the top after 3999.
                list.Scrolled = new(0, i++ % 4000);
                Frame(root);
            });
        }
    }

    /// <summary>
    /// Made beforehand, so that making these texts does not count among the bytes of a frame.
    /// </summary>
    static readonly string[] numbers = [.. Enumerable.Range(0, 100).Select(i => $"{i * 37}")];

    /// <summary>
    /// One measured frame. Painting comes after arranging, so that it shows the changes just made.
    /// </summary>
    static void Frame(Interface root)
    {
        root.Arrange();
        root.Paint();
    }

    /// <summary>
    /// Prints the best round. The figure to reach is only printed beside it; nothing fails when it
    /// is missed.
    /// </summary>
    static void Tell(string what, int most, Action step)
    {
        var (micro, bytes) = Timing.Best(step);
        Console.WriteLine($"{what}: {micro:0} µs, {bytes} bytes a frame (to reach: {most} µs)");
    }

    /// <summary>Words join what comes before or after them, as they do on the card.</summary>
    static int Batches(DrawList list)
    {
        // Counts changes of texture or clip between neighbouring calls, not different states: the
        // calls A, text, A, B, A give 3, as the text is skipped and the second B to A counts anew.
        var states = new List<(Texture?, Rect?)>();
        foreach (var call in list.Calls)
            if (call.Text is null && (states.Count == 0 || states[^1] != (call.State.Texture, call.State.Clip)))
                states.Add((call.State.Texture, call.State.Clip));
        return states.Count;
    }

    /// <summary>
    /// The scene exists only as text in memory. The children are pasted into it as they are, so
    /// they must be valid members of a JSON object without the outer braces.
    /// </summary>
    static RunningGame Open(string children) => new(new GameSetup
    {
        Content = new ContentFolder("content",
            new Dictionary<string, string> { ["scenes/Bench"] = $$"""{ "children": { "Interface": { "Interface": {}, "children": { {{children}} } } } }""" }),
        Code = [],
        ShowsSamples = true,
        WaitForBackground = true,
    });

    static Interface Start()
    {
        // The name must match the key "scenes/Bench" in Open. The frames run here are not part of
        // any measurement.
        Scenes.Load("Bench");
        for (int i = 0; i < 3; i++) GameLoop.RunFrame();
        return Interface.Main!;
    }

    /// <summary>
    /// The remainder picks the column and the whole division the row: bar 13 lies at left 5 * 150 =
    /// 750 and top 1 * 40 = 40, counter 13 at left 330 and top 360.
    /// </summary>
    static string Hud() => string.Join(", ",
    [
        .. Enumerable.Range(0, bars).Select(i => $$""" "Bar {{i}}": { "template": "ui/Bar", "left": {{i % 8 * 150}}, "top": {{i / 8 * 40}} } """),
        .. Enumerable.Range(0, 20)
            .Select(i => $$""" "Counter {{i}}": { "template": "ui/Counter", "value": "{{i * 100}}", "left": {{i % 10 * 110}}, "top": {{300 + i / 10 * 60}} } """),
        .. Enumerable.Range(0, 15).Select(i => $$""" "Button {{i}}": { "template": "ui/RoundButton", "key": "{{i}}", "left": {{i * 70}}, "top": 500 } """),
    ]);

    /// <summary>
    /// Every card is an empty object whose name is its number, which keeps the names unique.
    /// </summary>
    static string List() => $$"""
        "List": { "size": [760, 600], "Panel": { "clip": true }, "ScrollView": {}, "children": { "Cards": { "left": 10, "top": 10,
          "Grid": { "cell": [166, 204], "gap": [14, 16], "perLine": 4 }, "each": { "template": "ui/Slot", "icon": "meat", "amount": "7", "size": [166, 204] },
          "children": { {{string.Join(", ", Enumerable.Range(0, cards).Select(i => $"\"{i}\": {{}}"))}} } } } }
        """;
}
