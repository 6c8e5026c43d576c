namespace PexloGames;

/// <summary>Spawn point for a part of the story: whoever comes to hear it arrives here.</summary>
public sealed class ArriveActivation : InSceneActivation
{
    public SceneObject place = null!;

    public override void Activate(SceneReference sceneRef)
    {
        if (QuestDialogueHandler.IsTalkAhead) PlayerSpawner.instance?.MovePlayerToPosition(place);
    }
}
