namespace PexloGames;

/// <summary>A group of objectives that are open at the same time, and what happens when their turn comes.</summary>
public sealed class QuestData : DataAsset
{
    public Conversation? conversationBefore;

    /// <summary>Otherwise an activation asks for the conversation when it is ready for it.</summary>
    public bool playConversationImmediately = true;

    /// <summary>When the player comes to this group for the first time.</summary>
    public QuestActivation[] onceOnlyQuestActivations = [];

    /// <summary>Also when he comes back to it later.</summary>
    public QuestActivation[] repeatableQuestActivations = [];

    /// <summary>At most <see cref="QuestModel.MAX_QUESTS_PER_LEVEL"/>.</summary>
    public QuestObjective[] questObjectives = [];

    public Conversation? ConversationBefore => conversationBefore;
    public bool PlayConversationImmediately => playConversationImmediately;
    public IReadOnlyList<QuestActivation> OnceOnlyActivations => onceOnlyQuestActivations;
    public IReadOnlyList<QuestActivation> RepeatableQuestActivations => repeatableQuestActivations;
    public IReadOnlyList<QuestObjective> QuestObjectives => questObjectives;

    public bool QuestsCompleted() => questObjectives.All(static objective => objective.Complete);
}
