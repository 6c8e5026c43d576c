namespace PexloGames;

// Building, upgrading and removing habitats.
partial class HabitatManager
{
    public bool CanBuildHabitat() => GetFreeHabitatID() >= 0;

    /// <summary>The number of the first free place, or -1.</summary>
    public int GetFreeHabitatID() => buildableHabitatNodeDatas.FindIndex(node => node.nodeStatus == HabitatNodeStatus.None);

    /// <summary>The first free place, or null if there is none or the base is not loaded.</summary>
    public BuildableHabitatNode? GetFreeHabitatNode() => buildableHabitatNodes.ElementAtOrDefault(GetFreeHabitatID());

    /// <summary>Builds on the first free place. The caller starts the timer; if the base is not loaded, that happens on the player's next visit.</summary>
    public void BuildHabitat(HabitatClass habitatClass)
    {
        if (GetFreeHabitatNode() is { } node) node.BuildHabitat(habitatClass);
        else if (GetFreeHabitatID() is >= 0 and var id) buildableHabitatNodeDatas[id].BuildHabitat(habitatClass);
        else Debug.LogError("No free habitat nodes");
    }

    public void BuildHabitatInstantly(HabitatClass habitatClass)
    {
        if (GetFreeHabitatNode() is { } node) node.BuildHabitatInstant(habitatClass);
        else if (GetFreeHabitatID() is >= 0 and var id)
        {
            buildableHabitatNodeDatas[id].BuildHabitatInstant(habitatClass);
            AddNewHabitat(buildableHabitatNodeDatas[id]);
        }
        else Debug.LogError("No free habitat nodes");
    }

    public bool CanUpgradeHabitatOfClass(HabitatClass habitatClass) => UpgradableHabitat(habitatClass) is not null;

    /// <summary>The habitat that an upgrade recipe applies to: the one that the player clicked last if the recipe fits, or the first that it fits.</summary>
    public HabitatData? GetHabitatToUpgrade(CraftingRecipe recipe)
    {
        var fitting = builtHabitats.FindAll(habitat => !habitat.IsUpgrading && habitat.NextLevel == recipe);
        return fitting.Find(habitat => habitat.habitatID == lastSelectedBuildableHabitatNode?.habitatNodeData.habitatNodeID) ?? fitting.FirstOrDefault();
    }

    public void Upgrade(CraftingRecipe recipe)
    {
        if (GetHabitatToUpgrade(recipe) is not { } habitat) return;
        if (GetHabitatWithID(habitat.habitatID) is { } building) building.BeginUpgradingHabitat();
        else habitat.StartUpgradeTimer();
    }

    /// <summary>
    /// Opens the recipe that makes room for a dinosaur of this class: an upgrade, or else a new habitat. During an upgrade nothing
    /// opens, because its end will make room.
    /// </summary>
    public void OfferRoom(HabitatClass habitatClass)
    {
        var small = UpgradableHabitat(habitatClass);
        if (small is { IsUpgrading: true } || small is null && !CanBuildHabitat()) return;

        if (small is not null) lastSelectedBuildableHabitatNode = buildableHabitatNodes.ElementAtOrDefault(small.habitatID);
        if ((small?.NextLevel ?? CraftingData.Instance?.Recipes.GetHabitatRecipe(habitatClass)) is { } recipe)
            craftingUI?.ShowUIIfRecipeVisible(recipe.ID, null, null);
    }

    public bool UpgradeHabitatInstantly(HabitatClass habitatClass)
    {
        if (builtHabitats.Count == 0) Debug.LogError("No habitats to upgrade.");
        if (UpgradableHabitat(habitatClass) is not { } habitat) return false;

        habitat.FinishHabitatUpgrade();
        return true;
    }

    HabitatData? UpgradableHabitat(HabitatClass habitatClass) =>
        builtHabitats.Find(habitat => habitat.habitatClass == habitatClass && habitat.IsHabitatAbleToUpgrade());

    /// <summary>Removes a habitat that was sold, unless dinosaurs still live there.</summary>
    public void RemoveHabitat(Habitat habitat) => RemoveHabitat(habitat.habitatID);

    public void RemoveHabitat(int habitatID)
    {
        if (GetHabitatWithID(habitatID) is not { CanDestroyHabitat: true } habitat) return;

        habitat.DestroyHabitat();
        builtHabitatsInScene.Remove(habitat);
        builtHabitats.Remove(habitat.habitatData);
        Hear(habitat.OnDemolishAnimationFinished, CompleteHabitatRemoval);
        inhabitantCountChanged.Value.Raise();
        inhabitantsChanged.Value.Raise();
    }

    /// <summary>Shows the sign of a free place, unless something else was built there during the animation.</summary>
    public void CompleteHabitatRemoval(Habitat habitat)
    {
        Unhear(habitat.OnDemolishAnimationFinished, CompleteHabitatRemoval);
        if (buildableHabitatNodes.ElementAtOrDefault(habitat.habitatID) is { habitatNodeStatus: HabitatNodeStatus.None } node)
            node.Initialize(node.habitatNodeData);
    }
}
