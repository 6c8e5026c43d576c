namespace PexloGames;

/// <summary>Objective: go to a place.</summary>
public sealed class ExploreQuest : QuestObjective
{
    public SceneTransformExposedRef destination = new();

    /// <summary>True if only who flies gets there.</summary>
    public bool needsWings;

    /// <summary>True if it only leads to the next place. Whoever gets there by another way need not come back.</summary>
    public bool isOnTheWay;

    public override bool GoToActionDrawsPath => destination.HasWay();

    public override SceneTransformExposedRef Place => destination;

    public override string? Advice =>
        !needsWings ? null
        : Game.CurrentMountedDino is { canFly: true } ? "Rise with {Climb}, fly to the golden light, and come down there with {Descend}"
        : "Only wings get you there. Open the dino index, and ride your Pteranodon";

    /// <summary>True if without this dinosaur he could not get there any more.</summary>
    public bool NeedsToFlyOn(Dino dino) =>
        needsWings && dino.canFly
        && !HabitatManager.Instance.GetAllInhabitants().Exists(other => other != dino.dinoBlueprint && other.characterData.species == dino.characterData.species);

    public override void Equip()
    {
        if (needsWings) OversightModel.Instance.StoryQuestController.QuestsModel?.GiveDinoAgain();
    }

    public override void GoTo(QuestController questController)
    {
        if (!destination.IsIn(Scenes.Active)) QuestPlaces.LeadToGate(questController, destination);
        else if (destination.FindIn(Scenes.Active) is { } there) questController.drawNavPath.Alive()?.DrawPath(there);
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) =>
        ((ProgressQuestController)controller).SpawnQuestDestination(this);
}
