namespace PexloGames;

/// <summary>Lets the player choose where to go and on which dinosaur, and brings him there.</summary>
public sealed class LocationAndDinoEquipUI : Component
{
    /// <summary>The story takes saddled dinosaurs only, and opens some areas later than matches do.</summary>
    public bool isForStory = true;
    public LocationSelectionGrid locationSelectionGrid = null!;
    public RideableDinoSelectionGrid grid = null!;

    /// <summary>The player chose another place or another dinosaur.</summary>
    public event Action? Changed;

    /// <summary>What is played there.</summary>
    public RoomType GameMode { get; set; }

    public string SelectedLocationName => locationSelectionGrid.SelectedCard.LocationName;
    public string SelectedDinoName => grid.SelectedCard?.DisplayDinoName ?? "";

    /// <summary>Where the player is about to go, and on which dinosaur.</summary>
    public string WayInWords => string.Format(Terms.Say(SelectedDinoName == "" ? "Spawn at {0}" : "Spawn at {0} with {1}"), Terms.Say(SelectedLocationName), SelectedDinoName);

    public PlayerDino? SelectedPlayerDino => grid.SelectedCard?.CorrespondingHabitatDino;
    public Dino? SelectedDino => grid.SelectedCard?.DisplayDino;

    public void LocationSelected(LocationCard card)
    {
        locationSelectionGrid.SetCardAsSelected(card);
        CheckpointSelectStateStore.UseDefaultSpawnPoint = !card.ContinuesFromLastPlace;
        Changed?.Invoke();
    }

    public void DinoSelected(DinoCard card)
    {
        grid.SelectCard(card);
        Changed?.Invoke();
    }

    /// <summary>Who is there already only changes his dinosaur. Nobody plays a match on foot.</summary>
    [ByName]
    public void Go()
    {
        if (!isForStory && SelectedPlayerDino is null)
        {
            UIFramework.Instance?.ShowInfo("You need a dinosaur to play this");
            return;
        }
        if (SelectedPlayerDino is { } wanted && HabitatManager.FindOutside(wanted) is null && !HabitatManager.Instance.MayTakeOutAnother()) return;

        MountSelectedDino();
        var to = locationSelectionGrid.SelectedCard.Area.scene;
        if (EnvironmentSceneChanger.instance?.CurrentRoomScene == to && NetworkRoomInfo.RoomType == GameMode) MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
        else SceneLoader.PrepareAndLoadNewScene(to, GameMode);
    }

    /// <summary>The one that is out goes home for it.</summary>
    [ByName]
    public void MountSelectedDino()
    {
        if (SelectedPlayerDino is not { } wanted || Game.LocalRider is not { } rider) return;

        if (HabitatManager.FindOutside(wanted) is not { } outside) HabitatManager.Instance.MoveOutOfHabitat(wanted.FacilityEntityID, rider, progressQuest: false, playAsWild: !isForStory);
        else if (rider.MountedDino is null) rider.Mount(outside);
    }

    protected override void OnEnabled()
    {
        if (Game.LocalRider is null) return; // the page is only being made

        locationSelectionGrid.Offer(isForStory);
        grid.Fill(isForStory ? HabitatManager.Instance.GetAllRideableInhabitants() : HabitatManager.Instance.GetAllInhabitants());
        LocationSelected(locationSelectionGrid.Suggest(isForStory));
    }

    protected override void OnDisabled() => grid.Clear();
}
