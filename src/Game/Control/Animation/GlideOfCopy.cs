namespace PexloGames;

/// <summary>
/// Lets copies of other players' flying dinosaurs glide instead of beating their wings while they descend, which is recognised by
/// their movement.
/// </summary>
public sealed class GlideOfCopy : Component
{
    /// <summary>Positions arrive at intervals, so the velocity is smoothed with this rate per second.</summary>
    const float smoothingRate = 4;

    Dino dino = null!;
    Animator animator = null!;
    Vector3 before, velocity;

    protected override void OnStarted()
    {
        dino = Object.Get<Dino>()!;
        animator = Object.Get<Animator>()!;
        before = Object.Position;
    }

    protected override void Tick()
    {
        if (!dino.IsCopy || Time.Delta == 0) return;

        velocity = Vector3.Lerp(velocity, (Object.Position - before) / Time.Delta, Math.Min(1, smoothingRate * Time.Delta));
        before = Object.Position;
        var profile = dino.movementProfile;
        float ahead = (velocity with { Y = 0 }).Length();
        animator.SetBool(AnimationManager.SINKING, animator.GetBool(AnimationManager.FLYING)
            && velocity.Y < -JoypawnFlyingMovement.glideThreshold * profile.verticalFlyingTopSpeed && ahead > JoypawnFlyingMovement.glideThreshold * profile.horizontalflyingTopSpeed);
    }
}
