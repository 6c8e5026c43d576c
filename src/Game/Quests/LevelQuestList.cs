namespace PexloGames;

/// <summary>The part of the story that belongs to one rank of the player.</summary>
public sealed class LevelQuestList : DataAsset
{
    /// <summary>The groups in the order of the story.</summary>
    public QuestData[] levelQuests = [];

    /// <summary>Activated whenever a group of this rank begins.</summary>
    public QuestActivation[] questActivations = [];

    public IReadOnlyList<QuestData> LevelQuests => levelQuests;
    public IReadOnlyList<QuestActivation> Activations => questActivations;

    /// <summary>The number of objectives until the next rank.</summary>
    public int GetNumberOfQuests() => levelQuests.Sum(static group => group.questObjectives.Length);
}
