namespace PexloGames;

/// <summary>A character's stats and the health it has left, which always lies between 0 and its total.</summary>
public class DefaultBattleable : IBattleable
{
    float currentHealth;

    /// <summary>Without stats until it is initialised.</summary>
    protected DefaultBattleable() { }

    public DefaultBattleable(Stats stats, float currentHealth) => Begin(stats, currentHealth);

    public Stats Stats { get; private set; } = null!;
    public Stats CurrentStats { get; private set; } = null!;
    public Action? OnChanged { get; set; }
    public Action? OnCurrentHealthChanged { get; set; }

    public float CurrentHealth
    {
        get => currentHealth;
        set
        {
            if (value == currentHealth) return;

            currentHealth = Math.Clamp(value, 0, Stats.TotalHealth);
            OnCurrentHealthChanged?.Invoke();
        }
    }

    public void Initialize(CharacterData characterData, int level, float currentHealth) =>
        Begin(new Stats(characterData.CalculateTotalHealth(level), characterData.CalculateBaseDamage(level)), currentHealth);

    /// <summary>As it is kept. Whoever lives has at least one.</summary>
    public static int WholeHealth(float health) => health is > 0 and < 1 ? 1 : (int)health;

    void Begin(Stats stats, float health)
    {
        if (Stats is not null) Stats.OnChanged -= UpdateCurrentStats;
        Stats = stats;
        CurrentStats = new Stats(stats);
        CurrentHealth = health;
        Stats.OnChanged += UpdateCurrentStats;
    }

    /// <summary>The health keeps its share of the total.</summary>
    void UpdateCurrentStats()
    {
        float before = CurrentStats.TotalHealth;
        CurrentStats.SetStats(Stats);
        float share = MathF.Round(currentHealth / before * CurrentStats.TotalHealth);
        CurrentHealth = before <= 0 ? CurrentStats.TotalHealth : currentHealth > 0 ? MathF.Max(share, 1) : 0;
        OnChanged?.Invoke();
    }
}
