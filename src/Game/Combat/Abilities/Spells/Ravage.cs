namespace PexloGames.Abilities;

/// <summary>A <see cref="TearingBite"/> that costs no stamina, but needs a long rest.</summary>
public sealed class Ravage : TearingBite
{
    public override float Cooldown => 40;
}
