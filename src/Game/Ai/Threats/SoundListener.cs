/*
 * Remembers one sound maker and measures again and again how loud it is here. NotifyOfSound,
 * called by SoundMaker, only stores the source; the Listen routine, which runs while the component
 * is enabled, turns it into soundMagnitude. Disabling clears both.
 */
namespace PexloGames;

/// <summary>The hearing of a wild dinosaur. It follows the last sound until that is too quiet or too far away.</summary>
public sealed class SoundListener : Component
{
    const float pause = 0.1f;

    public float hearingPower = 1;

    ICanTargetSoundMakerStrategy? canTargetSoundMakerStrategy;
    Routine? listening;

    /// <summary>The loudness at the dinosaur, from 0 to 1.</summary>
    public float soundMagnitude { get; private set; }
    public SoundMaker? targetSoundMaker { get => field.Alive(); private set; }

    public void Initialize(ICanTargetSoundMakerStrategy canTargetSoundMakerStrategy) => this.canTargetSoundMakerStrategy = canTargetSoundMakerStrategy;

    public void NotifyOfSound(SoundMaker soundMaker)
    {
        // A newly accepted sound replaces the former one, even if it is quieter.
        if (Enabled && canTargetSoundMakerStrategy?.CanListenToTarget(soundMaker) == true) targetSoundMaker = soundMaker;
    }

    protected override void OnCreated()
    {
        if (GameManager.Instance is { } manager) Initialize(manager.DinoTargetStrategy);
    }

    protected override void OnEnabled() => listening = Start(Listen());

    protected override void OnDisabled()
    {
        Stop(listening);
        targetSoundMaker = null;
        soundMagnitude = 0;
    }

    IEnumerator<Wait> Listen()
    {
        while (true)
        {
            if (targetSoundMaker is { } maker) Measure(maker);
            yield return Wait.NextFrame;
            yield return Wait.Seconds(pause);
        }
    }

    void Measure(SoundMaker maker)
    {
        float distance = Vector3.Distance(Object.Position, maker.Object.Position);
        bool isHeard = maker.IsActive && maker.soundRadius > 0 && distance <= maker.soundRadius;
        // Loudness falls evenly with distance: power 1, radius 20 and distance 5 give 0.75, and
        // the edge gives 0. A radius of 0 never reaches the division.
        soundMagnitude = isHeard ? Math.Clamp(hearingPower * (1 - distance / maker.soundRadius), 0, 1) : 0;
        // Listen then skips measuring until another sound is reported.
        if (!isHeard) targetSoundMaker = null;
    }
}
