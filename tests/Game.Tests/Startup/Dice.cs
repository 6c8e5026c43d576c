namespace PexloGames.Tests;

/// <summary>What a player at random throws. They outlast a start of the game.</summary>
sealed class Dice(int seed)
{
    ulong state = (ulong)seed;

    public int Roll(int sides)
    {
        state = state * 6364136223846793005 + 1442695040888963407;
        return (int)((state >> 33) % (ulong)sides);
    }

    public T OneOf<T>(IReadOnlyList<T> all) => all[Roll(all.Count)];
}
