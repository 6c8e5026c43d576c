namespace PexloGames;

/// <summary>A flap whenever the wings go down.</summary>
public sealed class WingFlapSounds : Component
{
    static readonly int WINGFLAP_CURVE = Animator.Hash("Wing Flap");

    public AudioClip? wingflap;
    public AudioSource? audioSource;

    Animator animator = null!;
    float currentWingFlapValue;

    protected override void OnStarted()
    {
        animator = Object.Get<Animator>()!;
        audioSource = audioSource.Alive() ?? Object.Get<AudioSource>();
    }

    protected override void Tick()
    {
        float previous = currentWingFlapValue;
        currentWingFlapValue = animator.GetFloat(WINGFLAP_CURVE);
        if (previous >= 0 && currentWingFlapValue < 0) SoundManager.Instance?.PlayOnce(wingflap, audioSource, 1, 1);
    }
}
