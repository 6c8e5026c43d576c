/*
 * Hands four targets to the animator's limbs whenever its Reaching signal calls Reach, to which
 * OnCreated subscribes. A target that has been destroyed reads as null, so its limb is given none.
 */
namespace PexloGames;

/// <summary>Keeps the rider's hands on the saddle and the feet in the stirrups.</summary>
public sealed class IKHandler : Component
{
    public SceneObject? leftHandTarget { get => field.Alive(); set; }
    public SceneObject? rightHandTarget { get => field.Alive(); set; }
    public SceneObject? leftFootTarget { get => field.Alive(); set; }
    public SceneObject? rightFootTarget { get => field.Alive(); set; }

    protected override void OnCreated() => Hear(Object.Get<Animator>()?.Reaching, Reach);

    void Reach(Animator animator)
    {
        // While disabled, this component leaves the limbs untouched, and does not clear them
        // either.
        if (!Enabled) return;
        animator[Limb.LeftHand].Set(leftHandTarget);
        animator[Limb.RightHand].Set(rightHandTarget);
        animator[Limb.LeftFoot].Set(leftFootTarget);
        animator[Limb.RightFoot].Set(rightFootTarget);
    }
}
