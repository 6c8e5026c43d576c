/*
 * Runs the travel window: it sets which kind of room the gates lead to, which areas can be clicked
 * and which one is pointed out. Show calls Refresh, which brings the gates, the snow button, the
 * cards and the headline up to date. A click on an open area runs two handlers, Hide and the
 * LoadSceneInstantly of that button's gate. A change of the active scene refreshes and hides the
 * window, until OnDestroyed ends the subscription. The choice of spawn point is passed on through
 * the static CheckpointSelectStateStore.
 */
namespace PexloGames;

/// <summary>Lets the player choose the area to travel to. The one where he is does not show, and the snow opens late in the story.</summary>
public sealed class ZoneSelectPopup : PopupWindow
{
    static readonly PerGame<ZoneSelectPopup?> instance = new(() => null);

    /// <summary>Each has the gate to its area, and lies in an object of its own that comes and goes with it.</summary>
    public Button baseButton = null!, jungleButton = null!, snowButton = null!;
    public Label headerLabel = null!;
    public string travelNonPvPText = "Where to?", travelPvPText = "Where to fight?";
    public SceneObject SnowButtonLockedSprite = null!;
    public Label snowRequiredRankLabel = null!;
    public Grid areaButtonGrid = null!;
    public Button spawnPointToggleButton = null!;

    /// <summary>Arrive where everybody does, not near the last place that was visited.</summary>
    public bool useDefaultSpawnPoint;

    /// <summary>Every time it shows, the buttons lead to the rooms of the story again.</summary>
    public bool resetTargetRoomTypeOnRefresh = true;

    ParticleSystem? indicatorEmission;
    bool isLoadingPVPScenes;
    string rankRequiredStr = "";

    public static ZoneSelectPopup? Instance => instance.Value.Alive();

    public override void Show()
    {
        base.Show();
        Refresh();
        CheckpointSelectStateStore.UseDefaultSpawnPoint = useDefaultSpawnPoint;
    }

    public override void Hide()
    {
        DestroyIndicatorEmission();
        base.Hide();
    }

    /// <summary>
    /// Ends by removing the indicator, so ShowIndicatorForScene has to be called after Show or
    /// Refresh, not before.
    /// </summary>
    public void Refresh()
    {
        // Comes first because the headline below depends on the flag that this sets.
        if (resetTargetRoomTypeOnRefresh) SetToLoadNonPVPScenes();
        RefreshSnowButton(isPVP: !resetTargetRoomTypeOnRefresh);
        foreach (var (button, scene) in Areas)
            if (button.Object.Parent is { } card) card.ActiveSelf = Scenes.Active.Path != scene;
        areaButtonGrid.Reposition();
        DynamicLocalizedUILabel.On(headerLabel).SetTextFromTerm(isLoadingPVPScenes ? travelPvPText : travelNonPvPText);
        DestroyIndicatorEmission();
    }

    /// <summary>A bright circle and the seal of the quests show the player the way to that area.</summary>
    public void ShowIndicatorForScene(string scenePath)
    {
        const float circleScale = 70;

        // For an unknown path Find returns an empty tuple, whose Button is null, and nothing is
        // shown.
        if (Array.Find(Areas, area => area.Scene == scenePath).Button.Alive() is not { } button) return;

        ShowSeal(button);
        // A circle that still exists moves to the new button instead of a second one being made.
        var circle = indicatorEmission.Alive() ?? ParticleManager.Instance?.SpawnParticle(ParticleEffects.TutorialEmissionCircle, button.Object.Position, 0);
        if (circle.Alive() is not { } shown) return;

        indicatorEmission = shown;
        shown.Object.SetParent(button.Object);
        shown.Object.SetLayerBelow(LayerTable.Widgets);
        (shown.Object.LocalPosition, shown.Object.LocalRotation, shown.Object.LocalScale) = (Vector3.Zero, Quaternion.Identity, new(circleScale));
    }

    [ByName] public void SetToLoadPVPScenes() => SetRooms(isPVP: true);
    [ByName] public void SetToLoadNonPVPScenes() => SetRooms(isPVP: false);

    [ByName]
    public void ToggleDefaultSpawnPoint()
    {
        useDefaultSpawnPoint = !useDefaultSpawnPoint;
        // The switch shows the opposite of the flag: it is on while the default spawn point is not
        // used.
        if (spawnPointToggleButton.Object.Get<Sprite>() is { } face) face.sprite = useDefaultSpawnPoint ? "switch_off" : "switch_on";
        CheckpointSelectStateStore.UseDefaultSpawnPoint = useDefaultSpawnPoint;
    }

    /// <summary>Who wanted to fight on a dinosaur and does not go gives it back.</summary>
    [ByName]
    public void OnCloseButtonPressed()
    {
        if (isLoadingPVPScenes && Game.LocalRider?.MountedDino is { } dino) HabitatManager.Instance?.ReturnToHabitat(dino);
        Hide();
    }

    [ByName] public void ShowRankUnavailability() => UIFramework.Instance?.ShowInfo(Terms.Say("You need to be rank {RANK} to access this area", ("RANK", rankRequiredStr)));

    /// <summary>
    /// False while there is no OversightModel. Fights need progress beyond (3, 0), the story beyond
    /// (10, 5).
    /// </summary>
    public static bool EnableEnteringSnowScene(bool isPVP) =>
        OversightModel.Instance is { } oversight && (isPVP ? oversight.PlayerIsBeyondQuest(3, 0) : oversight.PlayerIsBeyondQuest(10, 5));

    protected override void OnCreated()
    {
        base.OnCreated();
        // The first popup keeps the slot while it is alive; a later one does not replace it.
        instance.Value = Instance ?? this;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Scenes.ActiveChanged += RefreshOnSceneLoad;
        // The snow button is not linked here because Refresh gives it its handlers, depending on
        // whether the area is open.
        LeadThere(baseButton);
        LeadThere(jungleButton);
        Refresh();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Scenes.ActiveChanged -= RefreshOnSceneLoad;
        DestroyIndicatorEmission();
    }

    (Button Button, string Scene)[] Areas => [(baseButton, SceneNames.BASE_SCENE), (jungleButton, SceneNames.JUNGLE_SCENE), (snowButton, SceneNames.SNOW_SCENE)];

    void RefreshOnSceneLoad(Scene before, Scene active)
    {
        if (App.IsQuitting) return;

        Refresh();
        Hide();
    }

    void RefreshSnowButton(bool isPVP)
    {
        bool isOpen = EnableEnteringSnowScene(isPVP);
        SnowButtonLockedSprite.ActiveSelf = !isOpen;
        if (isOpen)
        {
            snowButton.Clicks.Remove(ShowRankUnavailability);
            LeadThere(snowButton);
            return;
        }
        // These numbers are only for display and are not derived from the limits in
        // EnableEnteringSnowScene, so change both together.
        rankRequiredStr = isPVP ? "3" : "11";
        snowRequiredRankLabel.text = Terms.Say("NEEDS LVL {RANK}", ("RANK", rankRequiredStr));
        snowButton.Clicks.Add(ShowRankUnavailability);
        // An earlier refresh may have opened the area, say for fights but not for the story.
        // Without these removals a click would still travel there.
        snowButton.Clicks.Remove(Hide);
        snowButton.Clicks.Remove(GateOf(snowButton).LoadSceneInstantly);
    }

    /// <summary>A click travels at once.</summary>
    void LeadThere(Button button)
    {
        button.Clicks.Add(Hide);
        button.Clicks.Add(GateOf(button).LoadSceneInstantly);
    }

    static ChangeSceneGate GateOf(Button button) => button.Object.Get<ChangeSceneGate>()!;

    void SetRooms(bool isPVP)
    {
        isLoadingPVPScenes = isPVP;
        // Inactive gates count too: the card of the current area is switched off, and its gate
        // would otherwise keep the old room type.
        foreach (var gate in Object.GetAllBelow<ChangeSceneGate>(alsoInactive: true)) gate.roomType = isPVP ? RoomType.TeamPvP : RoomType.Normal;
    }

    void DestroyIndicatorEmission()
    {
        if (indicatorEmission.Alive() is { } circle) Objects.Destroy(circle.Object);
        indicatorEmission = null;
        ShowSeal(null);
    }

    void ShowSeal(Button? wanted)
    {
        // With null no button matches, so the seals go out. Buttons that are gone or have no seal
        // are skipped.
        foreach (var (button, _) in Areas) button.Alive()?.Object.Find("Seal")?.ActiveSelf = button == wanted;
    }
}
