namespace PexloGames.Abilities;

/// <summary>A <see cref="TearingBite"/> without a cost but with a long cooldown.</summary>
public sealed class Ravage : TearingBite
{
    public override float Cooldown => 40;
}
