namespace PexloGames;

/// <summary>The card of an area, with a switch to continue from the last place there.</summary>
public sealed class LocationCard : Component
{
    public Sprite frameSprite = null!, land = null!;
    public Label nameLabel = null!, lastCheckpointLabel = null!;

    /// <summary>A lock for an area that is not open yet, and a tick for continuing from the last place.</summary>
    public SceneObject lockIcon = null!, checkSprite = null!;
    public Colour chosenText, usualText;

    public AreaData Area { get; private set; } = null!;

    /// <summary>The scene's name, which is not translated.</summary>
    public string LocationName => Area.scene.SceneName;
    public bool ContinuesFromLastPlace { get; private set; }
    public bool IsOpen => !lockIcon.ActiveSelf;

    internal void Show(AreaData area)
    {
        Area = area;
        Object.Name = LocationName;
        land.sprite = area.picture;
        DynamicLocalizedUILabel.On(nameLabel).SetTextFromTerm(LocationName);
    }

    internal void SetOpen(bool isOpen)
    {
        lockIcon.ActiveSelf = !isOpen;
        Object.Get<Button>()!.Enabled = isOpen;
    }

    public void SetSelected(bool isSelected)
    {
        frameSprite.sprite = isSelected ? "card_map_active" : "card_map";
        nameLabel.Colour = lastCheckpointLabel.Colour = isSelected ? chosenText : usualText;
        checkSprite.ActiveSelf = ContinuesFromLastPlace;
    }

    [ByName] public void OnPressed() => Object.GetAbove<LocationAndDinoEquipUI>()?.LocationSelected(this);

    [ByName] public void OnCheckpointButtonPressed() => ContinuesFromLastPlace = checkSprite.ActiveSelf = !ContinuesFromLastPlace;
}
