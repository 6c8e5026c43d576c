namespace PexloGames;

/// <summary>Objective: let a dinosaur evolve.</summary>
public sealed class EvolveQuest : QuestObjective
{
    public Species DinoSpecies;
    public int EvolutionLevel;

    public override bool GoToActionDrawsPath => false;
    public override ViewNames? Page => ViewNames.DinoIndex;
    public override string? Advice => !CanAnyEvolve && PenManager.Instance?.HoldsAny(DinoSpecies) == true ? OwnMount.waitsInPen : null;
    public override string? AreaAhead => CanAnyEvolve || Advice is not null ? null : OversightModel.Instance.StoryQuestController.AreaOfWild(DinoSpecies);
    protected override string UsualName => $"Evolve {requiredProgress} {DinoSpecies} to evolution level {EvolutionLevel}";

    public override bool IsDoneAlready =>
        HabitatManager.Instance.GetAllInhabitants().Count(dino => dino.characterData.species == DinoSpecies
            && dino.CurrentEvolutionLevel >= Math.Max(EvolutionLevel, 2)) >= requiredProgress;

    bool CanAnyEvolve => HabitatManager.Instance.HasDinoOfSpeciesThatCanEvolve(DinoSpecies);

    protected override bool CanUse(Dino dino) => dino.species == DinoSpecies && dino.dinoBlueprint?.CanEvolve() == true;

    public override void GoTo(QuestController questController)
    {
        var habitats = HabitatManager.Instance;
        if (CanAnyEvolve)
        {
            // A mounted player may be in the air, so he stays on his dinosaur. In a fight he needs it.
            if (questController.Rider is { MountedDino: null, IsFighting: false, lastMountedDino: { } outside }) habitats.ReturnToHabitat(outside);
            if (habitats.GetDinoClosestToEvolving(DinoSpecies, EvolutionLevel) is { } dino) PlayerScreen.Instance?.ShowDino(dino);
            return;
        }
        if (questController.LeadToPen(DinoSpecies)) return;

        Tell.Player("NeedDinoToEvolve");
        questController.LeadToWild(DinoSpecies);
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
