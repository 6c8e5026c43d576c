namespace PexloGames;

/// <summary>One dinosaur to tame: who it may be, and where it waits.</summary>
[ContentRecord]
public sealed class TameQuestDinoData
{
    public int EvolutionLevel = 1;
    public CharacterData[] DinoBreedOptions = [];

    /// <summary>Without it, one of the areas is taken.</summary>
    public SceneTransformExposedRef spawnPosition = new();
    public AreaKey[] AreasToSpawnIn = [];
    public int dinoLevel;

    /// <summary>A plant-eater that only watches, however near the player comes.</summary>
    public bool isMeek;

    /// <summary>Drawn anew at each call.</summary>
    public CharacterData DinoBreed => DinoBreedOptions[Chance.Range(0, DinoBreedOptions.Length)];
}
