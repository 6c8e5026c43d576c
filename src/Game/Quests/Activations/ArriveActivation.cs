namespace PexloGames;

/// <summary>
/// A spawn point for a part of the story: the player arrives here instead of at the usual one, or beside whoever stands here. If a film leads him here,
/// he comes with it: until it begins, he may still fight or read elsewhere.
/// </summary>
public sealed class ArriveActivation : InSceneActivation
{
    public SceneObject place = null!;

    /// <summary>Whoever is farther away stays there: he is not in the picture.</summary>
    public float reach = float.PositiveInfinity;

    public override void Activate(SceneReference sceneRef)
    {
        if (QuestDialogueHandler.IsTalkAhead && Object.Get<PlayCutsceneActivation>() is null) Arrive();
    }

    public void Arrive()
    {
        if (Game.LocalRider is { Object: var player } && Vector3.Distance(player.Position, place.Position) > reach) return;

        PlayerSpawner.instance?.MovePlayerBeside(place);
    }
}
