/*
 * Turns the settings of one player into notes, a bar at a time, and adds them to a list shared
 * with the other players. The composer asks Plays and Rests once for each visit to a section, then
 * calls Play for its bars in order. Play either lays down a whole chord through Hold or reads a
 * pattern sign by sign, where Varied may change a sign and Step turns it into a step of the scale.
 * The dice are shared too, so an added or removed draw changes what is composed after it.
 */
namespace Modeller.Sounds;

/// <summary>
/// One player behind the tune. Its patterns take turns: 1 to 9 are notes of the chord upwards, x and o a strong and a weak beat,
/// - holds a note, . is a rest. "hold" lies down whole chords.
/// </summary>
sealed class Accompaniment(Words words, Scale scale, double beats, double beatsPerMinute, List<Note> notes, Dice dice)
{
    readonly string instrument = words.Text("inst", "pluck");
    readonly string[] patterns = words.Text("pat", "1").Split('|');
    readonly double strength = words.Number("vel", 0.5), alive = words.Number("alive", 0.08), thin = words.Number("thin", 0.08);
    /// <summary>
    /// Octaves are counted in steps of the scale, seven to each, not in semitones.
    /// </summary>
    readonly int octave = (int)words.Number("oct", 0) * 7;

    int[] voices = [];

    /// <summary>
    /// Compares the first letter of the section only, so sections that begin with the same letter
    /// are treated alike.
    /// </summary>
    public bool Plays(string section) => words.Text("in", section).Contains(section[0]);

    /// <summary>Some parts leave out a section now and then.</summary>
    public bool Rests() => dice.Next() < words.Number("rest", 0);

    public void Play(Moment now)
    {
        if (now.Bar < words.Number("from", 0)) return;

        // Every fourth bar picks a pattern at random, the others change every two bars. With two
        // patterns on visit 1, bars 0 and 1 take pattern 1 and bar 2 takes pattern 0.
        if (patterns[0] == "hold") Hold(now);
        else if (now.Bar == now.Bars - 1 && words.Has("fill")) Play(words.Text("fill", ""), now);
        else Play(patterns[now.Bar % 4 == 3 ? dice.Below(patterns.Length) : (now.Bar / 2 + now.Visit) % patterns.Length], now);
    }

    /// <summary>Chooses the position of the chord whose notes are nearest to the last ones.</summary>
    void Hold(Moment now)
    {
        int[] best = [], steps = now.Chord.Steps;
        double least = double.MaxValue;
        for (int register = -1; register <= 1; register++)
            for (int lowest = 0; lowest < steps.Length; lowest++)
            {
                int[] position = Stack(steps, lowest, 7 * register + octave);
                double moves = voices.Length == 0 ? 0 : position.Sum(step => voices.Min(voice => Math.Abs(step - voice)));
                // Adds a pull towards five steps above the octave and a penalty for spans over
                // eight steps. With no earlier chord, steps 0 2 4 become 2 4 7, whose mean of 4.33
                // costs only 0.27.
                double cost = moves + 0.4 * Math.Abs(position.Average() - octave - 5) + Math.Max(0, position[^1] - position[0] - 8);
                if (cost < least) (least, best) = (cost, position);
            }
        voices = best;
        foreach (int step in best) notes.Add(new(now.Beat, beats, scale.Key(step, now.Chord), strength * dice.Next(0.9, 1.05), instrument, words.Name));
    }

    /// <summary>
    /// Builds an inversion that rises strictly: each step is reduced to one octave, then lifted by
    /// sevens above the one before. Steps 4 6 8 from place 1 give 6 8 11.
    /// </summary>
    static int[] Stack(int[] steps, int lowest, int from)
    {
        var position = new int[steps.Length];
        for (int i = 0; i < position.Length; i++)
        {
            int step = steps[(lowest + i) % steps.Length] % 7 + from;
            while (i > 0 && step <= position[i - 1]) step += 7;
            position[i] = step;
        }
        return position;
    }

    void Play(string pattern, Moment now)
    {
        double length = beats / pattern.Length;
        for (int i = 0; i < pattern.Length; i++)
        {
            char sign = i > 0 && dice.Next() < alive ? Varied(pattern, i) : pattern[i];
            // The dashes behind a note come by here again and are skipped. A note thinned out
            // takes its dashes with it, and the first sign is never dropped.
            if (sign is '.' or '-' || i > 0 && dice.Next() < thin) continue;

            int held = 1;
            while (i + held < pattern.Length && pattern[i + held] == '-') held++;
            double accent = i == 0 ? 1.1 : i * 2 == pattern.Length ? 1 : 0.9;
            double loud = strength * (0.85 + 0.15 * now.Arch) * dice.Next(0.86, 1.08) * accent * (sign == 'o' ? 0.5 : 1);
            // The factor beats per minute / 60 turns 0.006 seconds into beats, so the looseness is
            // the same at every tempo.
            double start = now.Beat + i * length + dice.Either() * 0.006 * beatsPerMinute / 60;
            // Key 0 marks a drum, which the orchestra relies on to choose how to render the note.
            if (Drums.Has(instrument)) notes.Add(new(start, 1, 0, loud, instrument, words.Name));
            else notes.Add(new(start, length * held, scale.Key(Step(sign, now.Chord) + octave, now.Chord), loud, instrument, words.Name));
        }
    }

    /// <summary>Replaces a rest by a soft note, or a note by its neighbour.</summary>
    char Varied(string pattern, int i) => pattern[i] switch
    {
        '.' => pattern[i - 1] is '.' or '-' ? '.' : 'o',
        >= '2' and <= '5' when octave >= 0 => (char)(pattern[i] + (dice.Next() < 0.5 ? 1 : -1)),
        var sign => sign,
    };

    int Step(char sign, Chord chord)
    {
        const int triad = 3;
        if (sign is 'o' or 'x') return chord.Steps[0];
        if (chord.Steps.Length > triad && sign == '5' && dice.Next() < 0.6) return chord.Steps[triad];

        // Signs past the triad climb by octaves: 4 is place 3, the first chord note seven steps
        // up.
        int place = sign - '1';
        return place < 0 ? chord.Steps[triad - 1] - 7 : chord.Steps[place % triad] + 7 * (place / triad);
    }
}
