namespace Modeller.Sounds;

/// <summary>A musical thought: lengths of notes, and how far each lies from the first.</summary>
sealed record Motif(int[] Rhythm, int[] Steps)
{
    /// <summary>Mostly walks by steps. It leaps at most once, and then turns back.</summary>
    public static Motif Invent(string[] rhythms, Dice dice)
    {
        int[] rhythm = [.. dice.Pick(rhythms).Select(digit => digit - '0')], steps = new int[rhythm.Length];
        int direction = dice.Next() < 0.6 ? 1 : -1;
        bool leapt = false;
        for (int i = 1; i < steps.Length; i++)
        {
            int move = direction * (dice.Next() < 0.75 ? 1 : 2);
            if (!leapt && dice.Next() < 0.3)
            {
                move = direction * (3 + dice.Below(2));
                leapt = true;
                direction = -direction;
            }
            else if (dice.Next() < 0.3) direction = -direction;
            steps[i] = Math.Clamp(steps[i - 1] + move, -4, 5);
        }
        return new(rhythm, steps);
    }
}
