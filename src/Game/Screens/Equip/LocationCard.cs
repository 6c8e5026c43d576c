namespace PexloGames;

/// <summary>An area to go to, and whether to go on there where one was last.</summary>
public sealed class LocationCard : Component
{
    public SceneReference scene = null!;
    public Sprite frameSprite = null!;
    public Label nameLabel = null!, lastCheckpointLabel = null!;
    public SceneObject checkSprite = null!;
    public Colour chosenText, usualText;

    bool isSelected;

    /// <summary>In English, whatever its label shows.</summary>
    public string LocationName => nameLabel.Object.Get<LocalisedLabel>()?.Term ?? nameLabel.text;
    public bool ContinuesFromLastPlace { get; private set; }

    public void SetSelected(bool isSelected)
    {
        this.isSelected = isSelected;
        frameSprite.sprite = isSelected ? "card_map_active" : "card_map";
        nameLabel.Colour = lastCheckpointLabel.Colour = isSelected ? chosenText : usualText;
        checkSprite.ActiveSelf = ContinuesFromLastPlace;
    }

    [ByName] public void OnPressed() => Object.GetAbove<LocationAndDinoEquipUI>()?.LocationSelected(this);

    [ByName]
    public void OnCheckpointButtonPressed()
    {
        ContinuesFromLastPlace = checkSprite.ActiveSelf = !ContinuesFromLastPlace;
        if (isSelected) CheckpointSelectStateStore.UseDefaultSpawnPoint = !ContinuesFromLastPlace;
    }
}
