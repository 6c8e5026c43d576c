namespace PexloGames;

/// <summary>Draws the way to what the player looks for, a little above the ground, as far ahead as he can use it. It begins before his feet.</summary>
public sealed class DrawNavPath : Component
{
    const float displayUpdateSeconds = 0.3f, targetReach = 2, probeHeight = 5, probeLength = 100, scrollSpeed = 1;
    const int usualCorners = 32, looksAhead = 12;

    /// <summary>From the snout of his mount, and from a walker, who sees them from nearer.</summary>
    const float keepsClearOf = 0.8f, keepsClearOfWalker = 1.8f, fadesOver = 1.5f;

    /// <summary>Who has the way behind him is led round in a bow that he sees, as wide as his mount needs. Before a wall it is tight.</summary>
    const float behind = -0.3f, hasTurned = 0.8f, smallestBow = 1.5f, bowBeside = 2.2f, tight = 0.3f;

    /// <summary>From a walker, from the skin of the mount, how much further with each point, and how far from the way ground must be to count as ground.</summary>
    const float besideWalker = 0.9f, besideBack = 0.6f, furtherPerPoint = 0.2f, groundNear = 0.5f;

    /// <summary>How far it looks for a drop or a wall on either side, and how soon before a narrow place the line turns to its middle.</summary>
    const float room = 3.5f, roomStep = 0.5f, turnsPerPoint = 0.35f;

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
        else if (forceRedraw || drawnFor != rider.MountedDino || Vector3.Dot(drawnAhead, AheadOf(rider)) < hasTurned || MathF.Max(Vector3.Distance(here, line.points[1]), Vector3.Distance(target.Position, drawnTo)) > recalculateDistanceThreshold)
        {
            Display(target, here);
            forceRedraw = false;
        }
        else if (IsBeforeSecondPoint(here)) line.SetPoint(0, here + offsetAboveGround);
    }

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
        if (Game.LocalRider is { } rider && !LeadPastOwnDino(rider, here + offsetAboveGround) && !LeadRound(rider, here + offsetAboveGround)) LeadBeside(rider.MountedDino is { } mount ? Footprint.Of(mount.Object).Radius + besideBack : besideWalker);
        for (int i = 0; i < subdividedOutput.Count; i++) subdividedOutput[i] = OnSlope(subdividedOutput[i]);

        line.PointCount = subdividedOutput.Count;
        for (int i = 0; i < subdividedOutput.Count; i++) line.SetPoint(i, subdividedOutput[i] with { Y = HeightAhead(i) });
    }

    Vector3 OnSlope(Vector3 point) =>
        Physics.Ray(point + Vector3.UnitY * probeHeight, -Vector3.UnitY, out var ground, probeLength, terrainLayermask.LayerMask) ? ground.Point + offsetAboveGround : point;

    /// <summary>Where he looks.</summary>
    static Vector3 AheadOf(Rider rider) => ((rider.MountedDino?.Object ?? Camera.Main?.Object ?? rider.Object).Forward with { Y = 0 }).Normalised();

    /// <summary>The shortest way cuts every corner, and there a broad mount gets caught: below a bridge, beside its first post.</summary>
    void KeepToMiddle()
    {
        var points = subdividedOutput.ToArray();
        var rooms = new (float Left, float Right)[points.Length];
        var shifts = new float[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            rooms[i] = (RoomBeside(points[i], -RightOf(points, i)), RoomBeside(points[i], RightOf(points, i)));
            shifts[i] = (rooms[i].Right - rooms[i].Left) / 2;
        }
        for (int i = points.Length - 2; i > 0; i--) Follow(i, shifts[i + 1]);
        for (int i = 1; i < points.Length; i++) Follow(i, shifts[i - 1]);
        for (int i = 1; i < points.Length - 1; i++) subdividedOutput[i] += RightOf(points, i) * shifts[i];

        void Follow(int i, float next)
        {
            float carried = Math.Clamp(MathF.CopySign(MathF.Max(0, MathF.Abs(next) - turnsPerPoint), next), -rooms[i].Left, rooms[i].Right);
            if (MathF.Abs(carried) > MathF.Abs(shifts[i])) shifts[i] = carried;
        }
    }

    float RoomBeside(Vector3 point, Vector3 side)
    {
        float free = 0;
        while (free < room && Navigation.IsStraight(point - offsetAboveGround, point - offsetAboveGround + side * (free + roomStep), navMeshFilter!.Value.Areas)) free += roomStep;
        return free;
    }

    static Vector3 RightOf(Vector3[] points, int i) =>
        Vector3.Cross(Vector3.UnitY, (points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]) with { Y = 0 }).Normalised();

    /// <summary>A back hides what lies straight ahead of it. The line keeps to its right, where there is room, and comes back to the way at its end.</summary>
    void LeadBeside(float beside)
    {
        var points = subdividedOutput.ToArray();
        var shifts = new float[points.Length];
        for (int i = points.Length - 1; i >= 0; i--)
        {
            float wanted = i + 1 < points.Length ? MathF.Min(beside, shifts[i + 1] + furtherPerPoint) : 0;
            bool hasRoom = IsGround(points[i] + RightOf(points, i) * wanted) && IsGround(points[i] + RightOf(points, i) * (wanted + beside)); // also for who rides right on it
            shifts[i] = hasRoom ? wanted : 0;
        }
        for (int i = 0; i < points.Length; i++)
        {
            if (i > 0) shifts[i] = MathF.Min(shifts[i], shifts[i - 1] + furtherPerPoint);
            subdividedOutput[i] += RightOf(points, i) * shifts[i];
        }
    }

    /// <summary>Not water, nor the other side of a fence.</summary>
    bool IsGround(Vector3 point) => Navigation.Sample(point - offsetAboveGround, out var near, targetReach) && ((near - point) with { Y = 0 }).Length() < groundNear;

    /// <summary>Only if the way lies behind him, and he has room to turn, to one side or the other. Says whether it does.</summary>
    bool LeadRound(Rider rider, Vector3 here)
    {
        var body = rider.MountedDino is { } mount ? Footprint.Of(mount.Object) : default;
        float radius = MathF.Max(smallestBow, body.Radius * bowBeside), joins = radius * 2;
        int rest = subdividedOutput.FindIndex(point => ((point - here) with { Y = 0 }).Length() > joins);
        var ahead = AheadOf(rider);
        if (rest < 0 || Vector3.Dot(ahead, ((subdividedOutput[rest] - here) with { Y = 0 }).Normalised()) > behind) return false;

        var right = Vector3.Cross(Vector3.UnitY, ahead);
        var aside = Vector3.Dot(right, subdividedOutput[rest] - here) < 0 ? -right : right;
        if ((Bow(aside, 1) ?? Bow(-aside, 1) ?? Bow(aside, tight) ?? Bow(-aside, tight)) is not { } bow) return false;

        subdividedOutput.RemoveRange(0, WhereItGoesOn(bow[^1]));
        subdividedOutput.InsertRange(0, bow);
        return true;

        // Without a sharp turn, in which arrows would lie across each other.
        int WhereItGoesOn(Vector3 end)
        {
            for (int i = rest; i + 1 < subdividedOutput.Count && i < rest + looksAhead; i++)
                if (Vector3.Dot((subdividedOutput[i] - end).Normalised(), (subdividedOutput[i + 1] - subdividedOutput[i]).Normalised()) > hasTurned
                    && Navigation.IsStraight(end - offsetAboveGround, subdividedOutput[i] - offsetAboveGround, navMeshFilter!.Value.Areas)) return i;
            return rest;
        }

        List<Vector3>? Bow(Vector3 side, float share)
        {
            float reach = body.Snout + keepsClearOf + radius * share;
            List<Vector3> points = [];
            for (float angle = 0; angle < MathF.PI; angle += maxSegmentLength / reach) points.Add(OnSlope(here + ahead * (MathF.Sin(angle) * reach) + side * (radius - MathF.Cos(angle) * radius)));
            return points.TrueForAll(IsGround) ? points : null;
        }
    }

    /// <summary>The dinosaur that waits beside him would hide the arrows below it. They lead round its head, or round its tail if he sees that better.</summary>
    bool LeadPastOwnDino(Rider rider, Vector3 here)
    {
        if (rider is not { MountedDino: null, lastMountedDino: { Object.IsActive: true } dino }) return false;

        var body = Footprint.Of(dino.Object);
        int below = subdividedOutput.FindLastIndex(point => body.DistanceTo(point) < besideWalker);
        if (below < 0 || below + 1 >= subdividedOutput.Count || !subdividedOutput.Exists(point => body.DistanceTo(point) < 0)) return false;

        var along = body.Spine.Normalised();
        var flank = Vector3.Cross(Vector3.UnitY, along) * (body.Radius + besideWalker);
        if (Vector3.Dot(flank, here - body.Middle) < 0) flank = -flank;
        var end = along * (body.Spine.Length() + body.Radius + besideWalker);
        if (Vector3.Dot(end, AheadOf(rider)) < 0) end = -end;
        Vector3[] corners = [here, body.Middle + end + flank, body.Middle + end - flank, subdividedOutput[below + 1]];
        List<Vector3> round = [];
        Subdivide(corners, maxSegmentLength, Vector3.Zero, here, maxPathDistance, round);
        subdividedOutput.RemoveRange(0, below + 2);
        subdividedOutput.InsertRange(0, round);
        return true;
    }

    /// <summary>Points about a segment's length apart, and the end of the way; those too far from the player are left out.</summary>
    internal static void Subdivide(ReadOnlySpan<Vector3> corners, float segmentLength, Vector3 offset, Vector3 here, float farthest, List<Vector3> into)
    {
        for (int i = 0; i + 1 < corners.Length; i++)
        {
            int parts = (int)(Vector3.Distance(corners[i], corners[i + 1]) / segmentLength);
            for (int k = 0; k < parts; k++) Keep(Vector3.Lerp(corners[i], corners[i + 1], (float)k / parts) + offset);
        }
        if (corners.Length > 0) Keep(corners[^1] + offset);

        void Keep(Vector3 point)
        {
            if (Vector3.Distance(point, here) < farthest) into.Add(point);
        }
    }

    float HeightAhead(int first)
    {
        int end = Math.Min(first + smoothAmount, subdividedOutput.Count);
        float sum = 0;
        for (int i = first; i < end; i++) sum += subdividedOutput[i].Y;
        return sum / (end - first);
    }
}
