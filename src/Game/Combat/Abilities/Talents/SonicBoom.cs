/*
 * A basic attack that passes the roll also hurts the enemies in a circle before him. The added
 * damage depends on the level and not on the attack.
 */
namespace PexloGames.Abilities;

/// <summary>Talent: attacks have a chance to hurt all enemies in front.</summary>
public sealed class SonicBoom : Talent
{
    const int chance = 20;
    const float distanceAhead = 5, radius = 10, effectSeconds = 1;

    readonly List<BattleEntity> enemies = [];

    protected override string Summary(string dino) => Say("{0} swings its tail at very high speed, damaging multiple enemies.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("{0}% chance to cleave for {1}", chance, TotalDamage(level)));

    public override void OnBasicAttackGiven(BattleEntity target, BasicAttack attack)
    {
        if (!DidProc(attack, chance)) return;

        // On level ground the circle reaches 15 metres ahead, but also 5 metres behind him.
        var centre = Self.Object.Position + distanceAhead * Self.Object.Forward.x0z();
        SpawnEffect(effect, centre, effectSeconds);
        // The attack's own target is not left out: if he stands in the circle, he is hurt by both.
        foreach (var enemy in DinoRadiusSearch.GetEnemyDinosInRadius(Self, centre, radius, enemies)) enemy.ApplyDamage(Self, TotalDamage(Level));
    }

    static int TotalDamage(int level) => 5 * level + 30;
}
