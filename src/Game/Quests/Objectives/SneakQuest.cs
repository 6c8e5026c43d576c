namespace PexloGames;

/// <summary>Objective: pass dinosaurs without being seen.</summary>
public sealed class SneakQuest : QuestObjective
{
    public List<SneakQuestDinoData> sneakQuestData = [];

    /// <summary>The object with the <see cref="SneakSection"/>.</summary>
    public SceneTransformExposedRef sneakSectionTransform = new();

    public override bool NeedsAttention => true;
    public override SceneTransformExposedRef Place => sneakSectionTransform;
    public override bool GoToActionDrawsPath => sneakSectionTransform.HasWay();
    protected override string UsualName => $"Sneak past {sneakQuestData[0].DinoBreed.species}";

    public override void GoTo(QuestController questController)
    {
        if (!sneakSectionTransform.IsSet) Debug.LogError("Sneak section transform reference is not set");
        else if (!sneakSectionTransform.IsIn(Scenes.Active)) QuestPlaces.LeadToGate(questController, sneakSectionTransform);
        else if (sneakSectionTransform.FindIn(Scenes.Active) is not { } place) Debug.LogError("Sneak section could not be resolved for transform");
        else if (place.Get<SneakSection>() is not { } section) Debug.LogError("There is no sneak section component on the supplied transform!");
        else questController.drawNavPath.Alive()?.DrawPath(section.GetCurrentDestination()[0].Object);
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        if (!sneakSectionTransform.IsSet) Debug.LogError("Sneak section transform reference is not set");
        else if (!sneakSectionTransform.IsIn(scene)) return;
        else if (sneakSectionTransform.FindIn(scene) is not { } place) Debug.LogError("No sneak section transform supplied...");
        else if (place.Get<SneakSection>() is not { } section) Debug.LogError("No sneak section component on the transform you supplied");
        else section.SpawnDinosForSection(spawner, controller, this, sneakQuestData);
    }
}
