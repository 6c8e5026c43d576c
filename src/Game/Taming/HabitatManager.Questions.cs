namespace PexloGames;

// What others ask about the habitats and those who live there.
partial class HabitatManager
{
    public int InhabitantCount => builtHabitats.Sum(static habitat => habitat.InhabitantCount);
    public int GetCurrentHabitatLimit() => numBuildableHabitatNodes;
    public int GetNumberOfHabitats() => buildableHabitatNodeDatas.Count(node => node.nodeStatus != HabitatNodeStatus.None);
    public int GetNumberOfCompleteHabitats() => buildableHabitatNodeDatas.Count(node => node.nodeStatus == HabitatNodeStatus.Finished);
    public BuildableHabitatNode? GetLastSelectedBuildableHabitatNode() => lastSelectedBuildableHabitatNode;

    /// <summary>The number of the habitat where it lives, also while it is out, or -1.</summary>
    public int GetHomeOf(PlayerDino dino) => habitatFacility.GetEntitySlotIndex(dino);

    public HabitatData? GetHabitatData(int habitatID) => builtHabitats.Find(habitat => habitat.habitatID == habitatID);

    /// <summary>The building, if the player is in the base.</summary>
    public Habitat? GetHabitatWithID(int habitatID)
    {
        var found = builtHabitatsInScene.Find(habitat => habitat.IsAlive && habitat.habitatID == habitatID);
        if (found is null && builtHabitatsInScene.Count > 0) Debug.LogError($"Unable to find Habitat with ID: {habitatID}");
        return found;
    }

    public PlayerDino? GetInhabitant(int facilityEntityID)
    {
        foreach (var habitat in builtHabitats)
            if (habitat.GetInhabitant(facilityEntityID) is { } found) return found;
        return null;
    }

    // Other names for the same question.
    public PlayerDino? GetPlayerDinoByID(int entityID) => GetInhabitant(entityID);
    public PlayerDino? RetrieveDinoByID(int id) => GetInhabitant(id);

    /// <summary>The one that stands in the base.</summary>
    public Dino? GetDinoFromHabitat(int id) => SceneDinos.FirstOrDefault(dino => dino.dinoBlueprint!.FacilityEntityID == id);

    public List<PlayerDino> GetAllInhabitants() => [.. builtHabitats.SelectMany(habitat => habitat.Characters)];
    public PlayerDino[] GetAllRideableInhabitants() => [.. Inhabitants(dino => dino.IsSaddled)];

    public PlayerDino[] GetInhabitantsMatchingSpecies(CharacterData characterData) => [.. Inhabitants(dino => dino.characterData.ID == characterData.ID)];

    public PlayerDino[] GetInhabitantsMatchingSpeciesAndEvo(CharacterData characterData, int evolution) =>
        [.. Inhabitants(dino => dino.characterData.ID == characterData.ID && dino.CurrentEvolutionLevel == evolution)];

    public int GetNumberOfInhabitantsMatchingSpecies(CharacterData characterData) => GetInhabitantsMatchingSpecies(characterData).Length;
    public int GetNumberOfInhabitantsMatchingSpeciesAndEvo(CharacterData characterData, int evolution) => GetInhabitantsMatchingSpeciesAndEvo(characterData, evolution).Length;

    /// <summary>The player must own one.</summary>
    public int GetHighestOwnedEvoForSpecies(CharacterData characterData) => GetInhabitantsMatchingSpecies(characterData).Max(dino => dino.CurrentEvolutionLevel);

    public bool HasDinoOfSpeciesThatCanLevel(Species species) => Inhabitants(dino => dino.characterData.species == species && dino.Level < dino.CurrentLevelCap).Any();
    public bool HasDinoOfSpeciesThatCanEvolve(Species species) => Inhabitants(dino => dino.characterData.species == species && dino.CanEvolve()).Any();

    /// <summary>Looks only at dinosaurs that stand in the base and can still rise.</summary>
    public Dino? GetLowestLevelDinoOfSpecies(Species species) => ThatCanLevel(SceneDinos, species).MinBy(static dino => dino.dinoBlueprint!.Level);

    /// <summary>The one that is out with the player counts too, and comes first among equals.</summary>
    public Dino? GetHighestLevelDinoOfSpecies(Species species) =>
        ThatCanLevel(Game.CurrentOutOfHabitatDino.Alive() is { } outside ? SceneDinos.Prepend(outside) : SceneDinos, species).MaxBy(static dino => dino.dinoBlueprint!.Level);

    static IEnumerable<Dino> ThatCanLevel(IEnumerable<Dino> dinos, Species species) =>
        dinos.Where(dino => dino.species == species && dino.dinoBlueprint!.Level < dino.dinoBlueprint.CurrentLevelCap);

    /// <summary>Quests send the player to it: few levels are left, and much of the way to the next evolution is done.</summary>
    public PlayerDino? GetDinoClosestToEvolving(Species species, int reqEvolutionLevel)
    {
        PlayerDino? closest = null;
        int fewestLevels = int.MaxValue, mostPercent = -1;
        foreach (var dino in Inhabitants(dino => dino.characterData.species == species && dino.CanEvolve()))
        {
            int levelsLeft = dino.EvolutionLevelCap(reqEvolutionLevel - 1) - dino.Level;
            if (levelsLeft < 0 || levelsLeft > fewestLevels || dino.EvolutionPercent <= mostPercent) continue;

            (closest, fewestLevels, mostPercent) = (dino, levelsLeft, dino.EvolutionPercent);
        }
        return closest;
    }

    IEnumerable<PlayerDino> Inhabitants(Func<PlayerDino, bool> which) => builtHabitats.SelectMany(habitat => habitat.Characters).Where(which);

    IEnumerable<Dino> SceneDinos => builtHabitatsInScene.Where(habitat => habitat.IsAlive).SelectMany(habitat => habitat.Dinos);
}
