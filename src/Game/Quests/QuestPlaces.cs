namespace PexloGames;

/// <summary>Finds the places of objectives and the ways there, which may lead to another area.</summary>
public static class QuestPlaces
{
    public static bool IsIn(this SceneTransformExposedRef place, Scene scene) => place.IsSet && place.scenePath == scene.Path;

    /// <summary>Null if the place is in another scene or does not exist any more.</summary>
    public static SceneObject? FindIn(this SceneTransformExposedRef place, Scene scene) =>
        place.IsIn(scene) && ExposedReferenceManager.GetReferenceManagerForKey(scene.Path) is { } table ? place.Resolve(table).Alive() : null;

    /// <summary>True if the objective can be done in the loaded area: its place is there or, if it has none, one of its areas is.</summary>
    public static bool IsHere(this SceneTransformExposedRef place, AreaKey[] areas) =>
        place.IsSet ? place.IsIn(Scenes.Active) : AreaController.Instance?.AtLeastOneAreaIsLoaded([.. areas]) == true;

    /// <summary>A way can be shown in the place's own area, and from the base, where all gates are.</summary>
    public static bool HasWay(this SceneTransformExposedRef place) => place.IsIn(Scenes.Active) || Game.IsPlayerAtHome;

    /// <summary>Shows the way to the gate that leads to the place's area, or to the nearest gate if there is none.</summary>
    public static void LeadToGate(QuestController controller, SceneTransformExposedRef place)
    {
        var own = Objects.All<ChangeSceneGate>().FirstOrDefault(gate => gate.Object.Scene == Scenes.Active && gate.scenesToLoad is [var first, ..]
            && first.ScenePath == place.scenePath);
        if ((own?.Object ?? EnvironmentSceneChanger.instance?.FindClosestGate()) is { } gate) controller.drawNavPath.Alive()?.DrawPath(gate);
    }

    public static void ShowOnZonePopup(SceneTransformExposedRef place)
    {
        if (ZoneSelectPopup.Instance is not { } zones) return;

        if (!zones.IsOpen) zones.Show();
        zones.ShowIndicatorForScene(place.scenePath);
    }

    /// <summary>Shows the way to the nearest of these things.</summary>
    public static void LeadToNearest(QuestController controller, IEnumerable<SceneObject> things)
    {
        if (PlayerSpawner.instance?.localPlayerJoyPawn?.Object.FindClosestGameObject(things) is { } nearest) controller.drawNavPath.Alive()?.DrawPath(nearest);
    }

    /// <summary>For who has no dinosaur to ride: shows the way to the one in his pen, or else to the weakest herd.</summary>
    public static void LeadToOneToTame(this QuestController controller)
    {
        if (!controller.LeadToPen()) controller.StartPointToClosestCoroutine(controller.QuestObjectiveSpawner?.GetOpponents() ?? []);
    }

    /// <summary>Shows the way to a dinosaur that waits for a home, from other areas to the gate. False if there is none.</summary>
    public static bool LeadToPen(this QuestController controller, Species? species = null)
    {
        if (PenManager.Instance is not { } waiting || !waiting.HoldsAny(species)) return false;

        var place = waiting.pen?.Dinos.FirstOrDefault(dino => species is null || dino.species == species)?.Object ?? EnvironmentSceneChanger.instance?.FindClosestGate();
        if (place.Alive() is { } goal) controller.StartPointToClosestCoroutine([goal]);
        return true;
    }

    /// <summary>All wild dinosaurs of the species, except those that somebody rides, and their company.</summary>
    public static IReadOnlyList<SceneObject> WildDinos(this QuestController controller, Species species) =>
        controller.QuestObjectiveSpawner?.GetDinosMatchingSpecies(species, includeNPCRidden: false, -1, returnLowerEvoIfNotFound: false) ?? [];

    /// <summary>Shows the way to wild ones that the player can tame. If there are none here, it leads to the gate behind which some live.</summary>
    public static void LeadToWild(this QuestController controller, Species species)
    {
        if (controller.AreaOfWild(species) is { } area) LeadToGate(controller, new() { scenePath = area });
        else controller.StartPointToClosestCoroutine(controller.TameableDinos(species));
    }

    /// <summary>The path of an area where some live that the player can tame. Null if there are some here, or nowhere.</summary>
    public static string? AreaOfWild(this QuestController controller, Species species)
    {
        return controller.WildDinos(species).Count > 0 ? null : AreaProgressionData.Instance.areaList.Find(LivesThere)?.scene.ScenePath;

        bool LivesThere(AreaData area) =>
            area.scene.ScenePath != Scenes.Active.Path && area.IsOpen(isPVP: false) && area.dinoVarietiesInArea.Exists(kind => kind.species == species);
    }

    /// <summary>Those for which the player has a canister or can make one. If there are none, all.</summary>
    public static IReadOnlyList<SceneObject> TameableDinos(this QuestController controller, Species species)
    {
        var wild = controller.WildDinos(species);
        return wild.Where(CanBeTamed).ToArray() is { Length: > 0 } tameable ? tameable : wild;

        static bool CanBeTamed(SceneObject dino) =>
            dino.Get<Dino>()?.dinoBlueprint is not { } record || TamingStateMachine.instance?.CaptureState.GetIdealCaptureItemForDino(record) is not { } canister
            || canister.Amount > 0 || CraftingData.Instance?.Recipes.GetItemRecipe(canister.Craftable) is { Unlocked: true };
    }
}
