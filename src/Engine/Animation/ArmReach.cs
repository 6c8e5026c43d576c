namespace Engine;

/// <summary>Moves the right hand of the character beside it to a target.</summary>
public sealed class ArmReach : Component
{
    public SceneObject? rightHandTarget;

    /// <summary>From 0 (no effect) to 1.</summary>
    public float rightHandWeight;

    protected internal override void OnEnabled() => HearWhileOn(Object.GetAbove<Animator>()?.Reaching, Reach);

    void Reach(Animator animator)
    {
        if (rightHandTarget.Alive() is not { } target || rightHandWeight <= 0) return;

        var hand = animator[Limb.RightHand];
        (hand.Position, hand.PositionWeight) = (target.Position, rightHandWeight);
    }
}
