namespace PexloGames;

/// <summary>An amount of gems and what it was spent on.</summary>
public sealed class SpendEventArgs(string source, int gemAmount) : EventArgs
{
    public string Source { get; } = source;
    public int Amount { get; } = gemAmount;
}
