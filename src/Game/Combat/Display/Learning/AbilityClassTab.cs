/*
 * Shows one dinosaur class as an icon and a name, and answers a click by passing its number to the
 * glossary, so Set must run before the first click.
 */
namespace PexloGames;

/// <summary>A tab of the glossary for one class of dinosaurs.</summary>
public sealed class AbilityClassTab : Component
{
    public Sprite classIcon = null!;
    public Label classNameLabel = null!;
    public SceneObject chosen = null!;
    public Colour chosenColour, usualColour;

    AbilityGlossary glossary = null!;
    /// <summary>
    /// Index into the glossary's dinoClasses, which is also this tab's place in its list of tabs.
    /// </summary>
    int number;

    public void Set(AbilityGlossary glossary, int number, DinoClass dinoClass)
    {
        this.glossary = glossary;
        this.number = number;
        (classIcon.sprite, classNameLabel.text) = (dinoClass.genusSprite, Terms.Say(AbilityGlossary.NameOf(dinoClass)));
    }

    public void SetSelected(bool isSelected)
    {
        chosen.ActiveSelf = isSelected;
        classIcon.Colour = classNameLabel.Colour = isSelected ? chosenColour : usualColour;
    }

    [ByName] public void OnClick() => glossary.SetTab(number);
}
