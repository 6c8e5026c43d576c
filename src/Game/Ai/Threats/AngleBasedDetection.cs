namespace PexloGames;

/// <summary>The eyes of a wild dinosaur. Once per second it looks for players in its field of view who are not hidden.</summary>
public sealed class AngleBasedDetection : Component
{
    const float pause = 1, aimHeight = 0.5f;

    [FromCode] public float detectionRangeSqrd = 10;

    /// <summary>The whole field of view in degrees.</summary>
    public float fieldOfViewAngle = 180;

    /// <summary>The height above the ground, so that small bumps do not block the view.</summary>
    public float eyeHeight = 2;

    /// <summary>The layers of players and of everything that hides them.</summary>
    public LayerMask raycastLayerMask = LayerMask.Of("Players", "Terrain", "floor", "Obstacle", "Tree", "SneakGrass");
    public LayerMask overlapSphereLayerMask = LayerMask.Of("Players");

    ICanTarget? canTargetStrategy;
    Collider[] targets = new Collider[1];
    Routine? delayedUpdateCoroutine;

    /// <summary>The player that was visible at the last look.</summary>
    public SceneObject? Target { get => field.Alive(); private set; }

    /// <summary>What hid a player at the last look.</summary>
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
        // Spreads the looks of a herd over the second, because they cost time.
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
