using System.Globalization;

namespace PexloGames;

/// <summary>The description of an ability, shortened to the space that is available.</summary>
public sealed partial class AbilityDescriptionUI : Component
{
    public DynamicLocalizedUILabel? abilityNameLabel, abilityDescription;
    public Label? abilityCDLabel;
    public Sprite? abilitySprite;

    /// <summary>Another description that is hidden while this one shows.</summary>
    public AbilityDescriptionUI? otherUI;

    public void SetAbilityData(Ability ability)
    {
        abilityNameLabel.Alive()?.SetTextFromTerm(ability.Name);
        abilityDescription.Alive()?.SetTextFromTerm(ability.GetDescription());
        abilitySprite.Alive()?.sprite = ability.SpriteName;
        abilityCDLabel.Alive()?.text = string.Format(CultureInfo.InvariantCulture, Terms.Say("Cooldown: {0}s"), Terms.Write(ability.Cooldown));
    }

    public void Show() => Object.ActiveSelf = true;
}
