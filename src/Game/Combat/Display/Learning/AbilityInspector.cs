namespace PexloGames;

/// <summary>Shows the description of the selected ability.</summary>
public sealed class AbilityInspector : Component
{
    public Sprite abilityIcon = null!, frameSprite = null!;
    public Label abilityNameLabel = null!, abilityTypeLabel = null!, abilityDescLabel = null!;

    public void SetAbility(AbilityBase ability, AbilityColours colours)
    {
        (abilityIcon.sprite, abilityNameLabel.text, abilityDescLabel.text) = (ability.SpriteName, Terms.Say(ability.Name), ability.GetSummary());
        abilityTypeLabel.text = Terms.Say(ability.KindName);
        frameSprite.Colour = abilityTypeLabel.Colour = colours.GetAbilityColour(ability);
    }
}
