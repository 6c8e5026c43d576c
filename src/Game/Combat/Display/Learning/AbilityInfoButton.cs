/*
 * Shows one ability and reports a click to the glossary, which answers by calling SetSelected on
 * its buttons. SetAbility must come first, because both the click and the active colour use what
 * it stores.
 */
namespace PexloGames;

/// <summary>The button of an ability in the glossary.</summary>
public sealed class AbilityInfoButton : Component
{
    public Sprite frameSprite = null!, abilityIcon = null!;
    public Label abilityNameLabel = null!;
    public string activeFrameSprite = "", regularFrameSprite = "";

    AbilityGlossary abilityGlossary = null!;

    public AbilityBase AbilityToShow { get; private set; } = null!;

    public void SetAbility(AbilityBase ability, AbilityGlossary abilityGlossary)
    {
        AbilityToShow = ability;
        this.abilityGlossary = abilityGlossary;
        (abilityIcon.sprite, abilityNameLabel.text) = (ability.SpriteName, Terms.Say(ability.Name));
    }

    public void SetSelected(bool active, AbilityColours colours)
    {
        frameSprite.sprite = active ? activeFrameSprite : regularFrameSprite;
        // The frame keeps its present alpha, so the alpha of the colours in AbilityColours has no
        // effect here.
        frameSprite.Colour = (active ? colours.GetAbilityColour(AbilityToShow) : colours.inactiveColour).WithAlpha(frameSprite.Colour.A);
    }

    [ByName] public void OnClick() => abilityGlossary.SetActiveAbilityButton(this);
}
