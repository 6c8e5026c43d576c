/*
 * Has the player bring items to an ItemDropOff, which either stands in the scene already or is
 * copied from a prefab. SpawnQuestObjectives obtains it, ties it to this objective and lets its
 * ItemsUsed event raise the progress through the controller. GoTo later finds it again by its tag
 * and its quest.
 */
namespace PexloGames;

/// <summary>Objective: deliver items to a place.</summary>
public sealed class UseItemsQuest : QuestObjective
{
    /// <summary>True if the place exists in the scene anyway.</summary>
    public bool useExistingObject;

    /// <summary>Used if <see cref="spawnPosition"/> is not set.</summary>
    public AreaKey AreaToSpawnIn;
    public SceneTransformExposedRef objectTransform = new();
    public Template? DropOffPrefab;
    public SupplyRequirementsDictionary RequiredItems = [];
    public SceneTransformExposedRef spawnPosition = new();

    public override bool GoToActionDrawsPath => Place.HasWay();
    protected override string UsualName => $"Use items on {DropOffPrefab?.Original?.Get<ItemDropOff>()?.itemName}";

    public override SceneTransformExposedRef Place => useExistingObject ? objectTransform : spawnPosition;

    public override void GoTo(QuestController questController)
    {
        if (!Place.IsHere([AreaToSpawnIn])) QuestPlaces.LeadToGate(questController, Place);
        else QuestPlaces.LeadToNearest(questController, Objects.WithTag(nameof(Tags.ItemDropOff)).Where(thing => thing.Get<ItemDropOff>()?.quest == this));
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        // Without a drop-off nothing is registered or heard, so this call gives the objective no
        // way to progress.
        if (FindDropOff(scene) is not { } dropOff) return;

        dropOff.Initialise(this);
        if (!useExistingObject)
        {
            spawner.AddObject(this, dropOff.Object);
            Hear(dropOff.ItemsUsed, _ => spawner.RemoveObject(this, dropOff.Object)); // it disappears by itself
        }
        // Each listener adds 1 to Progress, so with two of them one delivery would count twice.
        Unhear(dropOff.ItemsUsed, controller.IncreaseQuestProgress); // a place of the scene may still have the listener of an earlier call
        Hear(dropOff.ItemsUsed, controller.IncreaseQuestProgress);
    }

    /// <summary>
    /// Unless useExistingObject is set, each successful call puts another copy into the world.
    /// </summary>
    ItemDropOff? FindDropOff(Scene scene)
    {
        if (useExistingObject) return objectTransform.FindIn(scene)?.Get<ItemDropOff>();
        if (DropOffPrefab is null) return null;

        // A spawnPosition that is set but not found in this scene gives null, even if
        // AreaToSpawnIn is loaded.
        var place = spawnPosition.IsSet ? spawnPosition.FindIn(scene)?.Position
            : AreaController.Instance?.AreaIsLoaded(AreaToSpawnIn, out var area) == true
                ? area!.GetPositionInMobSpawnThatPlayerIsUpTo(OversightModel.Instance.PlayerXpBank.PlayerLevel)
            : null;
        return place is { } there ? Objects.Copy(DropOffPrefab, there).Get<ItemDropOff>() : null;
    }
}
