namespace PexloGames;

/// <summary>Holds the stats and the health of a fighter: a dinosaur's record, or the rider himself.</summary>
public interface IBattleable
{
    Stats Stats { get; }

    /// <summary>The stats with all active buffs.</summary>
    Stats CurrentStats { get; }

    float CurrentHealth { get; set; }
    Signal OnCurrentHealthChanged { get; }

    Signal OnChanged { get; }
}
