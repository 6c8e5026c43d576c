namespace PexloGames;

/// <summary>Who has stats and health.</summary>
public interface IBattleable
{
    Stats Stats { get; }

    /// <summary>Those in effect now.</summary>
    Stats CurrentStats { get; }

    float CurrentHealth { get; set; }
    Action? OnCurrentHealthChanged { get; set; }

    Action? OnChanged { get; set; }
}
