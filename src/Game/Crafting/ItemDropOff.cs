namespace PexloGames;

/// <summary>A place where the player hands in things for a quest.</summary>
[Unfinished("nothing can be handed in")]
public sealed class ItemDropOff : Component
{
    /// <summary>What it is called.</summary>
    public string itemName = "";

    public event Action<UseItemsQuest>? ItemsUsed;

    public UseItemsQuest? quest { get; private set; }

    public void Initialise(UseItemsQuest quest) => this.quest = quest;

    public void ItemsDroppedOff() => ItemsUsed?.Invoke(quest!);
}
