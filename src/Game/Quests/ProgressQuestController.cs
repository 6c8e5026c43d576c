namespace PexloGames;

/// <summary>Leads through the quests of the story.</summary>
[Unfinished("there are no quests")]
public sealed class ProgressQuestController : Component
{
    public ProgressQuestModel QuestsModel { get; } = new();

    public void Initialise(Rider rider) { }
    public void RaiseUpdateQuestDestination() { }
    public void OnCharacterLevelledUp(Dino dino, OnLevelChangedData change) { }
    public void SpawnQuestObjectives(int quest, Scene scene) { }
}
