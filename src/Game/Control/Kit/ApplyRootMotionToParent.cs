namespace PexloGames;

/// <summary>Applies the motion in a model's animation to its parent.</summary>
public sealed class ApplyRootMotionToParent : PexloNetBehaviour
{
    Animator? animator;

    protected override void OnStarted()
    {
        animator = Object.Get<Animator>();
        if (animator.Alive() is { } found) found.Moved += Carry;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (animator.Alive() is { } found) found.Moved -= Carry;
    }

    void Carry(Animator animator)
    {
        if (Object.Parent is { } parent && netView is null or { IsMine: true } or { OwnerNumber: 0 }) parent.Position += animator.DeltaPosition;
    }
}
