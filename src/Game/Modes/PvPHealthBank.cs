namespace PexloGames;

/// <summary>Remembers the health that the player's dinosaurs have in the story while they play a match, and restores it afterwards.</summary>
public sealed class PvPHealthBank : Component
{
    static readonly PerGame<PvPHealthBank?> instance = new(() => null);

    /// <summary>Health and total health. If a dinosaur gains a level in a match, it keeps its share of full health.</summary>
    readonly Dictionary<PlayerDino, (int Health, float Total)> nonPvPHealthDictionary = [];

    public static PvPHealthBank? Instance => instance.Value.Alive();

    /// <summary>The health to save. A match does not change it.</summary>
    public static float StoryHealthOf(PlayerDino dino) =>
        Instance is { } bank && bank.nonPvPHealthDictionary.TryGetValue(dino, out var before) ? ShareOf(dino, before) : dino.CurrentHealth;

    /// <summary>True for a dinosaur that the player rides, or has ridden, in the current match.</summary>
    public static bool HasPlayed(DinoBlueprint dino) => dino is PlayerDino own && Instance?.nonPvPHealthDictionary.ContainsKey(own) == true;

    public void AddCurrentDino()
    {
        if (Game.CurrentMountedDino?.dinoBlueprint is PlayerDino dino) Add(dino);
    }

    /// <summary>Gives full health to a dinosaur that the player takes out during a match.</summary>
    public void Prepare(Dino dino)
    {
        if (dino.dinoBlueprint is not PlayerDino record || nonPvPHealthDictionary.ContainsKey(record)) return;

        Add(record);
        record.ResetHealth();
        dino.battleEntity?.SetStaminaToDefaultAmount();
    }

    /// <summary>Gives full health to all dinosaurs that have played, for the next match.</summary>
    public void HealWounds()
    {
        foreach (var dino in nonPvPHealthDictionary.Keys) dino.ResetHealth();
    }

    public void RestoreHealthToPrePvP()
    {
        foreach (var (dino, before) in nonPvPHealthDictionary)
        {
            float health = ShareOf(dino, before);
            Debug.Log($"Restoring health of {dino.characterData.species} to {health}");
            dino.CurrentHealth = health;
            dino.Save();
        }
    }

    public void ClearNonPVPHealthCache() => nonPvPHealthDictionary.Clear();

    /// <summary>Saves the health from before the match, because the player may close the game during it.</summary>
    public void HandlePause(bool paused)
    {
        if (!paused) return;
        foreach (var dino in nonPvPHealthDictionary.Keys) dino.Save();
    }

    protected override void OnCreated()
    {
        if (!instance.Claim(this)) Objects.Destroy(Object);
    }

    protected override void OnPaused(bool isPaused) => HandlePause(isPaused);
    protected override void OnQuitting() => HandlePause(true);

    static float ShareOf(PlayerDino dino, (int Health, float Total) before) =>
        dino.Stats.TotalHealth == before.Total ? before.Health : before.Health * dino.Stats.TotalHealth / before.Total;

    void Add(PlayerDino dino)
    {
        Debug.Log($"Adding health of {dino.characterData.species} to dictionary. Current health: {dino.CurrentHealth}");
        nonPvPHealthDictionary[dino] = (DefaultBattleable.WholeHealth(dino.CurrentHealth), dino.Stats.TotalHealth);
    }
}
