namespace PexloGames;

/// <summary>
/// Decides where the line runs that <see cref="DrawNavPath"/> draws: it starts from the shortest path and moves its points until the
/// player sees the arrows and a wide mount can follow them.
/// </summary>
/// <param name="settings">Contains the distances that content sets.</param>
sealed partial class NavPathShape(DrawNavPath settings)
{
    const int usualCorners = 32;
    const float targetReach = 2, probeHeight = 5, probeLength = 100;

    /// <summary>The tolerance for points that are not exactly on the ground.</summary>
    const float groundNear = 0.5f;

    /// <summary>The cosine of the angle up to which two directions count as the same.</summary>
    public const float hasTurned = 0.8f;

    /// <summary>The distance between the snout of a mount and the first arrow.</summary>
    public const float keepsClearOf = 0.8f;

    readonly List<Vector3> subdividedOutput = [];
    readonly List<Footprint> inTheWay = [];
    readonly NavPath navMeshPath = new();
    Vector3[] navMeshCorners = new Vector3[usualCorners];
    AreaMask areas;

    public IReadOnlyList<Vector3> Points => subdividedOutput;

    Vector3 offsetAboveGround => settings.offsetAboveGround;
    float maxSegmentLength => settings.maxSegmentLength;
    float maxPathDistance => settings.maxPathDistance;

    /// <summary>True if the line leads a mount past the side of its target, and not to the target itself.</summary>
    public bool EndsBeside { get; private set; }

    /// <summary>True if no way on the ground leads to the target.</summary>
    public bool EndsBefore { get; private set; }

    /// <summary>Finds the way to a target and puts the points of the line into <see cref="Points"/>. Returns false if there is no path.</summary>
    /// <param name="goal">The walkable point nearest to the target.</param>
    public bool Find(Rider rider, SceneObject target, out Vector3 goal)
    {
        bool isFound = WayToTask.Find(rider, target, navMeshPath, out goal);
        EndsBefore = !isFound || navMeshPath.Status == PathStatus.Partial;
        if (EndsBefore && (rider.joyPawn.isFlying || rider.MountedDino is { canFly: true } && (IsAtShore(rider) || Wings.MustLeave(rider))))
        {
            LeadThroughAir(rider, goal);
            return true;
        }
        if (!isFound) return false;

        areas = WayToTask.Ground!.Value.Areas;
        var here = rider.joyPawn.PlaceOnGround;
        subdividedOutput.Clear();
        int corners = navMeshPath.GetCornersNonAllocExtended(ref navMeshCorners);
        Subdivide(WithoutReversal(navMeshCorners.AsSpan(0, corners)), maxSegmentLength, offsetAboveGround, here, maxPathDistance, subdividedOutput);
        KeepToMiddle();
        EndsBeside = rider.MountedDino is { } mount && target.Get<ITargetData>() is not null && EndBeside(Footprint.Of(target), mount);
        if (subdividedOutput.Count > 0) LeadPastBodies(rider, here + offsetAboveGround);
        for (int i = 0; i < subdividedOutput.Count; i++) subdividedOutput[i] = OnSlope(subdividedOutput[i]);
        return true;
    }

    /// <summary>True where the way on the ground ends: a flyer that has landed there goes on over the water.</summary>
    bool IsAtShore(Rider rider)
    {
        const float near = 10;

        int corners = navMeshPath.GetCornersNonAllocExtended(ref navMeshCorners);
        return corners > 0 && ((navMeshCorners[corners - 1] - rider.joyPawn.PlaceOnGround) with { Y = 0 }).Length() < near;
    }

    /// <summary>The direction in which the player looks.</summary>
    public static Vector3 AheadOf(Rider rider) => ((rider.MountedDino?.Object ?? Camera.Main?.Object ?? rider.Object).Forward with { Y = 0 }).Normalised();

    static Vector3 RightOf(Vector3[] points, int i) =>
        Vector3.Cross(Vector3.UnitY, (points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]) with { Y = 0 }).Normalised();

    /// <summary>False if there is a fence between the points.</summary>
    bool IsOpen(Vector3 from, Vector3 to) => Navigation.IsStraight(from - offsetAboveGround, to - offsetAboveGround, areas);

    /// <summary>False for points in water and behind a fence.</summary>
    bool IsGround(Vector3 point) => Navigation.Sample(point - offsetAboveGround, out var near, targetReach) && ((near - point) with { Y = 0 }).Length() < groundNear;

    Vector3 OnSlope(Vector3 point) =>
        Physics.Ray(point + Vector3.UnitY * probeHeight, -Vector3.UnitY, out var ground, probeLength, settings.terrainLayermask.LayerMask)
            ? ground.Point + offsetAboveGround : point;
}
