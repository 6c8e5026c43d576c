namespace PexloGames;

/// <summary>The effects that a fighter needs again and again. Each is made when it is first shown, and then kept.</summary>
public sealed class EntityFX(BattleEntity entity)
{
    public enum EffectType { Heal, BasicAttack, HeavyAttack, AttackAura, HeavyAttackWindUp }

    readonly TimedEffect?[] effectPool = new TimedEffect?[Enum.GetValues<EffectType>().Length];

    public void ShowFX(EffectType type, float duration) => Pooled(type)?.Show(duration);

    public void ShowFX(EffectType type, Vector3 position, float duration)
    {
        if (Pooled(type) is not { } effect) return;

        effect.Object.Position = position;
        effect.Show(duration);
    }

    /// <summary>It stays there.</summary>
    public void ShowFX(EffectType type, SceneObject transform, float duration)
    {
        if (Pooled(type) is not { } effect) return;

        effect.Object.SetParent(transform, keepWorldPlace: false);
        (effect.Object.LocalPosition, effect.Object.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        effect.Show(duration);
    }

    BasicAttack? Attack => entity.BasicAttack.Alive();

    TimedEffect? Pooled(EffectType type)
    {
        if (effectPool[(int)type].Alive() is { } known) return known;
        if (TemplateOf(type) is not { } template) return null;

        var effect = Objects.Copy(template, entity.Object);
        effect.Position = entity.RigPoint(Point.Center).Position;
        return effectPool[(int)type] = effect.Add<TimedEffect>();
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
