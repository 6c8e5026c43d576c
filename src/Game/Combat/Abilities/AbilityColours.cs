namespace PexloGames;

/// <summary>The colours for the types of abilities in the interface.</summary>
public sealed class AbilityColours : DataAsset
{
    public Colour activeAbilityColour, superAbilityColour, passiveAbilityColour;

    /// <summary>The colour for an ability that is not selected.</summary>
    public Colour inactiveColour;

    public Colour GetAbilityColour(AbilityBase ability) => ability.IsTalent ? passiveAbilityColour : ability.IsSuper ? superAbilityColour : activeAbilityColour;
}
