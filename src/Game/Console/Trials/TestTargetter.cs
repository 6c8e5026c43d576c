namespace PexloGames;

/// <summary>Logs the target that it was told to use.</summary>
public sealed class TestTargetter : Component
{
    public void PrintNumber(int number) => Debug.Log(number);
}
