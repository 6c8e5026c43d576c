namespace PexloGames;

/// <summary>The fighter in every rider and dinosaur: all others talk to it, and it passes them on to the part that knows.</summary>
[Unfinished("does not fight yet")]
public sealed class BattleEntity : OldBattleEntity
{
    public DinoClass? dinoClass;

    public float Stamina { get; set; }
    public bool Stunned => false;
    public bool IsProcessingAbility => false;

    /// <summary>Only in rooms for survival.</summary>
    public SurvivalPlayer? SurvivalPlayer => Object.Get<SurvivalPlayer>().Alive();

    public IEnumerable<AbilityBase> AllNonBasicAbilities() => [];

    /// <summary>Does it at once, or not at all when nobody who fights has that network view.</summary>
    public static void FromNetID(int netID, Action<BattleEntity> action)
    {
        if (NetView.Find(netID)?.Object.Get<BattleEntity>() is { } found) action(found);
    }

    /// <summary>Another player's game says so.</summary>
    public void OnKillRemote(BattleEntity killedEntity) { }

    public float GetMaxHP() => Stats.TotalHealth;
    public void ApplyDamage(BattleEntity? source, float damage) { }
    public void Heal(float heal) { }
    public void RevivePVE() => Revive(0.1f * GetMaxHP());
    public void SetStaminaToDefaultAmount() { }
    public void AddEXP(int exp) { }
    public void SpawnCompanion(Companion? companion, NetPlayer? player) { }
    public void Serialize() { }
    public void DeSerialize() { }
    public void ClearKeys() { }
}
