/*
 * Play sets the flying flag and starts a routine on the animator that eases "velz" towards
 * desiredVelz every frame. After flyingTime seconds the routine calls Stop and raises
 * AnimationPlayed. Calling Stop earlier does not end the routine: it then eases the speed towards
 * 0, and the signal still comes at the end of the time.
 */
namespace PexloGames;

/// <summary>Lets a displayed dinosaur fly on the spot for some seconds.</summary>
public sealed class FlyingCharacterAnimation(int flyingTime, int desiredVelZ) : ICharacterAnimation
{
    const float fullSpeed = 4, dampTime = 0.4f, near = 0.01f;

    float desiredVelz = desiredVelZ;

    public Signal AnimationPlayed { get; } = new();

    public void Play(Animator animator)
    {
        animator.SetBool(AnimationManager.FLYING, true);
        desiredVelz = fullSpeed;
        animator.Start(FinishFly(animator));
    }

    public void Stop(Animator animator)
    {
        animator.SetBool(AnimationManager.FLYING, false);
        desiredVelz = 0;
    }

    IEnumerator<Wait> FinishFly(Animator animator)
    {
        for (float elapsed = 0; elapsed < flyingTime; elapsed += Time.Delta)
        {
            UpdateAnimatorFloat(animator, "velz", desiredVelz);
            yield return Wait.NextFrame;
        }
        Stop(animator);
        AnimationPlayed.Raise();
    }

    static void UpdateAnimatorFloat(Animator animator, string name, float desiredValue)
    {
        float now = animator.GetFloat(name);
        if (now == desiredValue) return;

        // Damping only creeps towards its goal, so the last step is a jump: 3.995 is within 0.01
        // of 4 and becomes exactly 4, after which the method returns early.
        if (MathF.Abs(now - desiredValue) < near) animator.SetFloat(name, desiredValue);
        else animator.SetFloat(Animator.Hash(name), desiredValue, dampTime, Time.Delta);
    }
}
