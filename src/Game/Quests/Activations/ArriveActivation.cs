namespace PexloGames;

/// <summary>Whoever comes for this part of the story arrives here.</summary>
public sealed class ArriveActivation : InSceneActivation
{
    public SceneObject place = null!;

    public override void Activate(SceneReference sceneRef)
    {
        if (QuestDialogueHandler.IsTalkAhead) PlayerSpawner.instance?.MovePlayerToPosition(place);
    }
}
