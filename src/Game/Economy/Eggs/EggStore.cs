namespace PexloGames;

/// <summary>The page on which the player buys eggs: one panel for each kind, side by side.</summary>
public sealed class EggStore : Store
{
    const float spring = 8, nextPage = 50;

    /// <summary>In the order in which they stand on the page.</summary>
    public List<Egg> eggTypes = [];
    public float eggStoreGridCellWidth = 500;
    public Template eggChancesPanelPrefab = null!;
    public SceneObject infoPanelSpawnPos = null!;
    public EggHatchSequence eggHatchSequence = null!;

    Grid? eggStoreGrid;
    EggChancesPanel? eggChancesInfoPanel;
    PlayerDino? lastHatchedRecord;

    public List<EggShopObject> eggShopPanels { get; } = [];

    /// <summary>What the player bought last. Away from the base it has no body.</summary>
    public Dino? lastHatchedDino
    {
        get => field.Alive();
        set => (field, lastHatchedRecord) = (value, value?.dinoBlueprint as PlayerDino);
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
        (middle.springStrength, middle.nextPageThreshold, middle.Enabled) = (spring, nextPage, false);
        eggStoreGrid.cell.X = eggStoreGridCellWidth;
        sorter.Sort();
    }

    public override void Hide()
    {
        buttonParticle.Alive()?.ActiveSelf = false;
        foreach (var icon in greyScaleEffects) icon.SetActive(false, isImmediate: false);
        parent?.ActiveSelf = false;
        eggChancesInfoPanel.Alive()?.Hide();
        TellHide();
    }

    /// <summary>The egg from which that dinosaur most likely hatches, or -1.</summary>
    public int GetEggIndexBasedOnDino(CharacterData species, int evoLevel)
    {
        var (best, highest) = (-1, 0f);
        for (int i = 0; i < eggTypes.Count; i++)
            if (eggTypes[i].GetCombinedProbabilityOfDinoHatch(species, evoLevel) is var chance && chance > highest) (best, highest) = (i, chance);
        return best;
    }

    public CentreOnChild? GetEggStorePanelsCenterOnChildComponent() => eggShopPanels.FirstOrDefault().Alive()?.Object.Parent?.Get<CentreOnChild>();

    public EggChancesPanel ShowEggChancesPanel() =>
        eggChancesInfoPanel.Alive() ?? (eggChancesInfoPanel = Interface.AddChild(infoPanelSpawnPos, eggChancesPanelPrefab).Get<EggChancesPanel>()!);

    public void DestroyDinoPreviews()
    {
        foreach (var panel in eggShopPanels) panel.Alive()?.DestroyDinoPreview();
    }

    /// <summary>In its habitat the dinosaur index shows it; in the pen, the base from above.</summary>
    public void ShowNewDinoInHabitat()
    {
        if (lastHatchedRecord?.OccupyingFacility is not { } home) return;

        if (home == HabitatManager.Instance.habitatFacility) DinoIndexViewParent.instance?.ShowDinoInIndexView(lastHatchedRecord);
        else if (!Game.IsPlayerAtHome) UIFramework.Instance?.ShowNews("Dino is in your pen in the base");
        else if (MainSceneUIManager.Instance is { } ui)
        {
            ui.ChangeView(ViewNames.Main);
            if (lastHatchedDino is { } dino) ui.mainViewNavigator?.MoveToLookAt(dino.Object);
        }
    }
}
