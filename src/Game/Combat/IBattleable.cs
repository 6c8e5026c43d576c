namespace PexloGames;

/// <summary>Owner of stats and health, which a fighter reads and changes: the record of a dinosaur, or the rider.</summary>
public interface IBattleable
{
    Stats Stats { get; }

    /// <summary>With all buffs that are in effect now.</summary>
    Stats CurrentStats { get; }

    float CurrentHealth { get; set; }
    Action? OnCurrentHealthChanged { get; set; }

    Action? OnChanged { get; set; }
}
