/*
 * SetSpecies stores the species and labels the button with its enum name. It leaves dinoSprite and
 * uiButton untouched.
 */
namespace PexloGames;

/// <summary>A button for one species.</summary>
public sealed class SpeciesSelectButton : Component
{
    public Sprite dinoSprite = null!;
    public Button uiButton = null!;
    public DynamicLocalizedUILabel nameLabel = null!;
    public Species species;

    public void SetSpecies(Species species)
    {
        this.species = species;
        nameLabel.SetText(species.ToString());
    }
}
