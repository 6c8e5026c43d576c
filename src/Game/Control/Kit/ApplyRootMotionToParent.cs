namespace PexloGames;

/// <summary>Applies the motion in a model's animation to its parent.</summary>
public sealed class ApplyRootMotionToParent : PexloNetBehaviour
{
    protected override void OnStarted() => Hear(Object.Get<Animator>()?.Moved, Carry);

    void Carry(Animator animator)
    {
        if (Object.Parent is { } parent && netView is null or { IsMine: true } or { OwnerNumber: 0 }) parent.Position += animator.DeltaPosition;
    }
}
