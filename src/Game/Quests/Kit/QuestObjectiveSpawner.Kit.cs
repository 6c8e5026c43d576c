/*
 * Places dinosaurs for an objective, bare or with a rider, and lists the living ones. The mounted
 * variants first spawn the dinosaur through SpawnDinoForQuest and then hand it to LetRide.
 */
namespace PexloGames;

public partial class QuestObjectiveSpawner
{
    /// <summary>
    /// SpawnDino receives two ways to make the dinosaur: through a spawner or as a blueprint. The
    /// two calls take strength and evolution level in opposite order.
    /// </summary>
    public Dino? SpawnDinoForQuest(QuestObjective quest, SceneObject? spawnTransform, CharacterData breed, float dinoStrength, int evolutionLevel) =>
        SpawnDino(quest, spawnTransform, spawner => spawner.SpawnDino(breed, evolutionLevel, dinoStrength),
            () => DinoBlueprint.CreateDinoBlueprint(breed, dinoStrength, evolutionLevel));

    public Dino? SpawnMountedDinoForQuest(QuestObjective quest, SceneObject? spawnTransform, CharacterData breed, float dinoStrength, int evolutionLevel,
        CharacterAppearanceSO npcData) =>
        LetRide(SpawnDinoForQuest(quest, spawnTransform, breed, dinoStrength, evolutionLevel), npcData);

    public Dino? SpawnMountedDinoForQuest(QuestObjective quest, SceneObject? spawnTransform, CharacterData breed, float dinoStrength, int evolutionLevel,
        CharacterAppearanceProfile npcData) =>
        LetRide(SpawnDinoForQuest(quest, spawnTransform, breed, dinoStrength, evolutionLevel), npcData);

    /// <summary>
    /// Builds a new list on each call, so later deaths or spawns don't change one already fetched.
    /// </summary>
    public IReadOnlyList<SceneObject> GetSpawnedDinos() =>
        [.. LoadedAreas.SelectMany(static area => area.CurrentDinos).Where(static dino => dino.IsAlive).Select(static dino => dino.Object)];
}
