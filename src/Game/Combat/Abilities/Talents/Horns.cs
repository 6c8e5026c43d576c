namespace PexloGames.Abilities;

/// <summary>Talent: attacks have a chance to deal extra damage, which grows with each level.</summary>
public class Horns : CriticalHit
{
    protected override string Summary(string dino) => Say("{0} attacks have a chance to deal extra damage.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("{0}% chance to deal {1} extra damage.", chance, BonusDamage(level)));

    protected override int BonusDamage(int level) => 4 * level + 10;
}
