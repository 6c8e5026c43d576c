namespace PexloGames;

/// <summary>Places of objectives: each lies in one area, and the player may be in another one.</summary>
public static class QuestPlaces
{
    public static bool IsIn(this SceneTransformExposedRef place, Scene scene) => place.IsSet && place.scenePath == scene.Path;

    /// <summary>Null while the place lies elsewhere, or is gone.</summary>
    public static SceneObject? FindIn(this SceneTransformExposedRef place, Scene scene) =>
        place.IsIn(scene) && ExposedReferenceManager.GetReferenceManagerForKey(scene.Path) is { } table ? place.Resolve(table).Alive() : null;

    /// <summary>For what is put to a place, or without one anywhere in an area.</summary>
    public static bool IsHere(this SceneTransformExposedRef place, AreaKey[] areas) =>
        place.IsSet ? place.IsIn(Scenes.Active) : AreaController.Instance?.AtLeastOneAreaIsLoaded([.. areas]) == true;

    /// <summary>There is a way to show: in the area itself, and from the base, where all journeys begin.</summary>
    public static bool HasWay(this SceneTransformExposedRef place) => place.IsIn(Scenes.Active) || Game.IsPlayerAtHome;

    /// <summary>From the base on foot; from anywhere else the player chooses the area where he has to go.</summary>
    public static void LeadToArea(QuestController controller, SceneTransformExposedRef place)
    {
        if (!Game.IsPlayerAtHome) ShowOnZonePopup(place);
        else LeadToGate(controller, place);
    }

    /// <summary>To the gate that leads right there, if the area has one, or else to the nearest.</summary>
    public static void LeadToGate(QuestController controller, SceneTransformExposedRef place)
    {
        var own = Objects.All<ChangeSceneGate>().FirstOrDefault(gate => gate.Object.Scene == Scenes.Active && gate.scenesToLoad is [var first, ..] && first.ScenePath == place.scenePath);
        if ((own?.Object ?? EnvironmentSceneChanger.instance?.FindClosestGate()) is { } gate) controller.drawNavPath.Alive()?.DrawPath(gate);
    }

    public static void ShowOnZonePopup(SceneTransformExposedRef place)
    {
        if (ZoneSelectPopup.Instance is not { } zones) return;

        zones.Show();
        zones.ShowIndicatorForScene(place.scenePath);
    }

    /// <summary>To the nearest of its own kind that belongs to the objective.</summary>
    public static void LeadToNearest(QuestController controller, IEnumerable<SceneObject> things)
    {
        if (PlayerSpawner.instance?.localPlayerJoyPawn?.Object.FindClosestGameObject(things) is { } nearest) controller.drawNavPath.Alive()?.DrawPath(nearest);
    }

    /// <summary>All of the species that nobody rides.</summary>
    public static IReadOnlyList<SceneObject> WildDinos(this QuestController controller, Species species) =>
        controller.QuestObjectiveSpawner?.GetDinosMatchingSpecies(species, includeNPCRidden: false, -1, returnLowerEvoIfNotFound: false) ?? [];
}
