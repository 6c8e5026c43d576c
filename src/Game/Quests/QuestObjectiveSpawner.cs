namespace PexloGames;

/// <summary>
/// Creates the things that objectives need in the world, and removes them afterwards. Dinosaurs stay as wild ones. Other players see
/// none of it.
/// </summary>
public sealed partial class QuestObjectiveSpawner : Component
{
    readonly Dictionary<QuestObjective, List<SceneObject>> questToQuestObjectDict = [];

    public void SpawnQuestObjectives(QuestModel questModel, QuestController questController, Scene currentScene)
    {
        var open = questModel.GetCurrentUncompletedQuests();
        foreach (var (quest, things) in questToQuestObjectDict.ToArray())
            if (open.Contains(quest) || !things.Exists(static thing => thing.Alive()?.Get<Dino>() is not null)) RemoveObjects(quest);
        if (!NetworkRoomInfo.IsStoryRoom) return;

        foreach (var objective in open) objective.SpawnQuestObjectives(currentScene, this, questController);
    }

    public Dino? SpawnDinoForQuest(QuestObjective quest, Area spawnArea, CharacterData breed, int dinoLevel, int evolutionLevel) =>
        InitialiseSpawnedDino(spawnArea.SpawnDinoInArea(breed, dinoLevel, evolutionLevel), quest);

    public Dino? SpawnDinoForQuest(QuestObjective quest, SceneObject? spawnTransform, CharacterData breed, int dinoLevel, int evolutionLevel) =>
        SpawnDino(quest, spawnTransform, spawner => spawner.SpawnDino(breed, evolutionLevel, dinoLevel),
            () => DinoBlueprint.CreateDinoBlueprint(breed, dinoLevel, evolutionLevel, -1, storyAIDino: true));

    public Dino? SpawnMountedDinoForQuest(QuestObjective quest, SceneObject? spawnTransform, CharacterData breed, int dinoLevel, int evolutionLevel,
        CharacterAppearanceSO npcData) =>
        LetRide(SpawnDinoForQuest(quest, spawnTransform, breed, dinoLevel, evolutionLevel), npcData);

    public Dino? SpawnMountedDinoForQuest(QuestObjective quest, SceneObject? spawnTransform, CharacterData breed, int dinoLevel, int evolutionLevel,
        CharacterAppearanceProfile npcData) =>
        LetRide(SpawnDinoForQuest(quest, spawnTransform, breed, dinoLevel, evolutionLevel), npcData);

    /// <summary>Registers a thing that exists for this objective and is removed with it.</summary>
    public void AddObject(QuestObjective quest, SceneObject thing)
    {
        if (!questToQuestObjectDict.TryGetValue(quest, out var things)) questToQuestObjectDict[quest] = things = [];
        things.Add(thing);
    }

    /// <summary>Forgets a thing without destroying it, because it stays or removes itself.</summary>
    public void RemoveObject(QuestObjective quest, SceneObject thing)
    {
        if (questToQuestObjectDict.TryGetValue(quest, out var things) && things.Remove(thing) && things.Count == 0) questToQuestObjectDict.Remove(quest);
    }

    /// <summary>Destroys everything that was created for the objective.</summary>
    public void RemoveObjects(QuestObjective quest)
    {
        if (!questToQuestObjectDict.Remove(quest, out var things)) return;

        foreach (var thing in things)
        {
            if (!thing.IsAlive) continue;
            if (thing.Get<Dino>() is { } dino) dino.Dismiss();
            else Objects.Destroy(thing);
        }
    }

    public int CountObjects(QuestObjective quest) =>
        questToQuestObjectDict.TryGetValue(quest, out var things) ? things.Count(static thing => thing.IsAlive) : 0;

    /// <summary>The objective to which a thing belongs, or null.</summary>
    public QuestObjective? GetQuestForGameObject(SceneObject thing)
    {
        foreach (var (quest, things) in questToQuestObjectDict)
            if (things.Contains(thing)) return quest;
        return null;
    }

    public IReadOnlyList<SceneObject> GetGameObjectsForQuest(QuestObjective quest)
    {
        if (questToQuestObjectDict.TryGetValue(quest, out var things)) return [.. things.Where(static thing => thing.IsAlive)];
        Debug.LogError("No gameobjects found for quest " + quest.AssetName);
        return [];
    }

    /// <summary>
    /// Finds dinosaurs of a species. An evolution of -1 accepts all. If none has the wanted evolution, the lowest one can be returned
    /// instead.
    /// </summary>
    public static List<SceneObject> GetDinosMatchingSpecies(IEnumerable<Dino> dinoList, Species species, int evoLevelToMatch, bool returnLowestEvoIfNotFound)
    {
        Dino[] ofSpecies = [.. dinoList.Where(dino => dino.IsAlive && dino.species == species)];
        List<SceneObject> matching = [.. ofSpecies.Where(dino => evoLevelToMatch == -1 || dino.EvolutionLevel == evoLevelToMatch)
            .Select(static dino => dino.Object)];
        if (matching.Count > 0 || ofSpecies.Length == 0 || !returnLowestEvoIfNotFound) return matching;

        int youngest = ofSpecies.Min(static dino => dino.EvolutionLevel);
        return [.. ofSpecies.Where(dino => dino.EvolutionLevel == youngest).Select(static dino => dino.Object)];
    }

    /// <summary>If there is no such dinosaur, returns the herds in which one may appear when the player comes near.</summary>
    /// <param name="includeNPCRidden">Otherwise also those without a rider are left out that stand among ridden ones: nobody tames while those attack.</param>
    public IReadOnlyList<SceneObject> GetDinosMatchingSpecies(Species species, bool includeNPCRidden, int evoLevelToMatch, bool returnLowerEvoIfNotFound)
    {
        var present = LoadedAreas.SelectMany(static area => area.CurrentDinos)
            .Where(dino => dino.IsAlive && dino.battleEntity?.IsDead != true && (includeNPCRidden || !dino.NPCRidden && dino.Object.GetAbove<DinoMob>() is not { RiddenByNPC: true }));
        var found = GetDinosMatchingSpecies(present, species, evoLevelToMatch, returnLowerEvoIfNotFound);
        if (found.Count > 0) return found;

        return [.. LoadedAreas.SelectMany(static area => area.dinoMobs)
            .Where(mob => mob is { IsAlive: true, Enabled: true } && mob.DinosThatCanSpawn.Contains(species) && (includeNPCRidden || !mob.RiddenByNPC))
            .Select(static mob => mob.Object)];
    }

    /// <summary>Returns the strongest herd that the player's dinosaur is up to: its members, or its place while they are away.</summary>
    public IReadOnlyList<SceneObject> GetOpponents()
    {
        int own = Game.CurrentOutOfHabitatDino.Alive()?.dinoBlueprint?.Level ?? DifficultyCurves.MIN_DINO_LEVEL;
        var herds = LoadedAreas.SelectMany(static area => area.dinoMobs).Where(static mob => mob is { IsAlive: true, Enabled: true, RiddenByNPC: false }).ToList();
        var fitting = herds.Where(mob => LevelOf(mob) <= own).MaxBy(LevelOf) ?? herds.MinBy(LevelOf);
        return fitting.Alive() is not { } herd ? [] : herd.CurrentDinos is { Count: > 0 } present ? [.. present.Select(static dino => dino.Object)] : [herd.Object];

        static int LevelOf(DinoMob mob) => StrengthCalculator.CalculateLevelFromStrength((mob.strengthRange.X + mob.strengthRange.Y) / 2, 0);
    }

    /// <summary>Returns the first of the areas that is loaded.</summary>
    public bool AreaIsLoaded(IEnumerable<AreaKey> areaKeys, out Area? areaToUse)
    {
        areaToUse = null;
        foreach (var key in areaKeys)
            if (AreaController.Instance?.AreaIsLoaded(key, out areaToUse) == true) return true;
        return false;
    }

    static IEnumerable<Area> LoadedAreas => AreaController.Instance?.currentlyLoadedAreas.Values ?? Enumerable.Empty<Area>();

    Dino? SpawnDino(QuestObjective quest, SceneObject? place, Func<IDinoSpawner, Dino> spawnThere, Func<DinoBlueprint> createBlueprint)
    {
        if (place.Alive() is not { } there)
        {
            Debug.LogError($"Spawn transform used in SpawnDinoForQuest {quest.AssetName} was null");
            return null;
        }
        if (there.Get<IDinoSpawner>() is not { } spawner)
        {
            var blueprint = createBlueprint();
            var (free, turned) = StandingRoom.ForStory(blueprint.characterData, there.Position, Quaternion.Identity);
            return InitialiseSpawnedDino(DinoSpawner.SpawnAIDino(blueprint, null, free, turned, worldPositionStays: false, isOwnedByPlayer: false), quest);
        }

        var dino = spawnThere(spawner);
        if (LoadedAreas.FirstOrDefault(area => area.Object.Scene == there.Scene)?.DinoRuntimeSet is { } set && !set.items.Contains(dino)) dino.SetDinoList(set);
        return InitialiseSpawnedDino(dino, quest);
    }

    Dino? InitialiseSpawnedDino(Dino? spawned, QuestObjective quest)
    {
        if (spawned is not { } dino) return null;

        var thing = dino.Object;
        dino.QuestForDino = quest;
        Hear(dino.OnDeath, Remove);
        Hear(dino.OnDinoDestroyed, () => RemoveObject(quest, thing));
        Hear(dino.OnDinoPositionChange, Remove);
        thing.Name = "Quest Dino " + thing.Name;
        AddObject(quest, thing);
        return dino;

        void Remove(Dino gone) => RemoveObject(quest, thing);
    }

    static Dino? LetRide(Dino? dino, CharacterAppearanceSO look)
    {
        if (dino is not null) NPCSpawner.Instance.SpawnNPC(look).MountDino(dino);
        return dino;
    }

    static Dino? LetRide(Dino? dino, CharacterAppearanceProfile look)
    {
        if (dino is not null) NPCSpawner.Instance.SpawnNPC(look).MountDino(dino);
        return dino;
    }
}
