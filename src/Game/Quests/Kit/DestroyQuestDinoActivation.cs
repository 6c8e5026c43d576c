namespace PexloGames;

/// <summary>Removes the dinosaurs of a sneak mission.</summary>
public sealed class DestroyQuestDinoActivation : InSceneActivation
{
    public SneakSection? sneakSection;

    public override void Activate(SceneReference sceneRef) => sneakSection.Alive()?.DestroyDinosForSection();
}
