namespace PexloGames;

/// <summary>
/// A spawn point for a part of the story: the player arrives here instead of at the usual one, or beside whoever stands here. If a film leads him here,
/// he comes with it: until it begins, he may still fight or read elsewhere.
/// </summary>
public sealed class ArriveActivation : InSceneActivation
{
    public SceneObject place = null!;

    public override void Activate(SceneReference sceneRef)
    {
        if (QuestDialogueHandler.IsTalkAhead && Object.Get<PlayCutsceneActivation>() is null) Arrive();
    }

    public void Arrive() => PlayerSpawner.instance?.MovePlayerBeside(place);
}
