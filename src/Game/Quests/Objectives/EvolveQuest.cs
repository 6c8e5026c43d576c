namespace PexloGames;

/// <summary>Objective: let a dinosaur evolve.</summary>
public sealed class EvolveQuest : QuestObjective
{
    public Species DinoSpecies;
    public int EvolutionLevel;

    public override bool GoToActionDrawsPath => false;

    /// <summary>Those that have evolved before anybody asked for it count too.</summary>
    public override void GoTo(QuestController questController)
    {
        var habitats = HabitatManager.Instance;
        int evolved = habitats.GetAllInhabitants().Count(dino => dino.characterData.species == DinoSpecies && dino.CurrentEvolutionLevel >= Math.Max(EvolutionLevel, 2));
        if (evolved >= requiredProgress)
        {
            questController.After(Wait.EndOfFrame, () => questController.QuestsModel?.CheckQuantityMet(this, requiredProgress));
            return;
        }
        if (habitats.HasDinoOfSpeciesThatCanEvolve(DinoSpecies))
        {
            if (questController.Rider is { MountedDino: null, lastMountedDino: { } outside }) habitats.ReturnToHabitat(outside); // who rides stays in the saddle: he may be in the air
            if (habitats.GetDinoClosestToEvolving(DinoSpecies, EvolutionLevel) is { } dino) DinoIndexViewParent.instance?.ShowDinoInIndexView(dino);
            return;
        }
        UIFramework.Instance?.ShowInfo("NeedDinoToEvolve");
        questController.StartPointToClosestCoroutine(questController.WildDinos(DinoSpecies));
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
