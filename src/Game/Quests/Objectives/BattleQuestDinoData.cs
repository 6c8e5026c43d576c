namespace PexloGames;

/// <summary>One enemy of a <see cref="BattleQuest"/> and the place where it waits.</summary>
[ContentRecord]
public sealed partial class BattleQuestDinoData
{
    public int EvolutionLevel = 1;
    public CharacterData DinoBreed = null!;

    /// <summary>If it is not set, one of the areas is used.</summary>
    public SceneTransformExposedRef spawnPosition = new();
    public AreaKey[] AreasToSpawnIn = [];

    /// <summary>If false, the level depends on the player's rank.</summary>
    public bool useSpecificLevel;
    public int dinoLevel;

    /// <summary>True if a person rides it.</summary>
    public bool MountedDino;
    public CharacterAppearanceProfile? characterAppearanceProfile;

    public partial CharacterAppearanceSO? OnlyLook { get; }
}
