/*
 * Spawns one model at each place on the first Show, then only switches those models on and off.
 * Initialize must come first, because it sets the list and the count that Show uses.
 */
namespace PexloGames;

/// <summary>Shows models of the dinosaurs in a pack.</summary>
public sealed class DinoRewardUI : Component
{
    /// <summary>The places of the models, one for each dinosaur of the pack.</summary>
    public List<SceneObject> dinoSpawnTransforms = [];
    public List<CharacterDataAndEvoLevel> characterDataAndEvoLevelList = [];

    /// <summary>
    /// Null until the first Show. Show before Initialize would store an empty list here, and later
    /// calls would not spawn.
    /// </summary>
    List<Dino>? spawnedDinos;
    int cDinos;

    public bool Initialized { get; private set; }

    public void Initialize(IReadOnlyList<CharacterDataAndEvoLevel> characterDataAndEvoLevels)
    {
        characterDataAndEvoLevelList = [.. characterDataAndEvoLevels];
        cDinos = dinoSpawnTransforms.Count;
        // A mismatch is only logged. Zip stops at the shorter list: 3 places and 2 dinosaurs give
        // 2 models.
        if (cDinos != characterDataAndEvoLevelList.Count)
            Debug.LogError("The number of transforms to spawn the dinos on to doesn't match the number of dinos!");
        Initialized = true;
    }

    public void Show()
    {
        if (spawnedDinos is null) spawnedDinos = [.. dinoSpawnTransforms.Take(cDinos).Zip(characterDataAndEvoLevelList, Spawn)];
        else Toggle(true);
    }

    public void Hide() => Toggle(false);

    void Toggle(bool on)
    {
        // Hide may come before the first Show, and a model may have been destroyed meanwhile.
        foreach (var dino in spawnedDinos ?? [])
            if (dino.IsAlive) dino.Object.ActiveSelf = on;
    }

    static Dino Spawn(SceneObject place, CharacterDataAndEvoLevel what)
    {
        var blueprint = DinoBlueprint.CreateDinoBlueprint(what.charData, 1, what.evoLevel, -1, storyAIDino: false);
        return DinoSpawner.SpawnOnPage(blueprint, place, isSilent: true);
    }
}
