namespace PexloGames;

/// <summary>A spawn point for a part of the story: the player arrives here instead of at the usual one, or beside whoever stands here.</summary>
public sealed class ArriveActivation : InSceneActivation
{
    public SceneObject place = null!;

    public override void Activate(SceneReference sceneRef)
    {
        if (QuestDialogueHandler.IsTalkAhead) PlayerSpawner.instance?.MovePlayerBeside(place);
    }
}
