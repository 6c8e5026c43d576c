namespace PexloGames;

// Queries about the habitats and their dinosaurs.
partial class HabitatManager
{
    /// <summary>Asked in every frame.</summary>
    public int InhabitantCount
    {
        get
        {
            int count = 0;
            foreach (var habitat in builtHabitats) count += habitat.InhabitantCount;
            return count;
        }
    }
    public int GetNumberOfHabitats() => buildableHabitatNodeDatas.Count(static node => node.nodeStatus != HabitatNodeStatus.None);
    public int GetNumberOfHabitats(HabitatClass habitatClass) =>
        buildableHabitatNodeDatas.Count(node => node.nodeStatus != HabitatNodeStatus.None && node.habitatClass == habitatClass);

    /// <summary>The number of the habitat where the dinosaur lives, even while it is outside; -1 if it has none.</summary>
    public int GetHomeOf(PlayerDino dino) => habitatFacility.GetEntitySlotIndex(dino);

    public HabitatData? GetHabitatData(int habitatID) => builtHabitats.Find(habitat => habitat.habitatID == habitatID);

    /// <summary>The building of a habitat. Null if the base is not loaded.</summary>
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

    /// <summary>The dinosaur's body in the base, or null.</summary>
    public Dino? GetDinoFromHabitat(int id) => SceneDinos.FirstOrDefault(dino => dino.dinoBlueprint!.FacilityEntityID == id);

    /// <summary>The first dinosaur that stands in a habitat of the base, or null.</summary>
    public Dino? FirstAtHome => SceneDinos.FirstOrDefault();

    public List<PlayerDino> GetAllInhabitants() => [.. builtHabitats.SelectMany(habitat => habitat.Characters)];
    public PlayerDino[] GetAllRideableInhabitants() => [.. Inhabitants(dino => dino.IsSaddled)];

    public PlayerDino[] GetInhabitantsMatchingSpecies(CharacterData characterData) => [.. Inhabitants(dino => dino.characterData.ID == characterData.ID)];

    public PlayerDino[] GetInhabitantsMatchingSpeciesAndEvo(CharacterData characterData, int evolution) =>
        [.. Inhabitants(dino => dino.characterData.ID == characterData.ID && dino.CurrentEvolutionLevel == evolution)];

    public int GetNumberOfInhabitantsMatchingSpecies(CharacterData characterData) => GetInhabitantsMatchingSpecies(characterData).Length;
    public int GetNumberOfInhabitantsMatchingSpeciesAndEvo(CharacterData characterData, int evolution) =>
        GetInhabitantsMatchingSpeciesAndEvo(characterData, evolution).Length;

    /// <summary>Fails if the player owns no dinosaur of this kind.</summary>
    public int GetHighestOwnedEvoForSpecies(CharacterData characterData) =>
        GetInhabitantsMatchingSpecies(characterData).Max(dino => dino.CurrentEvolutionLevel);

    public bool HasDinoOfSpeciesThatCanLevel(Species species) =>
        Inhabitants(dino => dino.characterData.species == species && dino.Level < dino.CurrentLevelCap).Any();
    public bool HasDinoOfSpeciesThatCanEvolve(Species species) => Inhabitants(dino => dino.characterData.species == species && dino.CanEvolve()).Any();

    /// <summary>Considers only dinosaurs that stand in the base and can gain a level.</summary>
    public Dino? GetLowestLevelDinoOfSpecies(Species species) => ThatCanLevel(SceneDinos, species).MinBy(static dino => dino.dinoBlueprint!.Level);

    /// <summary>Also considers the dinosaur that is outside with the player; among equals it comes first.</summary>
    public Dino? GetHighestLevelDinoOfSpecies(Species species) =>
        ThatCanLevel(Game.CurrentOutOfHabitatDino.Alive() is { } outside ? SceneDinos.Prepend(outside) : SceneDinos, species)
            .MaxBy(static dino => dino.dinoBlueprint!.Level);

    static IEnumerable<Dino> ThatCanLevel(IEnumerable<Dino> dinos, Species species) =>
        dinos.Where(dino => dino.species == species && dino.dinoBlueprint!.Level < dino.dinoBlueprint.CurrentLevelCap);

    /// <summary>
    /// The dinosaur that quests ask the player to evolve. From the first habitat to the last, one takes the place of the choice so far only if
    /// it lacks no more levels and also has more progress. One that is ready stays behind none that still has to be fed.
    /// </summary>
    public PlayerDino? GetDinoClosestToEvolving(Species species, int reqEvolutionLevel)
    {
        PlayerDino? closest = null;
        int fewestLevels = int.MaxValue, mostPercent = -1;
        foreach (var dino in Inhabitants(dino => dino.characterData.species == species && dino.CanEvolve()))
        {
            int levelsLeft = dino.EvolutionLevelCap(reqEvolutionLevel - 1) - dino.Level;
            bool isFirstReady = levelsLeft == 0 && fewestLevels > 0;
            if (levelsLeft < 0 || levelsLeft > fewestLevels || dino.EvolutionPercent <= mostPercent && !isFirstReady) continue;

            closest = dino;
            fewestLevels = levelsLeft;
            mostPercent = dino.EvolutionPercent;
        }
        return closest;
    }

    IEnumerable<PlayerDino> Inhabitants(Func<PlayerDino, bool> which) => builtHabitats.SelectMany(habitat => habitat.Characters).Where(which);

    IEnumerable<Dino> SceneDinos => builtHabitatsInScene.Where(habitat => habitat.IsAlive).SelectMany(habitat => habitat.Dinos);
}
