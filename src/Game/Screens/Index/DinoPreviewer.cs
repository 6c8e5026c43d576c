namespace PexloGames;

/// <summary>
/// The large view of the kind that is selected in the dinosaur index. The player can page through all his dinosaurs of that kind and
/// feed, heal or ride them. For other kinds it shows where to get one.
/// </summary>
public sealed partial class DinoPreviewer : Component
{
    public SceneObject dinoSpawnTransform = null!;
    public float dinoScaleMultiplier = 1;

    // The places of models that do not fit the usual one.
    public Vector3 brontoSpawnPosition = new(-243, 0, 0), ankyStegoPosition = new(0, 25, 0);

    public DinoTitleUI titleUI = null!;
    public SceneObject nextPrevUI = null!;
    public Grid breadcrumbGrid = null!;
    public Template breadcrumbDotPrefab = null!;
    public DinoIndexHealthbarAndXP healthbarAndXP = null!;
    public DinoIndexEvoButton[] dinoEvoButtons = [];
    public DinoIndexRideButton rideButton = null!;
    public SceneObject wildButton = null!, evolutionButton = null!, sellButton = null!, habitatButton = null!, bottomActionBar = null!;
    public OpenShopButton hatchEggButton = null!;
    public SceneObject? devBuyDinoButton;

    /// <summary>Replaces the button for the egg while a dinosaur of this kind waits in the holding pen.</summary>
    public SceneObject? penButton;

    /// <summary>Tells the owner of such dinosaurs that one more waits in the holding pen.</summary>
    public SceneObject? penSign;

    /// <summary>Tells who has none of this kind where they live in the wild.</summary>
    public Label? homeLabel;
    public CharacterFeeder? characterFeeder;
    public HealingUI? healingUI;
    public PulseOnUnspentPoints? abilityButtonPulser;

    PlayerDino[] dinos = [];
    int previewIndex;
    bool isOneInPen;
    CharacterData data = null!;
    PlayerDino? heardDino;

    public Dino? CurrentlyPreviewedDino { get => field.Alive(); private set; }
    public bool isOwned { get; private set; }

    /// <summary>The body of the selected dinosaur in its habitat or outside.</summary>
    Dino? correspondingDinoInWorld => CurrentlyPreviewedDino?.dinoBlueprint is not { } record ? null
        : HabitatManager.Instance.GetDinoFromHabitat(record.FacilityEntityID)
            ?? (Game.CurrentOutOfHabitatDino.Alive() is { } outside && outside.dinoBlueprint == record ? outside : null);

    /// <summary>Shows a kind. With an evolution, only dinosaurs of that evolution are listed.</summary>
    public void DinoSelected(CharacterData data, bool isOwned, int evolution = -1)
    {
        bool allEvolutions = evolution == -1;
        dinos = !isOwned ? [] : allEvolutions
            ? HabitatManager.Instance.GetInhabitantsMatchingSpecies(data) : HabitatManager.Instance.GetInhabitantsMatchingSpeciesAndEvo(data, evolution);
        this.data = data;
        this.isOwned = dinos.Length > 0; // the last one may have been sold since the card was made
        if (this.isOwned)
        {
            dinos = [.. dinos.OrderBy(dino => dino, Comparer<PlayerDino>.Create(DinoSorter))];
            previewIndex = 0;
            ShowDinoAtPreviewIndex();
            ShowOwnedDinoUI();
            BuildBreadcrumbs();
            OnShownOwnedDino();
        }
        else
        {
            ShowUnownedDinoUI();
            int shown = allEvolutions ? 3 : evolution;
            ShowDino(DinoBlueprint.CreateDinoBlueprint(data, 1, shown, -1, storyAIDino: false), showSaddle: false);
            hatchEggButton.SetSelectedDinoInShop(data, shown);
        }
        UpdateEvoButtons(setEvolutionSpriteSpecies: allEvolutions);
    }

    /// <summary>Sorts the dinosaur for which the page was opened first, and then by evolution.</summary>
    public int DinoSorter(PlayerDino a, PlayerDino b)
    {
        var first = DinoIndexViewParent.instance?.dinoToSelectFirst;
        if (first is not null && (a == first || b == first)) return a == b ? 0 : a == first ? -1 : 1;
        return b.CurrentEvolutionLevel - a.CurrentEvolutionLevel;
    }

    /// <summary>Called after another window may have changed the dinosaur.</summary>
    public void Refresh()
    {
        if (dinos.Length == 0) return;

        ShowDinoAtPreviewIndex();
        ShowOwnedDinoUI();
        OnShownOwnedDino();
        UpdateEvoButtons(setEvolutionSpriteSpecies: true);
    }

    public void ShowDinoAtPreviewIndex() => ShowDino(dinos[previewIndex], dinos[previewIndex].IsSaddled);

    [ByName] public void ScrollLeft() => Browse(Math.Max(previewIndex - 1, 0));
    [ByName] public void ScrollRight() => Browse(Math.Min(previewIndex + 1, dinos.Length - 1));

    void Browse(int index)
    {
        if (index == previewIndex || dinos.Length == 0) return;

        previewIndex = index;
        ShowDinoAtPreviewIndex();
        ShowOwnedDinoUI();
        OnShownOwnedDino();
        UpdateEvoButtons(setEvolutionSpriteSpecies: false);
        MarkBreadcrumbs();
    }

    void ShowDino(DinoBlueprint blueprint, bool showSaddle)
    {
        if (CurrentlyPreviewedDino is { } before) Objects.Destroy(before.Object);

        bool isBroad = blueprint.characterData.species is Species.Ankylosaurus or Species.Stegosaurus or Species.Triceratops;
        var place = blueprint.characterData.species == Species.Brontosaurus ? brontoSpawnPosition : isBroad ? ankyStegoPosition : Vector3.Zero;
        var shown = DinoSpawner.SpawnUIDisplayDino(blueprint, dinoSpawnTransform, place, Turn.Yaw(DinoSpawner.LooksLeft), showSaddle: showSaddle,
            keepBattleEntity: true);
        shown.Object.LocalScale *= dinoScaleMultiplier * blueprint.characterData.displayModelScale;
        ShownDinoAnimations.Enliven(shown);
        CurrentlyPreviewedDino = shown;
        PlaceBars(isBroad);
        titleUI.Initialize(blueprint, blueprint.CurrentEvolutionLevel);
    }

    partial void PlaceBars(bool isBroad);

    void UpdateEvoButtons(bool setEvolutionSpriteSpecies)
    {
        int shown = CurrentlyPreviewedDino!.dinoBlueprint!.CurrentEvolutionLevel;
        foreach (var button in dinoEvoButtons)
        {
            if (button.evolutionLevel == shown) button.SetAsSelected();
            else button.SetAsDeselected();
            if (setEvolutionSpriteSpecies) button.SetDinoToPreview(data);
        }
    }

    void BuildBreadcrumbs()
    {
        var row = breadcrumbGrid.Object;
        for (int i = row.Children.Count; i < dinos.Length; i++) Interface.AddChild(row, breadcrumbDotPrefab);
        while (row.Children.Count > dinos.Length) Objects.DestroyNow(row.Children[^1]);
        MarkBreadcrumbs();
        breadcrumbGrid.Reposition();
    }

    void MarkBreadcrumbs()
    {
        foreach (var (i, dot) in breadcrumbGrid.Object.Children.Index())
            dot.Get<Sprite>()?.sprite = i == previewIndex ? "breadcrumb_active" : "breadcrumb";
    }
}
