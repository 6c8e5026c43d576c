namespace PexloGames;

/// <summary>One enemy of a battle: who it is, and where it waits.</summary>
[ContentRecord]
public sealed class BattleQuestDinoData
{
    public int EvolutionLevel = 1;
    public CharacterData DinoBreed = null!;

    /// <summary>Without it, one of the areas is taken.</summary>
    public SceneTransformExposedRef spawnPosition = new();
    public AreaKey[] AreasToSpawnIn = [];

    /// <summary>Otherwise it goes by the player's rank.</summary>
    public bool useSpecificLevel;
    public int dinoLevel;

    /// <summary>Somebody rides it.</summary>
    public bool MountedDino;
    public bool useSpecificCharacterAppearance;
    public CharacterAppearanceProfile? characterAppearanceProfile;
    public CharacterAppearanceSO? characterAppearanceData;
}
