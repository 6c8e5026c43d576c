namespace PexloGames;

/// <summary>The colours of spells and talents wherever the player reads about them.</summary>
public sealed class AbilityColours : DataAsset
{
    public Colour activeAbilityColour, superAbilityColour, passiveAbilityColour;

    /// <summary>Of an ability that is not chosen.</summary>
    public Colour inactiveColour;

    public Colour GetAbilityColour(AbilityBase ability) => ability.IsTalent ? passiveAbilityColour : ability.IsSuper ? superAbilityColour : activeAbilityColour;
}
