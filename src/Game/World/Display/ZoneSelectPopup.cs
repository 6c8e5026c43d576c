/*
 * Lets the player pick an area from cards that are built once from the area list and then only
 * refreshed. A click goes through TravelTo, which checks that the area is open, closes the page,
 * stores the choice of arrival place and starts the card's own gate. The gates carry the room
 * type, so SetRooms has to run before a card is used. Refresh wipes the quest mark, so marking
 * comes after it.
 */
namespace PexloGames;

/// <summary>The travel page: lets the player choose an area.</summary>
public sealed partial class ZoneSelectPopup : PopupWindow
{
    static readonly PerGame<ZoneSelectPopup?> instance = new(() => null);

    public Label headerLabel = null!;
    public string travelNonPvPText = "Where to?", travelPvPText = "Where to fight?";
    public Template areaCard = null!;
    public Grid areaButtonGrid = null!;
    public Button spawnPointToggleButton = null!;

    /// <summary>True if the player arrives at the area's usual place instead of the one he visited last.</summary>
    public bool useDefaultSpawnPoint;

    readonly List<AreaCard> cards = [];
    ParticleSystem? indicatorEmission;
    /// <summary>
    /// Scene path of the marked area. It outlives Refresh, which removes only the visible mark, so
    /// that Show can put the mark back.
    /// </summary>
    string? wantedScene;
    bool isLoadingPVPScenes;

    public static ZoneSelectPopup? Instance => instance.Value.Alive();

    partial bool LeadsToMatches { get; }

    /// <summary>
    /// A fresh opening forgets the wanted scene, so ShowIndicatorForScene has to be called after
    /// Show, not before.
    /// </summary>
    public override void Show()
    {
        if (!IsOpen) wantedScene = null; // otherwise another popup has only covered it
        base.Show();
        Refresh();
        if (wantedScene is { } scene) ShowIndicatorForScene(scene);
    }

    public override void Hide()
    {
        DestroyIndicatorEmission();
        base.Hide();
    }

    public void Refresh()
    {
        // For matches the gates keep the room type they were last given.
        if (!LeadsToMatches) SetToLoadNonPVPScenes();
        foreach (var card in cards) card.Refresh(LeadsToMatches);
        areaButtonGrid.Reposition();
        DynamicLocalizedUILabel.On(headerLabel).SetTextFromTerm(isLoadingPVPScenes ? travelPvPText : travelNonPvPText);
        DestroyIndicatorEmission();
    }

    /// <summary>Marks the area to which a quest leads.</summary>
    public void ShowIndicatorForScene(string scenePath)
    {
        const float circleScale = 70;

        // Without a card for this scene an earlier mark stays as it is.
        if (cards.Find(card => card.Area.scene.ScenePath == scenePath) is not { } wanted) return;

        wantedScene = scenePath;
        ShowSeal(wanted);
        // An existing circle moves to the new card instead of a second one being spawned. The seal
        // is set already, so it shows even if no circle can be had.
        var circle = indicatorEmission.Alive() ?? ParticleManager.Instance?.SpawnParticle(ParticleEffects.TutorialEmissionCircle, wanted.Object.Position, 0);
        if (circle.Alive() is not { } shown) return;

        indicatorEmission = shown;
        shown.Object.SetParent(wanted.button.Object);
        shown.Object.SetLayerBelow(LayerTable.Widgets);
        (shown.Object.LocalPosition, shown.Object.LocalRotation, shown.Object.LocalScale) = (Vector3.Zero, Quaternion.Identity, new(circleScale));
    }
    [ByName] public void SetToLoadNonPVPScenes() => SetRooms(isPVP: false);

    [ByName]
    public void ToggleDefaultSpawnPoint()
    {
        useDefaultSpawnPoint = !useDefaultSpawnPoint;
        // The switch shows the opposite of the flag: on means the place visited last.
        spawnPointToggleButton.Object.Get<Sprite>()?.sprite = useDefaultSpawnPoint ? "switch_off" : "switch_on";
    }

    /// <summary>If the player does not travel to the match, the dinosaur that was taken out for it goes home.</summary>
    [ByName]
    public void OnCloseButtonPressed()
    {
        if (isLoadingPVPScenes && Game.LocalRider?.MountedDino is { } dino) HabitatManager.Instance?.ReturnToHabitat(dino);
        Hide();
    }

    protected override void OnCreated()
    {
        instance.Claim(this);
        foreach (var area in AreaProgressionData.Instance.areaList)
        {
            var card = Interface.AddChild(areaButtonGrid.Object, areaCard).Get<AreaCard>()!;
            card.Show(area);
            card.button.Clicks.Add(() => TravelTo(card));
            cards.Add(card);
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Hear(Scenes.ActiveChanged, RefreshOnSceneLoad);
        Refresh();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DestroyIndicatorEmission();
    }

    void RefreshOnSceneLoad(Scene before, Scene active)
    {
        if (App.IsQuitting) return;

        // Refreshes even though the page closes, since the card of the area just entered must
        // disappear and that of the one left return.
        Refresh();
        Hide();
    }

    void TravelTo(AreaCard card)
    {
        bool isPVP = LeadsToMatches;
        if (!card.Area.IsOpen(isPVP))
        {
            Tell.Player(Terms.Say("You need to be rank {RANK} to access this area", ("RANK", $"{card.Area.RequiredRank(isPVP)}")));
            return;
        }
        // Not OnCloseButtonPressed, which would send the mounted dinosaur home before the match.
        Hide();
        CheckpointSelectStateStore.UseDefaultSpawnPoint = useDefaultSpawnPoint;
        card.gate.LoadSceneInstantly();
    }

    void SetRooms(bool isPVP)
    {
        isLoadingPVPScenes = isPVP;
        foreach (var card in cards) card.gate.roomType = isPVP ? RoomType.TeamPvP : RoomType.Normal;
    }

    void DestroyIndicatorEmission()
    {
        if (indicatorEmission.Alive() is { } circle) Objects.Destroy(circle.Object);
        indicatorEmission = null;
        ShowSeal(null);
    }

    void ShowSeal(AreaCard? wanted)
    {
        // Null matches no card and so clears all marks.
        foreach (var card in cards) card.Mark(card == wanted);
    }
}
