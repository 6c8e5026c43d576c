namespace PexloGames.Abilities;

/// <summary>A <see cref="TearingBite"/> that costs nearly all stamina but has a short cooldown.</summary>
public sealed class Rupture : TearingBite
{
    public override bool IsSuper => true;
    public override float Cooldown => 10;
}
