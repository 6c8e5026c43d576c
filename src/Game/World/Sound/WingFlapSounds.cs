/*
 * Watches an animation curve for wing beats and measures speed from the change in position. Beats
 * go through SoundManager, wind through RideWind.Blow, and both depend on playMovementSounds.
 */
namespace PexloGames;

/// <summary>Plays a sound for every wing beat, and wind that gets louder with the speed.</summary>
public sealed class WingFlapSounds : Component
{
    const float pitchVariance = 0.08f, windAtSpeed = 22, loudestWind = 0.6f;
    static readonly int WINGFLAP_CURVE = Animator.Hash("Wing Flap");

    /// <summary>One is chosen for each beat.</summary>
    public AudioClip[] wingflap = [];
    public AudioSource? audioSource, wind;

    Animator animator = null!;
    Vector3 previousPosition;
    float currentWingFlapValue;
    int lastBeat;

    protected override void OnStarted()
    {
        animator = Object.Get<Animator>()!;
        audioSource = audioSource.Alive() ?? Object.Get<AudioSource>();
    }

    protected override void Tick()
    {
        float previous = currentWingFlapValue;
        currentWingFlapValue = animator.GetFloat(WINGFLAP_CURVE);
        // A beat is the step from zero or above to below zero: 0.2 to -0.1 sounds, -0.1 to -0.4
        // does not.
        if (previous >= 0 && currentWingFlapValue < 0 && wingflap.Length > 0 && SoundManager.Instance is { playMovementSounds: true } sounds)
            sounds.PlayOnceRandomPitchVolume(wingflap.RandomOther(ref lastBeat), audioSource, 1, 0.2f, pitchVariance);
        if (wind.Alive() is { } air) Blow(air);
    }

    void Blow(AudioSource air)
    {
        float speed = Time.Delta > 0 ? Vector3.Distance(previousPosition, Object.Position) / Time.Delta : 0;
        // Kept up to date on the ground too, so that take-off does not count the whole way walked
        // as one frame's movement.
        previousPosition = Object.Position;
        bool flies = animator.GetBool(AnimationManager.FLYING) && SoundManager.Instance is { playMovementSounds: true };
        // At a speed of 11 the target is 0.3, and from 22 it stays at 0.6.
        RideWind.Blow(air, flies ? MathF.Min(1, speed / windAtSpeed) * loudestWind : 0);
    }
}
