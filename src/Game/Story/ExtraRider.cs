namespace PexloGames;

/// <summary>Somebody in the saddle of an <see cref="Extra"/>.</summary>
public sealed class ExtraRider : Component
{
    Extra mount = null!;
    Animator animator = null!;

    protected override void OnStarted()
    {
        mount = Object.GetAbove<Extra>()!;
        animator = Object.Get<Animator>()!;
        animator.keepsState = true; // or he would stand up whenever he is hidden for a while
        animator.SetBool(AnimationManager.ON_DINO, true);

        var saddled = mount.Object;
        saddled.Find("Saddle")?.ActiveSelf = true;
        var hands = Object.Get<IKHandler>()!;
        (hands.leftHandTarget, hands.rightHandTarget) = (saddled.Find("leftHandPoint"), saddled.Find("rightHandPoint"));
        (hands.leftFootTarget, hands.rightFootTarget) = (saddled.Find("leftFootPoint"), saddled.Find("rightFootPoint"));
    }

    protected override void Tick() => animator.SetFloat(AnimationManager.VELY, mount.speed);
}
