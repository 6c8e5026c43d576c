namespace PexloGames;

/// <summary>Lets the player try again when he was seen, or died.</summary>
[Unfinished("it watches nothing")]
public sealed class QuestResetActivation : InSceneActivation
{
    public enum ResetCondition { SPOTTED, KILLED }

    public ResetCondition resetCondition;

    /// <summary>Where he begins again.</summary>
    public SceneObject? positionToMoveTo;
    public SneakSection? sneakSectionToReset;
    public CustomPatrolSection? patrolSectionToReset;

    public override void Activate(SceneReference sceneRef) { }
}
