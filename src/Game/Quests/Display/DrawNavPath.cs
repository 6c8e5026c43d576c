namespace PexloGames;

/// <summary>Draws the arrows that lead the player to a target, slightly above the ground. <see cref="NavPathShape"/> decides where they run.</summary>
public sealed class DrawNavPath : Component
{
    const float displayUpdateSeconds = 0.3f;

    const float lastMetres = 12;

    /// <summary>Whoever fights so near to the target has found it.</summary>
    const float fightDistance = 20;

    /// <summary>The distance between a player on foot and the first arrow, and the length over which the arrows fade in.</summary>
    const float distanceFromWalker = 1.8f, fadeLength = 1.5f;

    /// <summary>
    /// The arrows are slender for a player on foot, because his camera is near the ground: wide ones would lie before it, and short ones would
    /// look like a pile of strokes.
    /// </summary>
    const float widthForWalker = 0.65f, stretchForWalker = 1.25f;

    /// <summary>
    /// The distance from the camera at which arrows are gone, and where they begin to fade, as multiples of how far it is from the player: what
    /// lies nearer than he would be large and hide what he looks at.
    /// </summary>
    const float goneAtEye = 0.7f, fadesAtEye = 0.95f;

    public LineRenderer line = null!;
    public Vector3 offsetAboveGround = new(0, 1, 0);
    public float maxSegmentLength = 1, maxPathDistance = 30, recalculateDistanceThreshold = 2.5f;
    public LayerMaskSO terrainLayermask = null!;

    /// <summary>The number of points over which the height is averaged.</summary>
    public int smoothAmount = 3;

    readonly NavPathShape shape;
    Routine? displayingPathToTarget;
    Vector3 drawnTo, drawnAhead;
    Dino? drawnFor;
    bool drawnInAir, errorLogged, forceRedraw;
    string? toldToFly;
    float arrowLength, arrowWidth;

    public DrawNavPath() => shape = new(this);

    /// <summary>The target of the way. It is kept when the arrows are hidden, because the map shows it too.</summary>
    public SceneObject? Target { get => field.Alive(); private set; }
    public bool IsDrawing { get; private set; }

    /// <summary>True on the last metres before the target.</summary>
    public bool IsAlmostThere => IsDrawing && IsWithin(lastMetres);

    /// <summary>Whether the player sees arrows. High above the target and right beside it there are none.</summary>
    public bool HasArrows => line.Enabled && line.PointCount > 0 && line.colours.keys.Exists(static key => key.colour.A > 0.5f);

    internal IReadOnlyList<Vector3> Points => shape.Points;

    public void DrawPath(SceneObject destination)
    {
        Target = destination;
        forceRedraw = true;
        StartDisplayNavPath();
    }

    public void StartDisplayNavPath()
    {
        if (WayToTask.Ground is not null) displayingPathToTarget ??= Start(KeepDisplayed());
    }

    public void StopDisplayNavPath()
    {
        Stop(displayingPathToTarget);
        displayingPathToTarget = null;
        IsDrawing = false;
        line.PointCount = 0;
    }

    protected override void OnCreated()
    {
        line.Material.MainTexture ??= ArrowPicture.Texture;
        line.colours = new();
        (arrowLength, arrowWidth) = (line.textureLength, line.width);
        line.flow = arrowLength; // one arrow each second
    }

    /// <summary>
    /// The arrows are hidden in films, while the player tames a dinosaur or could begin to, while he fights where they led him, and while he is
    /// to listen.
    /// </summary>
    protected override void Tick()
    {
        line.Enabled = !PlayerScreen.IsShowingView(ViewNames.Cutscene, ViewNames.Capture) && !IsSpokenTo
            && !(Game.LocalRider is { IsFighting: true } && IsWithin(fightDistance))
            && !(Game.LocalRider is { } tamer && Target?.Get<TargettableDino>()?.DeedFor(tamer) is Deed.Tame);
        if (!IsDrawing || line.PointCount == 0) return;

        if (Game.LocalRider is { } rider) KeepClearOf(rider);
    }

    bool IsWithin(float distance) =>
        Target is { } target && Game.LocalRider is { } rider && ((target.Position - rider.Object.Position) with { Y = 0 }).Length() < distance;

    /// <summary>True also just before: whoever followed the arrows to his next task would ride away from what he is to see and hear.</summary>
    static bool IsSpokenTo =>
        DialogueManager.Instance is { IsRunning: true } or { HasConversationsInQueue: true, IsScreenFree: true } || QuestDialogueHandler.IsAboutToSpeak;

    /// <summary>Fades the arrows out below the player and behind his mount, shortly before the target, and right before the camera.</summary>
    void KeepClearOf(Rider rider)
    {
        float length = 0, passed = 0, nearest = float.PositiveInfinity;
        for (int i = 0; i < line.PointCount; i++)
        {
            if (i > 0) length += Vector3.Distance(line.points[i - 1], line.points[i]);
            float distance = ((line.points[i] - rider.Object.Position) with { Y = 0 }).Length();
            if (distance < nearest) (nearest, passed) = (distance, length);
        }
        float clear = rider.MountedDino is { } mount ? NavPathShape.keepsClearOf + Footprint.Of(mount.Object).Snout : distanceFromWalker;
        float first = rider.MountedDino is null ? passed + clear : passed;
        float last = shape.EndsBeside ? float.PositiveInfinity : IsWithin(maxPathDistance) ? length - clear : length; // what ends underway goes on
        var eye = Camera.Main.Alive()?.Object.Position ?? rider.Object.Position;
        float reach = Vector3.Distance(eye, rider.Object.Position);
        var keys = line.colours.keys;
        while (keys.Count < line.PointCount) keys.Add(new());
        keys.RemoveRange(line.PointCount, keys.Count - line.PointCount);
        float way = 0;
        for (int i = 0; i < line.PointCount; i++)
        {
            if (i > 0) way += Vector3.Distance(line.points[i - 1], line.points[i]);
            float seen = MathF.Min(Numbers.Share(first, first + fadeLength, way), 1 - Numbers.Share(last - fadeLength, last, way));
            if (reach > 0) seen = MathF.Min(seen, Numbers.Share(goneAtEye * reach, fadesAtEye * reach, Vector3.Distance(eye, line.points[i])));
            if (rider.MountedDino is { } before) seen = MathF.Min(seen, SeenPast(before, eye, line.points[i]));
            keys[i].time = length > 0 ? way / length : 0;
            keys[i].colour = new(1, 1, 1, seen);
        }
    }

    /// <summary>0 where the mount hides a part of an arrow: the rest would look like a hook on its flank.</summary>
    float SeenPast(Dino mount, Vector3 eye, Vector3 point)
    {
        const float flankHeight = 0.75f, softness = 0.5f; // past the rider, above the flanks, the way ahead is seen

        float top = Numbers.Lerp(mount.Object.Position.Y, mount.saddleNode.Position.Y, flankHeight);
        Vector3 from = At(top), to = At(mount.Object.Position.Y); // between these heights it could be in the way
        var sight = new Footprint((from + to) / 2, ((to - from) / 2) with { Y = 0 }, line.width / 2, 0);
        return Numbers.Share(0, softness, sight.GapTo(Footprint.Of(mount.Object), out _));

        Vector3 At(float height) => Vector3.Lerp(eye, point, Numbers.Share(eye.Y, point.Y, height));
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
        var here = rider.joyPawn.PlaceOnGround;
        if (line.PointCount < 2) Display(target, rider);
        else if (forceRedraw || IsOutOfDate(target, rider, here))
        {
            Display(target, rider);
            forceRedraw = false;
        }
        else if (IsBeforeSecondPoint(here)) line.SetPoint(0, here + offsetAboveGround);
        if (!IsSpokenTo) TellToFly(rider);
    }

    /// <summary>True if the player has mounted or dismounted, taken off or landed, turned or moved away, or if the target has moved.</summary>
    bool IsOutOfDate(SceneObject target, Rider rider, Vector3 here) =>
        drawnFor != rider.MountedDino || drawnInAir != rider.joyPawn.isFlying || Vector3.Dot(drawnAhead, NavPathShape.AheadOf(rider)) < NavPathShape.hasTurned
        || MathF.Max(Vector3.Distance(here, line.points[1]), Vector3.Distance(target.Position, drawnTo)) > recalculateDistanceThreshold;

    /// <summary>False if the player has passed the second point. The line would lead back to it first, and its arrows would cross.</summary>
    bool IsBeforeSecondPoint(Vector3 here) =>
        line.PointCount < 3 || Vector3.Dot((line.points[1] - here) with { Y = 0 }, line.points[2] - line.points[1]) > maxSegmentLength / 2;

    void Display(SceneObject target, Rider rider)
    {
        drawnTo = target.Position;
        drawnFor = rider.MountedDino;
        drawnAhead = NavPathShape.AheadOf(rider);
        drawnInAir = rider.joyPawn.isFlying;
        (line.textureLength, line.width) = rider.MountedDino is null ? (arrowLength * stretchForWalker, arrowWidth * widthForWalker) : (arrowLength, arrowWidth);
        if (shape.Find(rider, target, out var goal))
        {
            line.PointCount = Points.Count;
            for (int i = 0; i < Points.Count; i++) line.SetPoint(i, Points[i] with { Y = HeightAhead(i) });
            if (Points.Count > 0) KeepClearOf(rider); // until the next step it would have the colours of the last one
        }
        else if (!errorLogged && !rider.joyPawn.isFlying) // below a flying player there may be no walkable ground
        {
            errorLogged = true;
            Debug.Log($"Draw nav path cannot find path for {goal}. Check that the appropriate nav mesh is baked and enabled");
        }
    }

    /// <summary>On an island, nothing on the ground shows him where to go.</summary>
    void TellToFly(Rider rider)
    {
        string? words = shape.EndsBefore && Wings.MustLeave(rider) ? Wings.HowToLeave : null;
        if (words is not null && words != toldToFly) Wings.TellToLeave(rider, words);
        toldToFly = words;
    }

    float HeightAhead(int first)
    {
        int end = Math.Min(first + smoothAmount, Points.Count);
        float sum = 0;
        for (int i = first; i < end; i++) sum += Points[i].Y;
        return sum / (end - first);
    }
}
