namespace PexloGames;

/// <summary>What the story holds for one rank of the player.</summary>
public sealed class LevelQuestList : DataAsset
{
    /// <summary>In the order of the story.</summary>
    public QuestData[] levelQuests = [];

    /// <summary>Whenever any group of the rank begins.</summary>
    public QuestActivation[] questActivations = [];

    public IReadOnlyList<QuestData> LevelQuests => levelQuests;
    public IReadOnlyList<QuestActivation> Activations => questActivations;

    /// <summary>How many objectives lead to the next rank.</summary>
    public int GetNumberOfQuests() => levelQuests.Sum(static group => group.questObjectives.Length);
}
