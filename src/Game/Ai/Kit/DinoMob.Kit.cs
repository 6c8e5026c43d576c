/*
 * Fills the herd, either with a batch of m_totalDinos or with single dinosaurs of a given breed,
 * strength and evolution. A single one gets a new blueprint, is put at a random spawn point and is
 * then enlisted.
 */
namespace PexloGames;

public partial class DinoMob
{
    /// <summary>True if the riders have the look of that name instead of a random one.</summary>
    public bool useSpecificCharacter;
    public string npcCharacterAppearanceDataName = "";

    partial CharacterAppearanceSO? OnlyLook => useSpecificCharacter && npcCharacterAppearanceDataName != ""
        ? (CharacterAppearanceSO)CharacterScriptableManager.Instance.characterAppearanceDict[npcCharacterAppearanceDataName] : null;

    public List<Dino>? SpawnDinos()
    {
        if (!Enabled) return null;

        // Earlier dinosaurs are not cleared here; a caller that wants a fresh herd calls
        // ClearDinos first, as DinoMobDisabler does.
        for (int i = 0; i < m_totalDinos; i++) SpawnDino();
        dinosAreSpawned = true;
        return CurrentDinos;
    }

    public Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, float dinoStrength) => SpawnDinoIntoMob(dinoBreed, dinoStrength, evolutionLevel);

    public Dino SpawnDinoIntoMob(CharacterData dinoToSpawn, float dinoStrength, int evolutionLevel)
    {
        var dino = Put(DinoBlueprint.CreateDinoBlueprint(dinoToSpawn, dinoStrength, evolutionLevel), GetRandomSpawnPoint(), Quaternion.Identity);
        Enlist(dino);
        return dino;
    }
}
