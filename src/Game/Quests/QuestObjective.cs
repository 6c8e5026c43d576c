namespace PexloGames;

/// <summary>One thing to do for a quest.</summary>
[Unfinished("there are no quests")]
public abstract class QuestObjective : DataAsset;
