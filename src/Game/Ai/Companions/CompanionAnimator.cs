/*
 * Turns the agent's speed into animator parameters and blends between running and random fidgets.
 * Companion.Tick calls Update, which passes the speed on each time but chooses animations only in
 * every third frame. A fidget blocks others for two seconds.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>Animates a companion's walking or flying, and plays a random idle animation now and then.</summary>
public sealed class CompanionAnimator(Companion compy, Animator animator)
{
    const int framesBetweenLooks = 3;
    const float slowest = 0.2f, fidgetSeconds = 2, blendSeconds = 0.2f;
    const string run = "Run";

    static readonly int velocity = Animator.Hash("Velocity"), normalizedVelocity = Animator.Hash("NormalizedVelocity");

    readonly RandomTimer randomAnimTimer = compy.isFlying ? new(5, 15) : new(0, 3);
    readonly string[] fidgets = [.. Enumerable.Range(0, compy.numFidgets).Select(i => "Fidget" + i.ToString(CultureInfo.InvariantCulture))];
    float fidgetTime;

    public bool IsFidgeting => fidgetTime > 0;

    bool CanFidget => !IsFidgeting && fidgets.Length > 0 && (compy.isFlying || !compy.IsMoving);
    /// <summary>
    /// A blend into running that is under way counts too, so that it is not started again.
    /// </summary>
    bool NotInRunningAnimation => animator.State.Name != run && animator.NextState?.Name != run;

    public void Update()
    {
        float speed = compy.nav.Velocity.Length();
        animator.SetFloat(velocity, speed);
        fidgetTime = MathF.Max(0, fidgetTime - Time.Delta);
        if (Time.Frame % framesBetweenLooks != 0) return;

        // Speed 1 of 4 gives 0.25, standing 0.2.
        animator.SetFloat(normalizedVelocity, MathF.Max(slowest, speed / compy.nav.speed));
        if (CanFidget && randomAnimTimer.Update()) Fidget();
        // On the ground running cuts a fidget short; in flight its two seconds run out first.
        if (compy.IsMoving && NotInRunningAnimation && !(compy.isFlying && IsFidgeting)) animator.CrossFade(run, blendSeconds);
    }

    void Fidget()
    {
        fidgetTime = fidgetSeconds;
        animator.CrossFade(fidgets[Chance.Range(0, fidgets.Length)], blendSeconds);
    }
}
