/*
 * Renders a score into one clip that loops without a seam. Each part is played into a cleared
 * buffer, measured there, and mixed into the whole at its level relative to the tune. Sounds are
 * kept and reused within a part, so similar notes are not synthesised again.
 */
namespace Modeller.Sounds;

/// <summary>Plays a score: every part by itself first, so that it can be weighed and set to its level under the tune.</summary>
sealed class Orchestra(Words head, IReadOnlyList<Words> lines)
{
    const int rate = 32000;
    const double tuneLoudness = -23;

    public Clip Play()
    {
        var composer = new Composer(head, lines);
        var score = composer.Compose();
        double beatSeconds = 60 / head.Number("bpm", 90);
        // Needs Compose to have run, since the number of bars is only counted while composing.
        int length = (int)(composer.Bars * head.Number("beats", 4) * beatSeconds * rate);

        var whole = new Clip(rate, length, true);
        var alone = new float[length];
        foreach (var part in lines.Where(line => line.Kind is "part" or "lead"))
        {
            Array.Clear(alone);
            Play(part, score, beatSeconds, alone);
            whole.Add(alone, Loudness.GainTo(tuneLoudness + part.Number("level", 0), alone, rate), part.Number("pan", 0));
        }
        return whole;
    }

    void Play(Words part, IReadOnlyList<Note> score, double beatSeconds, float[] loop)
    {
        const int takes = 3, strengths = 10, lengths = 16;
        string name = part.Kind == "lead" ? "lead" : part.Name;
        // Each part has its own dice, so its sounds don't depend on the other parts.
        var dice = new Dice(head.Name + name);
        var played = new Dictionary<(string, int, int, int, int), double[]>();
        foreach (var note in score.Where(note => note.Part == name))
        {
            // Notes that are nearly alike share a sound: strengths 0.52 and 0.57 both become 5.
            // The three takes keep repeats from sounding identical.
            var key = (note.Instrument, note.Key, (int)(note.Strength * strengths), (int)(note.Beats * lengths), dice.Below(takes));
            if (!played.TryGetValue(key, out double[]? sound)) played[key] = sound = Play(note, beatSeconds, dice);

            // A loosened start can lie just before beat 0; adding one length keeps the index from
            // being negative. Tails past the end wrap round to the beginning.
            int at = (int)(note.Beat * beatSeconds * rate) + loop.Length;
            float gain = (float)Instruments.Evenness(note.Instrument);
            foreach (double sample in sound) loop[at++ % loop.Length] += (float)sample * gain;
        }
    }

    static double[] Play(Note note, double beatSeconds, Dice dice) =>
        note.Key == 0 ? Drums.Hit(note.Instrument, note.Strength, dice, rate)
        : Instruments.Play(note.Instrument, Notes.Hertz(note.Key), note.Beats * beatSeconds, Math.Min(1, note.Strength), dice, rate);
}
