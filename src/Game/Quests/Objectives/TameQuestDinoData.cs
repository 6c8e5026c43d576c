namespace PexloGames;

/// <summary>One dinosaur of a <see cref="TameQuest"/>: its possible kinds and the place where it waits.</summary>
[ContentRecord]
public sealed class TameQuestDinoData
{
    public int EvolutionLevel = 1;
    public CharacterData[] DinoBreedOptions = [];

    /// <summary>If it is not set, one of the areas is used.</summary>
    public SceneTransformExposedRef spawnPosition = new();
    public AreaKey[] AreasToSpawnIn = [];
    public int dinoLevel;

    /// <summary>True for one that does not mind the player, whatever it eats.</summary>
    public bool isMeek;

    /// <summary>A random kind from the list. Each call chooses again.</summary>
    public CharacterData DinoBreed => DinoBreedOptions[Chance.Range(0, DinoBreedOptions.Length)];
}
