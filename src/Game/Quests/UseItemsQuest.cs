namespace PexloGames;

/// <summary>To bring things to a place.</summary>
[Unfinished("there are no quests")]
public sealed class UseItemsQuest : QuestObjective
{
    /// <summary>The place stands there already, and stays.</summary>
    public bool useExistingObject;
    public SupplyRequirementsDictionary RequiredItems = new();
}
