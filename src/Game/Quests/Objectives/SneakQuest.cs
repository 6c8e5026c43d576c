namespace PexloGames;

/// <summary>To sneak past dinosaurs.</summary>
[Unfinished("it shows no way and puts nothing into the world")]
public sealed class SneakQuest : QuestObjective
{
    public List<SneakQuestDinoData> sneakQuestData = [];
    public SceneTransformExposedRef sneakSectionTransform = new();

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) { }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller) { }
}
