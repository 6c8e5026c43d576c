/*
 * Turns description lines into recipes for music, sounds and voices. The constructor only sorts
 * the lines into blocks, species and calls; the three properties combine them into named recipes
 * each time they are enumerated, and the sound itself is computed when a recipe's Make is called.
 * Each path then ends in Finished, which adds the echo and masters the clip. Sounds and voices
 * make their dice from the recipe's name, so sizes, ages and takes each get their own.
 */
namespace Modeller.Sounds;

/// <summary>
/// Reads descriptions: "GROUP NAME settings", with one indented line for each layer below it. A "species" and a "call" together make a voice,
/// and "music" has the lines of its score below it.
/// </summary>
sealed class SoundBook
{
    static readonly (string Name, double Size)[] ages = [("young", 0.62), ("grown", 1), ("giant", 1.35)];

    readonly List<(Words Head, List<Words> Lines)> blocks = [];
    readonly List<Words> species = [], calls = [];

    public SoundBook(IEnumerable<string> lines)
    {
        foreach (string line in lines)
        {
            if (line.Trim() == "" || line.StartsWith("//", StringComparison.Ordinal)) continue;

            var words = new Words(line.Trim());
            // An indented line joins the latest block, so the order of lines matters and a block
            // must come first. Species and calls are kept apart and take no layers.
            if (char.IsWhiteSpace(line[0])) blocks[^1].Lines.Add(words);
            else if (words.Kind == "species") species.Add(words);
            else if (words.Kind == "call") calls.Add(words);
            else blocks.Add((words, []));
        }
    }

    public IEnumerable<Recipe> Music => blocks.Where(block => block.Head.Kind == "music").Select(block => new Recipe(block.Head.Name, () =>
    {
        var clip = new Orchestra(block.Head, block.Lines).Play();
        Mastering.Level(clip);
        return Finished(clip, block.Head, block.Head.Number("loud", -20), "0.2:1.8:0.45");
    }));

    /// <summary>
    /// Each size is a label and a factor. "hit wood sizes=small:0.7,big:1.4 takes=2" gives
    /// hit_wood_small_1, hit_wood_small_2, hit_wood_big_1 and hit_wood_big_2; without sizes the
    /// label is empty and the factor 1.
    /// </summary>
    public IEnumerable<Recipe> Sounds =>
        from block in blocks
        where block.Head.Kind != "music"
        from size in block.Head.Text("sizes", ":1").Split(',').Select(size => size.Split(':'))
        from take in Takes(block.Head)
        let name = $"{block.Head.Kind}_{block.Head.Name}{(size[0] == "" ? "" : "_" + size[0])}{take}"
        select new Recipe(name, () => Mix(block.Head, block.Lines, name, Words.Read(size[1], new Dice(name))));

    /// <summary>
    /// Every species meets every call unless "calls" or "only" excludes the pair. "ages" names a
    /// single age, not a list, and the name then leaves the age out.
    /// </summary>
    public IEnumerable<Recipe> Voices =>
        from animal in species
        from call in calls
        where !animal.Has("calls") || animal.Text("calls", "").Split(',').Contains(call.Name)
        where !call.Has("only") || call.Text("only", "").Split(',').Contains(animal.Name)
        from age in ages
        where !animal.Has("ages") || animal.Text("ages", "") == age.Name
        from take in Takes(call)
        let name = animal.Has("ages") ? $"voice_{animal.Name}_{call.Name}{take}" : $"voice_{animal.Name}_{call.Name}_{age.Name}{take}"
        select new Recipe(name, () => Speak(animal, call, name, age.Size));

    static IEnumerable<string> Takes(Words head) =>
        head.Has("takes") ? Enumerable.Range(1, (int)head.Number("takes", 1)).Select(take => $"_{take}") : [""];

    static Clip Speak(Words animal, Words call, string name, double size)
    {
        // The rate must equal the one in Voice, which renders the samples. The extra seconds leave
        // space for the echo to fade after the last syllable.
        const int rate = 44100, echoSeconds = 2;
        var dice = new Dice(name);
        double[] voice = new Voice(animal, call, dice).Render(size);
        var clip = new Clip(rate, voice.Length + rate * echoSeconds, false);
        clip.Add(voice, 0, 0.5, 0);
        return Finished(clip, animal.Has("room") ? animal : call, animal.Number(call.Name + ".loud", call.Number("loud", -16)), "0.12:0.9:0.5");
    }

    static Clip Mix(Words head, List<Words> layers, string name, double size)
    {
        const int longestSeconds = 8;
        var dice = new Dice(name);
        double loop = head.Number("loop", 0);
        int rate = loop > 0 ? 32000 : 44100;
        var clip = new Clip(rate, (int)((loop > 0 ? loop : longestSeconds) * rate), loop > 0);
        // This comes before the layers because Add places sounds at random sides only while the
        // clip has two channels.
        if (head.Has("mono")) clip.Channels = 1;
        // All layers draw from the same dice in turn, so a new or moved layer can change the
        // random values of those after it. A layer with "every" starts at a random part of its
        // interval and repeats until the loop ends; it needs a loop length, and an interval above
        // zero.
        foreach (var layer in layers)
        {
            if (layer.Kind == "wind") Wind.Add(clip, layer, dice);
            else if (layer.Has("every"))
                for (double at = layer.Number("every", 1, dice) * dice.Next(); at < loop; at += layer.Number("every", 1, dice))
                    Add(clip, layer, dice, size, at);
            else Add(clip, layer, dice, size, layer.Number("at", 0, dice));
        }
        // "grow" is the decibels gained per doubling of size: with grow=3, size 2 gives -17
        // instead of -20.
        double loudness = head.Number("loud", -20) + head.Number("grow", 0) * SteadyMath.Log2(size);
        return Finished(clip, head, loudness, loop > 0 ? "0.15:1.4:0.5" : "0.05:0.3:0.5");
    }

    /// <summary>A layer may sound n times, gap seconds apart, each time some semitones higher and some decibels softer.</summary>
    static void Add(Clip clip, Words layer, Dice dice, double size, double at)
    {
        double side = layer.Has("pan") ? layer.Number("pan", 0, dice) : clip.Channels == 2 ? dice.Next(-0.9, 0.9) : 0;
        // These are drawn once and hold for all repeats, while "step" and "fade" are read without
        // dice and must be plain numbers.
        double gain = layer.Number("gain", 0, dice), gap = layer.Number("gap", 0.1, dice), tune = layer.Number("tune", 0, dice);
        int count = (int)Math.Round(layer.Number("n", 1, dice));
        for (int i = 0; i < count; i++, at += gap * dice.Next(0.94, 1.06))
        {
            // With step=4 the fourth repeat is 12 semitones up, a factor of 2.
            double pitch = SteadyMath.Semitones(tune + layer.Number("step", 0) * i);
            clip.Add(Layer.Render(layer, dice, clip.Rate, size, pitch), at, 0.4 * SteadyMath.Decibels(gain + layer.Number("fade", 0) * i), side);
        }
    }

    static Clip Finished(Clip clip, Words head, double loudness, string usualRoom)
    {
        // Volume, seconds and softness of the echo. "room=0" alone turns it off, since the other
        // two are then not read. The echo comes before Finish so that the mastering includes it.
        double[] room = head.Numbers("room", usualRoom);
        if (room[0] > 0) clip.Pass(new Room(room[0], room[1], room[2], clip.Rate));
        Mastering.Finish(clip, loudness);
        return clip;
    }
}

/// <summary>A sound that can be made.</summary>
sealed record Recipe(string Name, Func<Clip> Make);
