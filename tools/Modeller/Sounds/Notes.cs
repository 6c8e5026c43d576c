namespace Modeller.Sounds;

/// <summary>Notes as the numbers of piano keys: C4 is 60, and an octave has twelve.</summary>
static class Notes
{
    public static int Parse(string name) =>
        "C D EF G A B".IndexOf(name[0]) + (name[1] == '#' ? 1 : name[1] == 'b' ? -1 : 0) + 12 * (name[^1] - '0' + 1);

    public static double Hertz(double note) => 440 * SteadyMath.Semitones(note - 69);
}
