namespace PexloGames;

/// <summary>What somebody has died of who counts as his own killer. It is sent to the other games.</summary>
public static class DeathReason
{
    public const int None = -1, Hunger = 0, Thirst = 1;
}
