/*
 * Offers a fighter's ability lists and answers questions about casting. The lists start empty, and
 * no method here reads or fills them. The answers are fixed: he is not busy, has no current spell
 * or attack, and can use no ability. The calls for events have empty bodies, except that OnDead
 * goes on to ResetCooldowns.
 */
namespace PexloGames;

/// <summary>A fighter's abilities: which he has, and which he uses now.</summary>
[Unfinished("he has none")]
public sealed class AbilityManager(BattleEntity entity)
{
    public BattleEntity Entity => entity;
    public bool IsBusy => false;
    public BasicAttack? BasicAttack => null;
    public Ability? CurrentSpell => null;
    public List<Ability> Spells { get; } = [];
    public List<Talent> Talents { get; } = [];
    public List<AbilityBase> AllAbilities { get; } = [];

    /// <summary>
    /// Callers must be ready for null, even for an ability that stands in one of the lists.
    /// </summary>
    public T? GetAbility<T>() where T : AbilityBase => null;
    /// <summary>
    /// Equals the fighter's level; points already spent are not subtracted.
    /// </summary>
    public int AvailableAbilityPoints() => entity.Level;
    public bool CanUseAbility(Ability ability) => false;
    public void CastAbility(BattleEntity? target, AbilityPacket packet) { }
    public void CastBasicAttack(BattleEntity? target, BasicAttackPacket packet) { }
    public void ResetAbilities() { }
    public void ResetCooldowns() { }
    public void Tick() { }
    public void OnTick() { }
    public void OnReachedCastingFrame() { }
    public void OnAttackAnimationFinished() { }
    public void OnDamageReceived(BattleEntity? source, float damage) { }
    public void OnBasicAttackReceived(BattleEntity source, BasicAttack attack) { }
    public void OnBasicAttackGiven(BattleEntity target, BasicAttack attack) { }
    public void OnKill(BattleEntity? target) { }
    public void OnDead() => ResetCooldowns();
}
