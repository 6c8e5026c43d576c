/*
 * Each tick looks for allies around him and renews their haste. The level widens the circle only.
 */
namespace PexloGames.Abilities;

/// <summary>Talent: increases the speed of allies nearby.</summary>
public class Haste : Talent
{
    /// <summary>
    /// As long as the time between two ticks, so an ally who stays near keeps his speed. A shorter
    /// time would leave gaps.
    /// </summary>
    const float seconds = 10;

    readonly List<BattleEntity> allies = [];

    protected override string Summary(string dino) => Say("{0} speeds up surrounding allies (does not stack).", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("Speed up allies within {0}m radius.", TotalRadius(level)));

    public override void OnTick()
    {
        foreach (var ally in DinoRadiusSearch.GetAlliedDinosInRadius(Self, Self.Object.Position, TotalRadius(Level), allies))
            ally.ApplyBuff(Buff.Haste, seconds);
    }

    static int TotalRadius(int level) => 2 * level + 3;
}
