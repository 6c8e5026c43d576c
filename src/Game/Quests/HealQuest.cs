namespace PexloGames;

/// <summary>To find an injured dinosaur and heal it.</summary>
[Unfinished("there are no quests")]
public sealed class HealQuest : QuestObjective
{
    public SupplyRequirementsDictionary RequiredMedicine = new();
}
