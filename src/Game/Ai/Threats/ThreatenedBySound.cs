namespace PexloGames;

/// <summary>How threatened a wild dinosaur feels by a sound. A loud sound has an immediate effect, which then decreases.</summary>
public sealed partial class ThreatenedBySound : Component
{
    /// <summary>Decrease per second.</summary>
    public float threatPercentDescendSpeed = 0.25f;

    /// <summary>The factor from loudness to threat.</summary>
    public float reactionToSoundFactor = 1.5f;

    /// <summary>From 0 to 1.</summary>
    public float ThreatPercent { get; private set; }

    /// <summary>False while the dinosaur fights.</summary>
    public bool CanBeThreatened { get; set; } = true;

    public SoundListener? soundListener { get => field.Alive(); private set; }
    public SoundMaker? TargetSoundMaker => soundListener?.targetSoundMaker;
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
