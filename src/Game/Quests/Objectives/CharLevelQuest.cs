namespace PexloGames;

/// <summary>To feed a dinosaur until it is stronger.</summary>
public sealed class CharLevelQuest : QuestObjective
{
    const int enoughFood = 51;

    public Species DinoSpecies;

    /// <summary>Its level counts, not how often it rose.</summary>
    public bool useProgressAsRequiredLevel;

    public override bool GoToActionDrawsPath => !HabitatManager.Instance.HasDinoOfSpeciesThatCanLevel(DinoSpecies);

    /// <summary>The player has fed it so far before anybody asked him to.</summary>
    bool IsReachedAlready => useProgressAsRequiredLevel
        && HabitatManager.Instance.GetAllInhabitants().Exists(dino => dino.characterData.species == DinoSpecies && dino.Level >= requiredProgress);

    /// <summary>What is missing for it comes first: a dinosaur, its food, being at home.</summary>
    public override void GoTo(QuestController questController)
    {
        var habitats = HabitatManager.Instance;
        if (IsReachedAlready) questController.PerformActionAtEndOfFrame(() => questController.QuestsModel?.CheckQuantityMet(this, requiredProgress));
        else if (!habitats.HasDinoOfSpeciesThatCanLevel(DinoSpecies)) questController.StartPointToClosestCoroutine(questController.WildDinos(DinoSpecies));
        else if (SupplyContainer.Instance.Meat.Amount < enoughFood) questController.StartPointToClosestCoroutine(questController.QuestObjectiveSpawner?.GetSpawnedDinos() ?? []);
        else if (EnvironmentSceneChanger.instance?.PlayerIsInBaseScene() != true) Objects.First<MainViewSwitcher>()?.FlipView();
        else
        {
            if (questController.Rider?.lastMountedDino is { } outside) habitats.ReturnToHabitat(outside);
            if (habitats.GetLowestLevelDinoOfSpecies(DinoSpecies) is { } dino) DinoIndexViewParent.instance?.ShowDinoInIndexView(dino);
        }
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
