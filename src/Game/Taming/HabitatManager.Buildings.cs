namespace PexloGames;

// Building, growing, tearing down.
partial class HabitatManager
{
    public bool CanBuildHabitat() => GetFreeHabitatID() >= 0;

    /// <summary>-1 when every place is taken.</summary>
    public int GetFreeHabitatID() => buildableHabitatNodeDatas.FindIndex(node => node.nodeStatus == HabitatNodeStatus.None);

    /// <summary>Null while the player is elsewhere.</summary>
    public BuildableHabitatNode? GetFreeHabitatNode() => buildableHabitatNodes.ElementAtOrDefault(GetFreeHabitatID());

    /// <summary>On the first free place. Whoever asks for it starts the wait, or the base does when the player comes there.</summary>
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

    /// <summary>The habitat that a recipe makes larger: the one that the player touched last, if that is its next level, or else the first.</summary>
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

    /// <summary>Leads the player to what makes room: the next level of a habitat of that class, or else a new one. While one grows, he only has to wait.</summary>
    public void OfferRoom(HabitatClass habitatClass)
    {
        var small = UpgradableHabitat(habitatClass);
        if (small is { IsUpgrading: true } || small is null && !CanBuildHabitat()) return;

        if (small is not null) lastSelectedBuildableHabitatNode = buildableHabitatNodes.ElementAtOrDefault(small.habitatID);
        if ((small?.NextLevel ?? CraftingData.Instance?.Recipes.GetHabitatRecipe(habitatClass)) is { } recipe) craftingUI?.ShowUIIfRecipeVisible(recipe.ID, null, null);
    }

    public bool UpgradeHabitatInstantly(HabitatClass habitatClass)
    {
        if (builtHabitats.Count == 0) Debug.LogError("No habitats to upgrade.");
        if (UpgradableHabitat(habitatClass) is not { } habitat) return false;

        habitat.FinishHabitatUpgrade();
        return true;
    }

    HabitatData? UpgradableHabitat(HabitatClass habitatClass) => builtHabitats.Find(habitat => habitat.habitatClass == habitatClass && habitat.IsHabitatAbleToUpgrade());

    /// <summary>For a habitat that was sold, unless somebody still lives there.</summary>
    public void RemoveHabitat(Habitat habitat) => RemoveHabitat(habitat.habitatID);

    public void RemoveHabitat(int habitatID)
    {
        if (GetHabitatWithID(habitatID) is not { CanDestroyHabitat: true } habitat) return;

        habitat.DestroyHabitat();
        builtHabitatsInScene.Remove(habitat);
        builtHabitats.Remove(habitat.habitatData);
        habitat.OnDemolishAnimationFinished += CompleteHabitatRemoval;
    }

    /// <summary>Only an empty one, and nothing is paid for it.</summary>
    public void DemolishHabitat(Habitat habitat)
    {
        if (!habitat.Object.IsActive) Debug.LogError("Can't demolish inactive habitat");
        else if (Game.CurrentMountedDino is not null) UIFramework.Instance?.ShowInfo("Please dismount before demolishing the habitat.");
        else if (habitat.IsEmpty) RemoveHabitat(habitat);
    }

    /// <summary>Its place shows that it is free, unless something has been built there since.</summary>
    public void CompleteHabitatRemoval(Habitat habitat)
    {
        habitat.OnDemolishAnimationFinished -= CompleteHabitatRemoval;
        if (buildableHabitatNodes.ElementAtOrDefault(habitat.habitatID) is { habitatNodeStatus: HabitatNodeStatus.None } node) node.Initialize(node.habitatNodeData);
    }
}
