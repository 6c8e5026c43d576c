namespace PexloGames;

/// <summary>A group of objectives that are open at the same time, with the talk and the activations at its beginning.</summary>
public sealed partial class QuestData : DataAsset
{
    public Conversation? conversationBefore;

    /// <summary>False if an activation starts the talk.</summary>
    public bool playConversationImmediately = true;

    /// <summary>True if it was put between others when saves still knew a group only by its number.</summary>
    public bool cameLater;

    /// <summary>Run when the player reaches this group for the first time.</summary>
    public QuestActivation[] onceOnlyQuestActivations = [];

    /// <summary>Run whenever the group begins or continues, for example after a restart.</summary>
    public QuestActivation[] repeatableQuestActivations = [];

    /// <summary>At most <see cref="QuestModel.MAX_QUESTS_PER_LEVEL"/>.</summary>
    public QuestObjective[] questObjectives = [];

    public Conversation? ConversationBefore => conversationBefore;
    public bool PlayConversationImmediately => playConversationImmediately;
    public IReadOnlyList<QuestActivation> RepeatableQuestActivations => repeatableQuestActivations;
    public IReadOnlyList<QuestObjective> QuestObjectives => questObjectives;

    public bool QuestsCompleted() => questObjectives.All(static objective => objective.Complete);
}
