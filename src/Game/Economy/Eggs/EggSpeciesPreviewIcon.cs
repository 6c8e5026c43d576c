namespace PexloGames;

/// <summary>A species beside an egg. It glows while one of its kind is on show.</summary>
public sealed class EggSpeciesPreviewIcon : Component
{
    public Species species;
    public Sprite normalIcon = null!, glowingIcon = null!;

    /// <summary>The species may hatch from this egg.</summary>
    public bool available = true;

    public void UpdateSpriteState(Species previewedSpecies)
    {
        if (available) SetGlowing(species == previewedSpecies);
        else SetToNotAvailable();
    }

    void SetGlowing(bool glowing)
    {
        (normalIcon.Object.ActiveSelf, glowingIcon.Object.ActiveSelf) = (!glowing, glowing);
        glowingIcon.alpha = 1;
    }

    void SetToNotAvailable()
    {
        (normalIcon.Object.ActiveSelf, glowingIcon.Object.ActiveSelf) = (true, false);
        normalIcon.Colour = Colour.Black;
    }
}
