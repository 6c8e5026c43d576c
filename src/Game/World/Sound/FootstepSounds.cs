namespace PexloGames;

/// <summary>Plays the sound of a step whenever a curve of the animation crosses zero. The sound depends on the ground.</summary>
public sealed class FootstepSounds : Component
{
    const float leastSpeed = 1, joltReach = 30, volumeVariance = 0.33f, pitchVariance = 0.1f;

    /// <summary>A foot may come down a moment late, because steps in strict time sound like a machine.</summary>
    const float mostSecondsLate = 0.035f;

    /// <summary>How much more a falling body shakes the ground than a step.</summary>
    const float fallPerStep = 4;

    static readonly int FOOTSTEPS_CURVE = Animator.Hash("footsteps");

    public AudioSource? audioSource;
    public FootstepsSFXandTagSO defaultFootsteps = null!;
    public FootstepsSFXandTagSO[] footstepSFXAndTagList = [];

    /// <summary>Replace the other sounds for young dinosaurs. The first entry is used if none fits the ground.</summary>
    public FootstepsSFXandTagSO[] youngFootsteps = [];

    /// <summary>The layers that count as ground.</summary>
    public LayerMask mask = LayerMask.Everything;
    public float rayHeight = 6, rayLength = 7;

    /// <summary>True for dinosaurs whose steps rumble and shake the camera nearby.</summary>
    public bool isGiant;
    public AudioClip[] thump = [];
    public ImpulseSource? jolt;

    Animator animator = null!;
    FootstepsSFXandTagSO currentFootsteps = null!;
    float currentFootstepValue, secondsToStep;
    int lastStep, lastThump;
    string? prevTag;
    bool wasYoung;
    Vector3 previousPosition;

    /// <summary>Called when the whole body falls to the ground.</summary>
    public void Fall()
    {
        if (isGiant && !IsYoung && SoundManager.Instance is { playMovementSounds: true } manager) Thump(manager, fallPerStep);
    }

    protected override void OnStarted()
    {
        animator = Object.Get<Animator>()!;
        audioSource = audioSource.Alive() ?? Object.Get<AudioSource>();
        currentFootsteps = defaultFootsteps;
        previousPosition = Object.Position;
    }

    protected override void Tick()
    {
        float previous = currentFootstepValue;
        currentFootstepValue = animator.GetFloat(FOOTSTEPS_CURVE);
        float speed = Time.Delta > 0 ? Vector3.Distance(previousPosition, Object.Position) / Time.Delta : 0;
        previousPosition = Object.Position;
        if (previous < 0 != currentFootstepValue < 0 && speed > leastSpeed) secondsToStep = Chance.Range(0, mostSecondsLate);
        else if (secondsToStep <= 0) return;

        secondsToStep -= Time.Delta;
        if (secondsToStep <= 0 && SoundManager.Instance is { playMovementSounds: true } manager) Step(manager);
    }

    void Step(SoundManager manager)
    {
        FeelGround();
        if (isGiant && !IsYoung) Thump(manager, 1);
        var sounds = currentFootsteps.footstepSounds;
        if (sounds.Length == 0) return;

        // While the last step rings, the next one takes the volume of the source.
        audioSource.Alive()?.volume = currentFootsteps.volume * Chance.Range(1 - volumeVariance, 1);
        manager.PlayOnceRandomPitchVolume(sounds.RandomOther(ref lastStep), audioSource, currentFootsteps.volume, volumeVariance, pitchVariance);
    }

    bool IsYoung => Object.Get<Dino>() is { EvolutionLevel: <= 1 };

    void Thump(SoundManager manager, float strength)
    {
        if (thump.Length > 0) manager.PlayOnce(thump.RandomOther(ref lastThump), audioSource, 1, 1);
        if (jolt.Alive() is { } earth && Game.LocalRider is { } player
            && 1 - Vector3.Distance(player.Object.Position, Object.Position) / joltReach is > 0 and var nearness)
            earth.Generate(strength * nearness * Vector3.UnitY);
    }

    void FeelGround()
    {
        if (!Physics.Ray(Object.Position + Vector3.UnitY * rayHeight, -Vector3.UnitY, out var hit, rayLength, mask)) return;

        string tag = PaintedGround.TagAt(hit);
        bool young = youngFootsteps.Length > 0 && IsYoung;
        if (tag == prevTag && young == wasYoung) return;

        prevTag = tag;
        wasYoung = young;
        currentFootsteps = young ? youngFootsteps[0] : defaultFootsteps;
        foreach (var entry in young ? youngFootsteps : footstepSFXAndTagList)
            if (entry.tag == tag) currentFootsteps = entry;
    }
}
