/*
 * Set chooses the portrait and the evolution number, while the selection, the grey look and the
 * alert are switched independently of it. The alert is turned off on creation.
 */
namespace PexloGames;

/// <summary>The portrait of one of the player's dinosaurs in a list to choose from.</summary>
public sealed class CharacterThumbnailUI : Component
{
    const string active = "_active";

    public SceneObject alertIcon = null!;
    public Sprite frameSprite = null!, portraitSprite = null!, glowSprite = null!;
    public Sprite? evoBadgeSprite;
    public IconEffectGrayscale frameGrayscale = null!, portraitGrayscale = null!;
    public Label evoLevelLabel = null!;

    public void Set(PlayerDino character, int evoLevel)
    {
        // Caps the level at what this dinosaur can reach: with evoLevel 5 and a maximum of 3, the
        // third portrait is asked for and the label reads "03".
        int evolution = Math.Min(evoLevel, character.MaxEvolutionLevel);
        portraitSprite.sprite = character.characterData.GetPortraitSprite(evolution);
        evoLevelLabel.text = $"0{evolution}";
    }

    public void SetSelected(bool isSelected)
    {
        // The suffix is taken off first, so that selecting twice doesn't add it twice:
        // "frame_active" becomes "frame" and then "frame_active" again.
        string frame = frameSprite.sprite.Replace(active, "");
        frameSprite.sprite = isSelected ? frame + active : frame;
        glowSprite.Enabled = isSelected;
    }

    public void SetGrayscale(bool isDisabled)
    {
        frameGrayscale.SetActive(isDisabled, isImmediate: false);
        portraitGrayscale.SetActive(isDisabled, isImmediate: false);
    }

    public void ToggleAlert(bool isActive) => alertIcon.ActiveSelf = isActive;

    protected override void OnCreated() => ToggleAlert(false);
}
