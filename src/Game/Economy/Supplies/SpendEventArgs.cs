namespace PexloGames;

/// <summary>What the player has spent gems on.</summary>
public sealed class SpendEventArgs(string source, int gemAmount) : EventArgs
{
    public string Source { get; } = source;
    public int Amount { get; } = gemAmount;
}
