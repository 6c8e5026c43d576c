/*
 * Keeps one reusable TimedEffect for each EffectType and shows it at its present place, at a given
 * position or attached to an object. All of these go through Pooled, which returns the stored
 * effect or builds it from the template that TemplateOf finds. Prepare fills the pool when the
 * fighter enters combat, but an effect asked for earlier is simply created then.
 */
namespace PexloGames;

/// <summary>The effects that a fighter shows often. They are created at the beginning of its first fight, so that no attack is delayed.</summary>
public sealed class EntityFX
{
    public enum EffectType { Heal, BasicAttack, HeavyAttack, AttackAura, HeavyAttackWindUp }

    readonly BattleEntity entity;
    readonly TimedEffect?[] effectPool = new TimedEffect?[Enum.GetValues<EffectType>().Length];

    public EntityFX(BattleEntity entity)
    {
        this.entity = entity;
        entity.OnInCombatChanged.Add(Prepare);
    }

    public void ShowFX(EffectType type, float duration) => Pooled(type)?.Show(duration);

    /// <summary>
    /// Moves the shared copy, so showing the same type again elsewhere takes it away from its
    /// earlier place.
    /// </summary>
    public void ShowFX(EffectType type, Vector3 position, float duration)
    {
        if (Pooled(type) is not { } effect) return;

        effect.Object.Position = position;
        effect.Show(duration);
    }

    /// <summary>The effect follows the object.</summary>
    public void ShowFX(EffectType type, SceneObject transform, float duration)
    {
        if (Pooled(type) is not { } effect) return;

        // The effect stays attached after it has been shown. Resetting the local place puts it
        // exactly on its new parent, whatever offset it had before.
        effect.Object.SetParent(transform, keepWorldPlace: false);
        (effect.Object.LocalPosition, effect.Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        effect.Show(duration);
    }

    void Prepare(bool inCombat)
    {
        if (!inCombat) return;

        foreach (var type in Enum.GetValues<EffectType>()) Pooled(type);
        // One preparation is enough, so it stops listening. Types that had no template by then are
        // tried again by Pooled when they are shown.
        entity.OnInCombatChanged.Remove(Prepare);
    }

    BasicAttack? Attack => entity.BasicAttack.Alive();

    TimedEffect? Pooled(EffectType type)
    {
        // A destroyed effect does not count as known and is replaced by a new copy.
        if (effectPool[(int)type].Alive() is { } known) return known;
        if (TemplateOf(type) is not { } template) return null;

        var effect = Objects.Copy(template, entity.Object);
        effect.Position = entity.RigPoint(Point.Center).Position;
        var timed = effect.Add<TimedEffect>();
        // Hidden at once, because Prepare creates effects that nobody has asked to see yet.
        timed.Hide();
        return effectPool[(int)type] = timed;
    }

    Template? TemplateOf(EffectType type) => type switch
    {
        EffectType.Heal => Assets.Template("Abilities/Effects/Heal"),
        EffectType.AttackAura => Assets.Template("Abilities/Effects/AttackAura"),
        EffectType.BasicAttack => Attack?.effect,
        EffectType.HeavyAttack => Attack?.heavyAttackEffect,
        _ => Attack?.heavyAttackWindupEffect,
    };
}
