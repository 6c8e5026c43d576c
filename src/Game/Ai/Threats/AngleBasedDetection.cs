namespace PexloGames;

/// <summary>The eyes of a wild dinosaur. Once a second they look for players in front of it whom nothing hides.</summary>
public sealed class AngleBasedDetection : Component
{
    const float pause = 1, aimHeight = 0.5f;

    [FromCode] public float detectionRangeSqrd = 10;

    /// <summary>How wide it sees, from side to side in degrees.</summary>
    public float fieldOfViewAngle = 180;

    /// <summary>Above the ground, so that no fold of it blinds a dinosaur.</summary>
    public float eyeHeight = 2;

    /// <summary>Players, and what hides them.</summary>
    public LayerMask raycastLayerMask = LayerMask.Of("Players", "Terrain", "floor", "Obstacle", "Tree", "SneakGrass");
    public LayerMask overlapSphereLayerMask = LayerMask.Of("Players");

    ICanTarget? canTargetStrategy;
    Collider[] targets = new Collider[1];
    Routine? delayedUpdateCoroutine;

    /// <summary>The player it saw when it last looked.</summary>
    public SceneObject? Target { get => field.Alive(); private set; }

    /// <summary>What hid somebody when it last looked.</summary>
    public Collider? Obstacle { get => field.Alive(); private set; }

    public void Initialize(ICanTarget canTargetStrategy) => this.canTargetStrategy = canTargetStrategy;

    protected override void OnCreated()
    {
        if (GameManager.Instance is { } manager) Initialize(manager.DinoTargetStrategy);
    }

    protected override void OnEnabled() => delayedUpdateCoroutine = Start(Watch());

    protected override void OnDisabled()
    {
        Stop(delayedUpdateCoroutine);
        Target = null;
    }

    IEnumerator<Wait> Watch()
    {
        // A herd that came together does not look up together.
        yield return Wait.Seconds(pause * (1 + Object.Id % 16 / 16f));
        while (true)
        {
            Look();
            yield return Wait.Seconds(pause);
        }
    }

    void Look()
    {
        (Obstacle, Target) = (null, null);
        float reach = MathF.Sqrt(detectionRangeSqrd);
        int count = PhysicsExtensions.OverlapSphereNonAllocExtend(Object.Position, reach, ref targets, overlapSphereLayerMask);
        for (int i = 0; i < count; i++)
            if (canTargetStrategy?.CanTarget(targets[i]) == true) LookAt(targets[i].Object, reach);
    }

    void LookAt(SceneObject target, float reach)
    {
        var here = Object.Position;
        var way = target.Position + Vector3.UnitY * aimHeight - here;
        if (Vector3.Distance(here, target.Position) >= reach || Numbers.Angle(Object.Forward, way) >= fieldOfViewAngle / 2) return;
        if (!Physics.Ray(here + Vector3.UnitY * eyeHeight, way - Vector3.UnitY * eyeHeight, out var hit, reach, raycastLayerMask)) return;

        if (hit.Object.Layer != (int)Layers.Players) Obstacle = hit.Collider;
        else if (!DevConsole.PlayerIsInvisible) Target = target;
    }
}
