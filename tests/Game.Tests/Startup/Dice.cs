namespace PexloGames.Tests;

/// <summary>
/// What a player at random throws. They outlast a start of the game. A number in the environment as DICE makes all of them fall differently;
/// the same number repeats a run.
/// </summary>
sealed class Dice(int seed)
{
    static readonly ulong ofThisRun = ulong.TryParse(Environment.GetEnvironmentVariable("DICE"), out ulong number) ? number << 8 : 0;

    ulong state = ofThisRun + (ulong)seed;

    public int Roll(int sides)
    {
        state = state * 6364136223846793005 + 1442695040888963407;
        return (int)((state >> 33) % (ulong)sides);
    }

    public T OneOf<T>(IReadOnlyList<T> all) => all[Roll(all.Count)];
}
