/*
 * Times a particle effect from its first tick and tells listeners when it has played long enough.
 * StopAndDestroy ends it early from outside, without raising Finished.
 */
namespace PexloGames;

/// <summary>An effect that raises an event when its main part is over, and then destroys itself.</summary>
public class StationaryParticle : Component
{
    ParticleSystem? particleSys;
    readonly List<ParticleSystem> childParticles = [];
    bool isCollected, isFinished;
    float currentDuration;

    public Signal<StationaryParticle> Finished { get; } = new();

    public SceneObject? Target { get => field.Alive(); private set; }

    public void SetTarget(SceneObject target, Vector3 offset) => Target = target;

    public void StopAndDestroy()
    {
        if (!IsAlive) return;

        // Does nothing if OnCreated has already collected the systems; the isCollected flag keeps
        // children from being added twice.
        Collect();
        if (particleSys.Alive() is { } own)
        {
            own.Stop();
            own.emission.enabled = false;
        }
        foreach (var child in childParticles) child.Alive()?.Stop();
        Objects.Destroy(Object, 0.5f);
    }

    protected override void OnCreated() => Collect();

    protected override void Tick()
    {
        currentDuration += Time.Delta;
        // A third of the duration counts as the main part: with 3 seconds, the event comes in the
        // first tick after 1 second.
        if (isFinished || particleSys.Alive() is not { } system || currentDuration <= system.main.duration / 3) return;

        isFinished = true;
        Finished.Raise(this);
        // A looping effect raises the event once too, but plays on until StopAndDestroy is called.
        if (system.main.loop) return;

        system.Stop();
        Objects.Destroy(Object, 1);
    }

    void Collect()
    {
        if (isCollected) return;

        isCollected = true;
        particleSys = Object.Get<ParticleSystem>();
        childParticles.AddRange(Object.GetAllBelow<ParticleSystem>(alsoInactive: true).Where(system => system != particleSys));
    }
}
