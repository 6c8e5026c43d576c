namespace PexloGames;

/// <summary>To let a dinosaur evolve.</summary>
public sealed class EvolveQuest : QuestObjective
{
    public Species DinoSpecies;
    public int EvolutionLevel;

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController)
    {
        var habitats = HabitatManager.Instance;
        if (habitats.HasDinoOfSpeciesThatCanEvolve(DinoSpecies))
        {
            if (questController.Rider?.lastMountedDino is { } outside) habitats.ReturnToHabitat(outside);
            if (habitats.GetDinoClosestToEvolving(DinoSpecies, EvolutionLevel) is { } dino) DinoIndexViewParent.instance?.ShowDinoInIndexView(dino);
            return;
        }
        UIFramework.Instance?.ShowInfo("NeedDinoToEvolve");
        questController.StartPointToClosestCoroutine(questController.WildDinos(DinoSpecies));
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
