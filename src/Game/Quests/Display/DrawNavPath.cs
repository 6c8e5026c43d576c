namespace PexloGames;

/// <summary>Draws the way to what the player looks for, a little above the ground, as far ahead as he can use it. It begins before his feet.</summary>
public sealed partial class DrawNavPath : Component
{
    const float displayUpdateSeconds = 0.3f, targetReach = 2, probeHeight = 5, probeLength = 100, scrollSpeed = 1;
    const int usualCorners = 32;

    /// <summary>From this on (a cosine) two directions count as one.</summary>
    const float hasTurned = 0.8f;

    /// <summary>From the snout of his mount, and from a walker, who sees them from nearer.</summary>
    const float keepsClearOf = 0.8f, keepsClearOfWalker = 1.8f, fadesOver = 1.5f;

    static readonly Colour shown = Colour.White, hidden = new(1, 1, 1, 0);

    public LineRenderer line = null!;
    public Vector3 offsetAboveGround = new(0, 1, 0);
    public float maxSegmentLength = 1, maxPathDistance = 30, recalculateDistanceThreshold = 2.5f;
    public LayerMaskSO terrainLayermask = null!;

    /// <summary>Over how many points the height is evened out.</summary>
    public int smoothAmount = 3;

    readonly List<Vector3> subdividedOutput = [];
    readonly NavPath navMeshPath = new();
    Vector3[] navMeshCorners = new Vector3[usualCorners];
    NavFilter? navMeshFilter;
    Routine? displayingPathToTarget;
    Vector3 drawnTo, drawnAhead;
    Dino? drawnFor;
    bool errorLogged, forceRedraw;

    /// <summary>Where the way leads. It stays when the line goes: the map marks it.</summary>
    public SceneObject? Target { get => field.Alive(); private set; }
    public bool IsDrawing { get; private set; }

    internal IReadOnlyList<Vector3> Points => subdividedOutput;

    public void DrawPath(SceneObject destination)
    {
        (Target, forceRedraw) = (destination, true);
        StartDisplayNavPath();
    }

    public void StartDisplayNavPath()
    {
        if (PlayerSpawner.instance?.playerManager is not { } player) return;

        navMeshFilter ??= player.navMeshAgent.CreateQueryFilter();
        displayingPathToTarget ??= Start(KeepDisplayed());
    }

    public void StopDisplayNavPath()
    {
        Stop(displayingPathToTarget);
        (displayingPathToTarget, IsDrawing) = (null, false);
        line.PointCount = 0;
    }

    protected override void OnCreated()
    {
        line.Material.MainTexture ??= ArrowPicture.Texture;
        line.colours = new(new(), new(), new(), new());
    }

    /// <summary>The arrows on the line run toward the target. They stay out of films, and from under the feet of who tames.</summary>
    protected override void Tick()
    {
        line.Enabled = MainSceneUIManager.Instance is not { CurrentViewName: ViewNames.Cutscene or ViewNames.Capture };
        if (!IsDrawing || line.PointCount == 0) return;

        float pushed = line.Material.MainTextureOffset.X - scrollSpeed * Time.Delta;
        line.Material.MainTextureOffset = new(pushed <= -1 ? 0 : pushed, 0);
        if (Game.LocalRider is { } rider) KeepClearOf(rider);
    }

    /// <summary>No arrows under his mount, and none that lead it onto the very thing he looks for.</summary>
    void KeepClearOf(Rider rider)
    {
        float length = 0, passed = 0, nearest = float.PositiveInfinity;
        for (int i = 0; i < line.PointCount; i++)
        {
            if (i > 0) length += Vector3.Distance(line.points[i - 1], line.points[i]);
            float distance = ((line.points[i] - rider.Object.Position) with { Y = 0 }).Length();
            if (distance < nearest) (nearest, passed) = (distance, length);
        }
        float clear = rider.MountedDino is { } mount ? keepsClearOf + Footprint.Of(mount.Object).Snout : keepsClearOfWalker, first = passed + clear, last = length - clear;
        var keys = line.colours.keys;
        Set(0, first, hidden);
        Set(1, first + fadesOver, shown);
        Set(2, MathF.Max(last - fadesOver, first + fadesOver), shown);
        Set(3, MathF.Max(last, first + fadesOver), hidden);

        void Set(int key, float way, Colour colour) => (keys[key].time, keys[key].colour) = (way / length, colour);
    }

    IEnumerator<Wait> KeepDisplayed()
    {
        IsDrawing = true;
        while (true)
        {
            Refresh();
            yield return Wait.Seconds(displayUpdateSeconds);
        }
    }

    void Refresh()
    {
        if (Target is not { } target || Game.LocalRider is not { } rider)
        {
            line.PointCount = 0;
            return;
        }
        // The way of a flyer begins on the ground below him.
        var here = rider.Object.Position - Vector3.UnitY * (rider.joyPawn.isFlying ? rider.joyPawn.currentHeightAboveGround : 0);
        if (line.PointCount < 2) Display(target, here);
        else if (forceRedraw || IsOutOfDate(target, rider, here))
        {
            Display(target, here);
            forceRedraw = false;
        }
        else if (IsBeforeSecondPoint(here)) line.SetPoint(0, here + offsetAboveGround);
    }

    /// <summary>He has got on or off, turned away or gone on, or his target has.</summary>
    bool IsOutOfDate(SceneObject target, Rider rider, Vector3 here) =>
        drawnFor != rider.MountedDino || Vector3.Dot(drawnAhead, AheadOf(rider)) < hasTurned
        || MathF.Max(Vector3.Distance(here, line.points[1]), Vector3.Distance(target.Position, drawnTo)) > recalculateDistanceThreshold;

    /// <summary>From further on the line would lead back first, and its arrows would cross.</summary>
    bool IsBeforeSecondPoint(Vector3 here) =>
        line.PointCount < 3 || Vector3.Dot((line.points[1] - here) with { Y = 0 }, line.points[2] - line.points[1]) > maxSegmentLength / 2;

    void Display(SceneObject target, Vector3 here)
    {
        drawnTo = target.Position;
        if (Game.LocalRider is { } rider) (drawnFor, drawnAhead) = (rider.MountedDino, AheadOf(rider));
        var goal = Navigation.Sample(target.Position, out var near, targetReach) ? near : target.Position;
        Navigation.FindPath(here, goal, navMeshPath, navMeshFilter!.Value);
        if (navMeshPath.Status != PathStatus.Invalid) SetLine(here);
        else if (!errorLogged && Game.LocalRider is not { joyPawn.isFlying: true }) // he may well fly where nobody walks
        {
            errorLogged = true;
            Debug.LogWarning($"Draw nav path cannot find path for {goal}. Check that the appropriate nav mesh is baked and enabled");
        }
    }

    void SetLine(Vector3 here)
    {
        subdividedOutput.Clear();
        int corners = navMeshPath.GetCornersNonAllocExtended(ref navMeshCorners);
        Subdivide(navMeshCorners.AsSpan(0, corners), maxSegmentLength, offsetAboveGround, here, maxPathDistance, subdividedOutput);
        KeepToMiddle();
        if (Game.LocalRider is { } rider) LeadPastBodies(rider, here + offsetAboveGround);
        for (int i = 0; i < subdividedOutput.Count; i++) subdividedOutput[i] = OnSlope(subdividedOutput[i]);

        line.PointCount = subdividedOutput.Count;
        for (int i = 0; i < subdividedOutput.Count; i++) line.SetPoint(i, subdividedOutput[i] with { Y = HeightAhead(i) });
    }

    Vector3 OnSlope(Vector3 point) =>
        Physics.Ray(point + Vector3.UnitY * probeHeight, -Vector3.UnitY, out var ground, probeLength, terrainLayermask.LayerMask) ? ground.Point + offsetAboveGround : point;

    /// <summary>Where he looks.</summary>
    static Vector3 AheadOf(Rider rider) => ((rider.MountedDino?.Object ?? Camera.Main?.Object ?? rider.Object).Forward with { Y = 0 }).Normalised();

    float HeightAhead(int first)
    {
        int end = Math.Min(first + smoothAmount, subdividedOutput.Count);
        float sum = 0;
        for (int i = first; i < end; i++) sum += subdividedOutput[i].Y;
        return sum / (end - first);
    }
}
