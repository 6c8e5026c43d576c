namespace PexloGames;

/// <summary>A character's stats and its health, which stays between 0 and the total.</summary>
public class DefaultBattleable : IBattleable
{
    float currentHealth;

    /// <summary>For derived classes that set the stats later.</summary>
    protected DefaultBattleable() { }

    public DefaultBattleable(Stats stats, float currentHealth) => Begin(stats, currentHealth);

    public Stats Stats { get; private set; } = null!;
    public Stats CurrentStats { get; private set; } = null!;
    public Signal OnChanged { get; } = new();
    public Signal OnCurrentHealthChanged { get; } = new();

    public float CurrentHealth
    {
        get => currentHealth;
        set
        {
            if (value == currentHealth) return;

            currentHealth = Math.Clamp(value, 0, Stats.TotalHealth);
            OnCurrentHealthChanged.Raise();
        }
    }

    public void Initialize(CharacterData characterData, int level, float currentHealth) =>
        Begin(new Stats(characterData.CalculateTotalHealth(level), characterData.CalculateBaseDamage(level)), currentHealth);

    /// <summary>The health as a whole number for saving. A living character has at least 1.</summary>
    public static int WholeHealth(float health) => health is > 0 and < 1 ? 1 : (int)health;

    void Begin(Stats stats, float health)
    {
        if (Stats is not null) Stats.OnChanged.Remove(UpdateCurrentStats);
        Stats = stats;
        CurrentStats = new Stats(stats);
        CurrentHealth = health;
        Stats.OnChanged.Add(UpdateCurrentStats);
    }

    /// <summary>Takes over changed stats. The health keeps its share of the total.</summary>
    void UpdateCurrentStats()
    {
        float before = CurrentStats.TotalHealth;
        CurrentStats.SetStats(Stats);
        float share = MathF.Round(currentHealth / before * CurrentStats.TotalHealth);
        CurrentHealth = before <= 0 ? CurrentStats.TotalHealth : currentHealth > 0 ? MathF.Max(share, 1) : 0;
        OnChanged.Raise();
    }
}
