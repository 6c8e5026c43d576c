namespace Modeller.Sounds;

/// <summary>The seven steps of a key, and which piano keys they are.</summary>
sealed class Scale(string mode, int keynote)
{
    static readonly Dictionary<string, int[]> modes = new()
    {
        ["major"] = [0, 2, 4, 5, 7, 9, 11], ["mixolydian"] = [0, 2, 4, 5, 7, 9, 10], ["dorian"] = [0, 2, 3, 5, 7, 9, 10],
        ["aeolian"] = [0, 2, 3, 5, 7, 8, 10], ["lydian"] = [0, 2, 4, 6, 7, 9, 11], ["phrygian"] = [0, 1, 3, 5, 7, 8, 10],
    };

    readonly int[] steps = modes[mode];

    /// <summary>Semitones by which a section lies higher.</summary>
    public int Shift;

    public int Key(int step, Chord chord)
    {
        int octave = (int)Math.Floor(step / 7.0), place = step - octave * 7;
        return keynote + Shift + 12 * octave + steps[place] + (chord.RaisedThird && place == (chord.Root + 2) % 7 ? 1 : 0);
    }

    /// <summary>A note one semitone above a note of the chord grates when it is held.</summary>
    public bool IsHarsh(int step, Chord chord)
    {
        foreach (int own in chord.Steps) if (((Key(step, chord) - Key(own, chord)) % 12 + 12) % 12 == 1) return true;
        return false;
    }
}
