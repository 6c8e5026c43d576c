namespace PexloGames;

/// <summary>The icon of a species beside an egg. It glows while the preview shows one of its dinosaurs.</summary>
public sealed class EggSpeciesPreviewIcon : Component
{
    /// <summary>What cannot hatch must not stand out among the others.</summary>
    const float pale = 0.3f;

    public Species species;
    public Sprite normalIcon = null!, glowingIcon = null!;

    /// <summary>True if the species can hatch from this egg.</summary>
    public bool available = true;

    Colour usual;

    /// <summary>False while it has no home, or one of the first eggs would repeat it.</summary>
    public bool CanHatch { get; set; } = true;

    public void UpdateSpriteState(Species previewedSpecies)
    {
        if (available && CanHatch) SetGlowing(species == previewedSpecies);
        else SetToNotAvailable();
    }

    protected override void OnCreated() => usual = normalIcon.Colour;

    void SetGlowing(bool glowing)
    {
        (normalIcon.Object.ActiveSelf, glowingIcon.Object.ActiveSelf) = (!glowing, glowing);
        normalIcon.Colour = usual;
        normalIcon.alpha = glowingIcon.alpha = 1;
    }

    void SetToNotAvailable()
    {
        (normalIcon.Object.ActiveSelf, glowingIcon.Object.ActiveSelf) = (true, false);
        normalIcon.Colour = Colour.Black;
        normalIcon.alpha = pale;
    }
}
