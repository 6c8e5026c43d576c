namespace PexloGames;

/// <summary>Says which target it was told to act on.</summary>
public sealed class TestTargetter : Component
{
    public void PrintNumber(int number) => Debug.Log(number);
}
