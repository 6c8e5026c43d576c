/*
 * Moves its object in a straight line at constant speed and ends near the destination or on
 * touching the target, whichever comes first. A destination or target has to be set before the
 * first tick, or it flies to the world's origin.
 */
namespace PexloGames;

/// <summary>Flies to a place or a moving target, and ends there.</summary>
public sealed class RayParticle : Component
{
    const float REACHED_TARGET_THRESHOLD = 0.1f;

    /// <summary>Units per second.</summary>
    public float speed = 360;

    Vector3 destination;
    bool reachedDestination;

    public Signal<RayParticle> ReachedTarget { get; } = new();

    public SceneObject? Target { get => field.Alive(); private set; }

    public void SetDestination(Vector3 destination)
    {
        this.destination = destination;
        Object.LookAt(destination);
    }

    /// <summary>
    /// The target's position is read only at this call; a later touch is noticed by the trigger.
    /// </summary>
    public void SetTarget(SceneObject target, Vector3 offset)
    {
        Target = target;
        SetDestination(target.Position + offset);
    }

    protected override void Tick()
    {
        Object.Position = Numbers.Toward(Object.Position, destination, speed * Time.Delta);
        if (Vector3.Distance(Object.Position, destination) < REACHED_TARGET_THRESHOLD) Arrive();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (Target is { } target && other.Object == target) Arrive();
    }

    void Arrive()
    {
        // Ticks and triggers can still come before the delayed destruction, and listeners must
        // hear of the arrival only once.
        if (reachedDestination) return;

        reachedDestination = true;
        ReachedTarget.Raise(this);
        Object.Get<ParticleSystem>()?.Stop();
        Objects.Destroy(Object, 1);
    }
}
