namespace PexloGames;

/// <summary>Effects that a fighter keeps at hand.</summary>
[Unfinished("shows none")]
public sealed class EntityFX(BattleEntity entity)
{
    public enum EffectType { Heal, BasicAttack, HeavyAttack, AttackAura, HeavyAttackWindUp }

    public BattleEntity Entity => entity;

    public void ShowFX(EffectType type, float duration) { }
    public void ShowFX(EffectType type, Vector3 position, float duration) { }
    public void ShowFX(EffectType type, SceneObject transform, float duration) { }
}
