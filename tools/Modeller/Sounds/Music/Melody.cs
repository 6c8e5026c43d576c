/*
 * Composes the tune bar by bar into a shared list of notes. Begin has to run before Sing, because
 * it chooses the motifs and players of the section. Sing then finds the place in the four-bar
 * phrase and lets Say set a motif or End close the phrase; both choose steps through Near and
 * write through Add. The last step reached is carried into the next bar, even across sections, so
 * that the line stays connected.
 */
namespace Modeller.Sounds;

/// <summary>Writes the tune in phrases of four bars: a thought, the same on the next chord, an answer, and a long note with air after it.</summary>
sealed class Melody(Words words, Scale scale, double beats, int slots, List<Note> notes, Dice dice)
{
    /// <summary>
    /// Each digit of a rhythm is a length in slots: 3122 fills a bar of 8. Digits that add up to
    /// more would run into the next bar.
    /// </summary>
    readonly string[] players = words.Text("inst", "flute").Split(','), rhythms = words.Text("cells", "3122,224,2222").Split(',');
    readonly Dictionary<string, (Motif Thought, Motif Answer)> motifs = [];
    /// <summary>
    /// Bounds of the tune in steps of the scale, both included: 7 to 16 by default.
    /// </summary>
    readonly int lowest = (int)words.Number("oct", 1) * 7, highest = (int)words.Number("oct", 1) * 7 + (int)words.Number("span", 9);
    readonly double strength = words.Number("vel", 0.6), unit = beats / slots;

    Motif thought = null!, answer = null!;
    string player = "", answerer = "";
    int last = 4;

    /// <summary>A section keeps its thought, but every third time the answer is new, and the players change.</summary>
    public void Begin(string section, int visit, int place)
    {
        if (!motifs.TryGetValue(section, out var known)) known = (Motif.Invent(rhythms, dice), Motif.Invent(rhythms, dice));
        if (visit % 3 == 0) known.Answer = Motif.Invent(rhythms, dice);
        // The pair is a copy, so a new answer has to be stored again to last beyond this visit.
        motifs[section] = known;
        (thought, answer) = known;
        (player, answerer) = (players[(place + visit) % players.Length], players[(place + visit + 1) % players.Length]);
    }

    public void Sing(Moment now)
    {
        int place = now.Bar % 4;
        // The closing bar of a phrase is never left out, though it uses a draw too. A bar that
        // rests leaves the last step as it was.
        if (dice.Next() < words.Number("rest", 0.1) && place != 3) return;

        string singer = now.Bar % 8 < 4 ? player : answerer;
        // The centre moves between 35 and 75 percent of the range, and averaging it with the last
        // step avoids jumps. For centre 13 and last step 4 the wish is 8, which becomes 7 in a
        // chord of 0 2 4.
        int centre = (int)(lowest + (highest - lowest) * (0.35 + 0.4 * now.Arch)), anchor = Near((centre + last) / 2, now.Chord, inChord: true);
        last = place == 3 ? End(now, anchor, singer) : Say(place == 2 ? answer : thought, now, anchor, singer);
    }

    /// <summary>A step into a note of the chord, then silence.</summary>
    int End(Moment now, int anchor, string singer)
    {
        bool isLast = now.Bar == now.Bars - 1;
        // The last bar of a section goes to the first step of the key if the chord has it,
        // otherwise to the root of the chord.
        int home = anchor / 7 * 7 + (now.Chord.Has(0) ? 0 : now.Chord.Root), goal = Near(isLast ? home : anchor, now.Chord, inChord: true);
        // Approaches the goal from the side on which the tune already is.
        int from = Near(goal + (last >= goal ? 1 : -1), now.Chord, inChord: false);
        // With 4 beats and 8 slots, the longest case is a lean of 1 beat and a goal of 3, which
        // just fills the bar.
        double length = beats * (dice.Next() < 0.5 ? 0.75 : 0.6), lean = unit * (scale.IsHarsh(from, now.Chord) || slots == 12 ? 1 : 2);
        if (dice.Next() < 0.6)
        {
            Add(now, 0, lean, from, strength * 0.8, singer);
            Add(now, lean, length, goal, strength * 0.9, singer);
        }
        else Add(now, 0, length + unit, goal, strength * 0.9, singer);
        return goal;
    }

    int Say(Motif motif, Moment now, int anchor, string singer)
    {
        // The first bar of a phrase is never turned over, so the thought stays recognisable on
        // visits 3, 7 and so on.
        bool upsideDown = now.Visit % 4 == 3 && now.Bar % 4 != 0, ornaments = now.Visit % 2 == 0;
        int slot = 0, before = last;
        for (int i = 0; i < motif.Rhythm.Length; i++)
        {
            int length = motif.Rhythm[i];
            // Strong are the start and the middle of the bar, slots 0 and 4 of 8, and all long
            // notes.
            bool strong = slot * 2 % slots == 0 || length >= 3;
            int step = Next(anchor + (upsideDown ? -motif.Steps[i] : motif.Steps[i]), before, length, strong, now.Chord);
            double start = slot * unit + dice.Either() * 0.008, loud = strength * dice.Next(0.88, 1.04) * (slot == 0 ? 1.05 : strong ? 1 : 0.85);
            bool breathes = i == motif.Rhythm.Length - 1 && i > 1 && dice.Next() < 0.15;
            if (!breathes && ornaments && length >= 3 && dice.Next() < 0.5) Turn(now, start, length, step, loud, singer);
            else if (!breathes) Add(now, start, unit * length * 0.94, step, loud, singer);
            // Kept even if the note was left out for a breath, so the next one continues from
            // there.
            before = step;
            slot += length;
        }
        return before;
    }

    /// <summary>Strong notes are notes of the chord and may leap; weak ones walk.</summary>
    int Next(int wanted, int before, int length, bool strong, Chord chord)
    {
        int step = Near(Math.Clamp(wanted, lowest, highest), chord, strong), way = Math.Sign(step - before);
        // A weak note more than two steps away is replaced by the neighbour in that direction.
        if (!strong && Math.Abs(step - before) > 2) step = Near(before + way, chord, inChord: false);
        // Shortens wide leaps: from 7 to 14 becomes a wish for 10.
        if (Math.Abs(step - before) > 5) step = Near(before + 3 * way, chord, strong);
        // Checked last, since the changes above can land on a harsh step; notes of one slot pass
        // too quickly to matter.
        return length > 1 && scale.IsHarsh(step, chord) ? Near(step, chord, inChord: true) : step;
    }

    /// <summary>A long note that touches its neighbour on its way.</summary>
    void Turn(Moment now, double start, int length, int step, double loud, string singer)
    {
        // Splits the note into length - 2, 1 and 1 slots, so it needs a length of at least 3.
        int neighbour = Near(step + (dice.Next() < 0.6 ? 1 : -1), now.Chord, inChord: false);
        Add(now, start, unit * (length - 2), step, loud, singer);
        Add(now, start + unit * (length - 2), unit, neighbour, loud * 0.8, singer);
        Add(now, start + unit * (length - 1), unit, step, loud * 0.85, singer);
    }

    void Add(Moment now, double start, double length, int step, double loud, string singer) =>
        notes.Add(new(now.Beat + start, length, scale.Key(step, now.Chord), loud, singer, "lead"));

    /// <summary>The nearest step that the tune can reach.</summary>
    int Near(int wanted, Chord chord, bool inChord)
    {
        // Searches outwards, and at equal distance the lower step wins.
        for (int away = 0; away < 7; away++)
        {
            if (Fits(wanted - away)) return wanted - away;
            if (Fits(wanted + away)) return wanted + away;
        }
        return wanted;

        bool Fits(int step) => step >= lowest && step <= highest && (!inChord || chord.Has(step));
    }
}
