namespace PexloGames;

/// <summary>How much a wild dinosaur worries about what it hears: at once when it is loud, and less and less when it is gone.</summary>
public sealed class ThreatenedBySound : Component
{
    /// <summary>Per second.</summary>
    public float threatPercentDescendSpeed = 0.25f;

    /// <summary>From how loud it is to how bad it is.</summary>
    public float reactionToSoundFactor = 1.5f;

    /// <summary>0 to 1.</summary>
    public float ThreatPercent { get; private set; }

    /// <summary>Somebody who fights does not listen.</summary>
    public bool CanBeThreatened { get; set; } = true;

    public SoundListener? soundListener { get => field.Alive(); private set; }
    public SoundMaker? TargetSoundMaker => soundListener?.targetSoundMaker;

    public Vector3 GetVectorToSound() => TargetSoundMaker.Alive() is { } maker ? maker.Object.Position - Object.Position : Vector3.Zero;
    public void Reset() => ThreatPercent = 0;

    protected override void OnCreated() => soundListener = Object.Get<SoundListener>();

    protected override void Tick()
    {
        bool hears = TargetSoundMaker.Alive() is not null;
        if (!CanBeThreatened || !hears && ThreatPercent <= 0)
        {
            ThreatPercent = 0;
            return;
        }
        float target = hears ? Math.Clamp(soundListener!.soundMagnitude * reactionToSoundFactor, 0, 1) : 0;
        if (target < ThreatPercent) ThreatPercent -= Time.Delta * threatPercentDescendSpeed;
        else ThreatPercent = target;
    }
}
