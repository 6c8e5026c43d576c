namespace PexloGames;

public partial class DinoAI
{
    /// <summary>How close it is to detecting the player, from 0 to 1.</summary>
    public float percTillDetection => initialised ? alertedState.percTillDetection : 0;

    public bool AnimatorIsMoving() => animator.GetBool(AnimationManager.MOVING);

    public void SetHealed() => injuredState.SetHealed();
}
