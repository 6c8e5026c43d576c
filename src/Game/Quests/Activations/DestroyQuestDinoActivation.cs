namespace PexloGames;

/// <summary>Takes away the dinosaurs that one had to sneak past.</summary>
public sealed class DestroyQuestDinoActivation : InSceneActivation
{
    public SneakSection? sneakSection;

    public override void Activate(SceneReference sceneRef) => sneakSection.Alive()?.DestroyDinosForSection();
}
