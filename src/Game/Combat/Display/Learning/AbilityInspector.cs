/*
 * Copies an ability's icon, name, summary and kind into a panel and keeps no reference to it, so a
 * later change of the ability appears only after another call of SetAbility.
 */
namespace PexloGames;

/// <summary>Shows the description of the selected ability.</summary>
public sealed class AbilityInspector : Component
{
    public Sprite abilityIcon = null!, frameSprite = null!;
    public Label abilityNameLabel = null!, abilityTypeLabel = null!, abilityDescLabel = null!;

    public void SetAbility(AbilityBase ability, AbilityColours colours)
    {
        abilityIcon.sprite = ability.SpriteName;
        abilityNameLabel.text = Terms.Say(ability.Name);
        abilityDescLabel.text = ability.GetSummary();
        abilityTypeLabel.text = Terms.Say(ability.KindName);
        frameSprite.Colour = abilityTypeLabel.Colour = colours.GetAbilityColour(ability);
    }
}
