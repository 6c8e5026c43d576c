namespace Modeller.Sounds;

/// <summary>
/// Notes that belong together, as steps of a scale from the step they stand on. Written as that step (1 to 7) and what is special:
/// 7 and 9 add a note, s holds the fourth back, M raises the third in a minor key.
/// </summary>
readonly record struct Chord(int Root, int[] Steps, bool RaisedThird)
{
    public static Chord Parse(string text)
    {
        int root = text[0] - '1';
        string kind = text[1..];
        int[] steps = kind.Contains('7') ? [root, root + 2, root + 4, root + 6]
            : kind.Contains('9') ? [root, root + 2, root + 4, root + 8]
            : kind.Contains('s') ? [root, root + 3, root + 4]
            : [root, root + 2, root + 4];
        return new(root, steps, kind.Contains('M'));
    }

    public bool Has(int step)
    {
        foreach (int own in Steps) if ((own - step) % 7 == 0) return true;
        return false;
    }
}
