namespace PexloGames.Abilities;

/// <summary>A shield against the next blow.</summary>
[Unfinished("it blocks nothing")]
public sealed class Block : Ability
{
    public override bool IsBasicAbility => true;
}
