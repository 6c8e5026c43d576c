namespace PexloGames;

/// <summary>The shop page with eggs: one panel for each type of egg, side by side.</summary>
public sealed class EggStore : Store
{
    const float spring = 8, nextPage = 50;

    /// <summary>The order is that of the page.</summary>
    public List<Egg> eggTypes = [];
    public float eggStoreGridCellWidth = 500;
    public Template eggChancesPanelPrefab = null!;
    public SceneObject infoPanelSpawnPos = null!;
    public EggHatchSequence eggHatchSequence = null!;

    Grid? eggStoreGrid;
    EggChancesPanel? eggChancesInfoPanel;
    PlayerDino? lastHatchedRecord;

    public List<EggShopObject> eggShopPanels { get; } = [];

    /// <summary>The dinosaur that hatched last. Null while the player is away from the base, where it has no body.</summary>
    public Dino? lastHatchedDino
    {
        get => field.Alive();
        set
        {
            field = value;
            lastHatchedRecord = value?.dinoBlueprint as PlayerDino;
        }
    }

    public override void Build()
    {
        TellBuild();
        buttonParticle.Alive()?.ActiveSelf = true;
        if (!Check()) return;

        eggShopPanels.Clear();
        var row = Shelf;
        foreach (var egg in eggTypes)
        {
            var panel = Interface.AddChild(row, egg.shopPanelPrefab).Get<EggShopObject>()!;
            panel.Setup(egg, this);
            panel.Object.Name = egg.displayName + "_ShopPanel";
            eggShopPanels.Add(panel);
        }
        eggStoreGrid = row.Get<Grid>()!;
        var middle = row.Add<CentreOnChild>();
        middle.springStrength = spring;
        middle.nextPageThreshold = nextPage;
        middle.Enabled = false;
        eggStoreGrid.cell.X = eggStoreGridCellWidth;
        sorter.Sort();
    }

    public override void Hide()
    {
        buttonParticle.Alive()?.ActiveSelf = false;
        foreach (var icon in greyScaleEffects) icon.SetActive(false, isImmediate: false);
        parent?.ActiveSelf = false;
        HideChances();
        TellHide();
    }

    /// <summary>The index of the egg from which this dinosaur is most likely to hatch, or -1.</summary>
    public int GetEggIndexBasedOnDino(CharacterData species, int evoLevel)
    {
        int best = -1;
        float highest = 0;
        for (int i = 0; i < eggTypes.Count; i++)
        {
            float chance = eggTypes[i].GetCombinedProbabilityOfDinoHatch(species, evoLevel);
            if (chance > highest) (best, highest) = (i, chance);
        }
        return best;
    }

    /// <summary>The index of the first egg that the player has gems for, or of the cheapest, which comes last.</summary>
    public int DearestInReach => eggShopPanels.FindIndex(static panel => panel.IsInReach) is >= 0 and var first ? first : eggShopPanels.Count - 1;

    public CentreOnChild? GetEggStorePanelsCenterOnChildComponent() => eggShopPanels.FirstOrDefault().Alive()?.Object.Parent?.Get<CentreOnChild>();

    public EggChancesPanel ShowEggChancesPanel() =>
        eggChancesInfoPanel.Alive() ?? (eggChancesInfoPanel = Interface.AddChild(infoPanelSpawnPos, eggChancesPanelPrefab).Get<EggChancesPanel>()!);

    public void HideChances() => eggChancesInfoPanel.Alive()?.Hide();

    public void DestroyDinoPreviews()
    {
        foreach (var panel in eggShopPanels) panel.Alive()?.DestroyDinoPreview();
    }

    /// <summary>Shows the dinosaur that hatched last: in the dinosaur index if it has a habitat, in the world if it waits in the holding pen.</summary>
    public void ShowNewDinoInHabitat()
    {
        if (lastHatchedRecord?.OccupyingFacility is not { } home) return;

        if (home == HabitatManager.Instance.habitatFacility) DinoIndexViewParent.instance?.ShowDinoInIndexView(lastHatchedRecord);
        else if (!Game.IsPlayerAtHome) Tell.News("Dino is in your pen in the base", static () => !Game.IsPlayerAtHome);
        else if ((lastHatchedDino?.Object ?? PenManager.Instance?.pen?.Object) is { } place) MainSceneUIManager.Instance?.ShowFromAbove(place);
    }
}
