namespace PexloGames;

/// <summary>Plays the sounds of a walking, running or wading dinosaur. It also limits how often splashes appear.</summary>
public sealed partial class AnimalMovementSounds : Component
{
    public enum MovementState { STOPPED, WALKING, RUNNING, JUMPING, FLYING }

    const float RUNNING_THRESHOLD = 2.5f, WALK_THRESHOLD = 0.2f, MIN_MOVEMENT_FOR_SPLASH = 0.02f, MIN_TIME_FOR_SPLASH = 0.2f;

    /// <summary>The shortest time between two changes, because a dinosaur that pushes against something alternates between walking and standing.</summary>
    const float leastSecondsOfState = 0.4f;

    public AudioClip? walking, running, inWaterWalk, inWaterFast;

    /// <summary>One of them plays when a running dinosaur enters the water.</summary>
    public AudioClip[] splash = [];
    public AudioSource? audioSource;

    Animator animator = null!;
    MovementState currentState;
    Vector3 previousPosition;
    bool inWater;
    float movementSinceLastSplash, timeSinceLastSplash, timeSinceChange = leastSecondsOfState;

    /// <summary>That of the area in which the animal is now: a mount travels.</summary>
    SplashEffectSpawner? SplashSpawner => field.Alive() ?? (field = TagUtility.FindGameObjectWithTag(Tags.Scripts)?.Get<SplashEffectSpawner>());

    public float FrontSplashOffset => 1;
    public float RearSplashOffset => 0;
    public bool IsRunning() => currentState == MovementState.RUNNING;

    /// <summary>
    /// Returns true if another splash may appear, which then counts as done. The dinosaur has to have moved, and some time has to have
    /// passed.
    /// </summary>
    public bool CanSpawnSplash()
    {
        if (movementSinceLastSplash <= MIN_MOVEMENT_FOR_SPLASH || timeSinceLastSplash <= MIN_TIME_FOR_SPLASH) return false;
        movementSinceLastSplash = timeSinceLastSplash = 0;
        return true;
    }

    protected override void OnStarted()
    {
        animator = Object.Get<Animator>()!;
        audioSource = audioSource.Alive() ?? Object.Get<AudioSource>();
        previousPosition = Object.Position;
    }

    protected override void Tick()
    {
        timeSinceLastSplash += Time.Delta;
        timeSinceChange += Time.Delta;
        movementSinceLastSplash += Vector3.DistanceSquared(Object.Position, previousPosition);
        previousPosition = Object.Position;

        if (SoundManager.Instance is { playMovementSounds: false })
        {
            FallSilent();
            return;
        }
        // AI dinosaurs set one of the two parameters and ridden ones the other.
        float forward = MathF.Max(animator.GetFloat(AnimationManager.VELZ), animator.GetFloat(AnimationManager.VELY));
        if (forward > RUNNING_THRESHOLD) SetCurrentState(MovementState.RUNNING, running, inWaterFast);
        else if (forward > WALK_THRESHOLD) SetCurrentState(MovementState.WALKING, walking, inWaterWalk);
        else StopMoving();
    }

    protected override void OnDisabled() => FallSilent();

    /// <summary>Whoever still moves when he may be heard again is heard at once.</summary>
    void FallSilent()
    {
        if (audioSource.Alive() is { IsPlaying: true } source) source.Stop();
        currentState = MovementState.STOPPED;
    }

    void SetCurrentState(MovementState state, AudioClip? movingClip, AudioClip? inWaterClip)
    {
        bool isInWater = SplashSpawner?.InWater(this) == true;
        if (isInWater == inWater && state == currentState || timeSinceChange < leastSecondsOfState) return;

        bool plunges = isInWater && !inWater && state == MovementState.RUNNING;
        inWater = isInWater;
        currentState = state;
        timeSinceChange = 0;
        if ((inWater ? inWaterClip : movingClip) is not { } clip) StopLoops();
        else if (SoundManager.Instance is { } manager)
        {
            manager.PlaySfxLoop(clip, audioSource);
            if (plunges) manager.PlayRandomOnce(splash, audioSource, 1);
        }
    }

    void StopMoving()
    {
        if (currentState == MovementState.STOPPED || timeSinceChange < leastSecondsOfState) return;

        currentState = MovementState.STOPPED;
        timeSinceChange = 0;
        StopLoops();
    }

    void StopLoops()
    {
        foreach (var clip in (ReadOnlySpan<AudioClip?>)[walking, running, inWaterWalk, inWaterFast]) SoundManager.Instance?.StopSound(clip, audioSource);
    }
}
