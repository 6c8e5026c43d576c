/*
 * Each tick frightens the enemies within a fixed radius. The level only lengthens the fear; how
 * much damage it takes away is set in BasicAttack.
 */
namespace PexloGames.Abilities;

/// <summary>Talent: reduces the damage of enemies nearby.</summary>
public sealed class Intimidation : Talent
{
    const float radius = 10;

    readonly List<BattleEntity> enemies = [];

    protected override string Summary(string dino) => Say("Nearby enemies have {0}% reduced damage. Does not stack.", BasicAttack.percentLostInFear);

    public override void OnInitialize() => AddTextParameter(level => Say("Applies {0} seconds of fear per {1} seconds.", TotalTime(level), Ticker.secondsBetween));

    public override void OnTick()
    {
        foreach (var enemy in DinoRadiusSearch.GetEnemyDinosInRadius(Self, Self.Object.Position, radius, enemies)) enemy.ApplyBuff(Buff.Fear, TotalTime(Level));
    }

    /// <summary>
    /// Level 4 gives 5 seconds of fear per tick. With ten seconds between ticks, level 9 is the
    /// first to leave no gap.
    /// </summary>
    static int TotalTime(int level) => level + 1;
}
