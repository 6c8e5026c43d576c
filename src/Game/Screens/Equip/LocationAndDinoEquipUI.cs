namespace PexloGames;

/// <summary>Lets the player choose an area and a dinosaur, and takes him there.</summary>
public sealed class LocationAndDinoEquipUI : Component
{
    /// <summary>True for the story, which allows only saddled dinosaurs and opens some areas later than matches do.</summary>
    public bool isForStory = true;
    public LocationSelectionGrid locationSelectionGrid = null!;
    public RideableDinoSelectionGrid grid = null!;

    /// <summary>The chosen dinosaur, beside the button.</summary>
    public Sprite figure = null!;

    /// <summary>Raised when the player has chosen another area or dinosaur.</summary>
    public Signal Changed { get; } = new();

    /// <summary>The mode that is played in the area.</summary>
    public RoomType GameMode { get; set; }

    public string SelectedLocationName => locationSelectionGrid.SelectedCard.LocationName;
    public string SelectedDinoName => grid.SelectedCard?.DisplayDinoName ?? "";

    /// <summary>The chosen area and dinosaur as a text.</summary>
    public string WayInWords =>
        string.Format(Terms.Say(SelectedDinoName == "" ? "Spawn at {0}" : "Spawn at {0} with {1}"), Terms.Say(SelectedLocationName), SelectedDinoName);

    public PlayerDino? SelectedPlayerDino => grid.SelectedCard?.CorrespondingHabitatDino;
    public Dino? SelectedDino => grid.SelectedCard?.DisplayDino;

    public void LocationSelected(LocationCard card)
    {
        locationSelectionGrid.SetCardAsSelected(card);
        ShowChoice();
    }

    public void DinoSelected(DinoCard card)
    {
        grid.SelectCard(card);
        ShowChoice();
    }

    /// <summary>If the player is in the area already, he arrives there without a journey. Matches need a dinosaur.</summary>
    [ByName]
    public void Go()
    {
        if (!isForStory && SelectedPlayerDino is null)
        {
            Tell.Player("You need a dinosaur to play this");
            return;
        }
        if (SelectedPlayerDino is { } wanted && HabitatManager.FindBesidePlayer(wanted) is null && HabitatManager.Instance.RefusesChangeInFight()) return;

        MountSelectedDino();
        CheckpointSelectStateStore.UseDefaultSpawnPoint = !locationSelectionGrid.SelectedCard.ContinuesFromLastPlace;
        var to = locationSelectionGrid.SelectedCard.Area.scene;
        if (EnvironmentSceneChanger.instance?.CurrentRoomScene == to && NetworkRoomInfo.RoomType == GameMode)
        {
            if (isForStory) PlayerSpawner.instance?.MovePlayerToSceneSpawnPoint(forceUseDefault: false);
            MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
        }
        else SceneLoader.PrepareAndLoadNewScene(to, GameMode);
    }

    /// <summary>Brings the chosen dinosaur to the player and sends the previous one home.</summary>
    [ByName]
    public void MountSelectedDino()
    {
        if (SelectedPlayerDino is not { } wanted || Game.LocalRider is not { } rider) return;

        if (HabitatManager.FindBesidePlayer(wanted) is not { } outside)
            HabitatManager.Instance.MoveOutOfHabitat(wanted.FacilityEntityID, rider, progressQuest: false, playAsWild: !isForStory || !wanted.IsSaddled);
        else OwnMount.GetOn(rider, outside);
    }

    protected override void OnEnabled()
    {
        if (Game.LocalRider is null) return; // the page is shown without a running game

        locationSelectionGrid.Offer(isForStory);
        grid.Fill(isForStory ? HabitatManager.Instance.GetAllRideableInhabitants() : HabitatManager.Instance.GetAllInhabitants());
        LocationSelected(locationSelectionGrid.Suggest(isForStory));
    }

    protected override void OnDisabled() => grid.Clear();

    void ShowChoice()
    {
        figure.Object.ActiveSelf = SelectedPlayerDino is not null;
        if (SelectedPlayerDino is { } dino) figure.sprite = dino.characterData.GetFigureSprite(dino.CurrentEvolutionLevel);
        Changed.Raise();
    }
}
