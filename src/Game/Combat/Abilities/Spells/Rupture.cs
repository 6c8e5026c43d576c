namespace PexloGames.Abilities;

/// <summary>Takes nearly all its strength, but can soon be done again.</summary>
public sealed class Rupture : TearingBite
{
    public override bool IsSuper => true;
    public override float Cooldown => 10;
}
