namespace PexloGames.Abilities;

/// <summary>Takes no strength, but a long rest.</summary>
public sealed class Ravage : TearingBite
{
    public override float Cooldown => 40;
}
