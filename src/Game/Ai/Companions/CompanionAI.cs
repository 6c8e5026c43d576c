namespace PexloGames;

/// <summary>Chooses the places a companion goes to, on a circle around its owner.</summary>
public sealed class CompanionAI
{
    const int numCircles = 24;
    const float highestStep = 2, deepestDrop = 300, roomForItself = 0.8f, shoulders = 0.3f;

    /// <summary>The distance of a camera that is so close that a companion could hide the view, and the share of his way towards it where he would.</summary>
    const float nearView = 8, inTheWay = 0.3f;

    static readonly LayerMask ground = LayerMask.Of("Terrain", "floor");

    readonly Companion compy;
    readonly int randomDiffMin, randomDiffMax;
    readonly RandomTimer delayTimer = new(0.1f, 1), nextCircleTimer;
    Vector3 currentOffset;
    int circleIndex;

    public CompanionAI(Companion compy)
    {
        this.compy = compy;
        (randomDiffMin, randomDiffMax) = compy.isFlying ? (8, 24) : (0, 8);
        nextCircleTimer = compy.isFlying ? new(20, 40) : new(3, 9);
        nextCircleTimer.SetNextTime();
    }

    public void Update()
    {
        if (!delayTimer.Update()) return;

        if (nextCircleTimer.Update() || compy.isFlying && compy.HasReachedDestination()) SetNewRandomDestination();
        compy.Move(RoundMount(PlaceAround(1)));
    }

    /// <summary>The speed at which it makes way for a mount that turns or walks into it.</summary>
    public Vector3 StepAside()
    {
        const float speedPerUnit = 20, fastest = 6;
        if (compy.Mount is not { } mount) return default;

        float gap = new Footprint(compy.Object.Position, default, shoulders, default).GapTo(Footprint.Of(mount), out var away);
        return away * Math.Clamp(-gap * speedPerUnit, 0, fastest);
    }

    public void SetNewRandomDestination()
    {
        int spread = randomDiffMax - randomDiffMin;
        circleIndex = (int)Numbers.Repeat(circleIndex + randomDiffMin + Chance.Range(-spread, spread), numCircles) % numCircles;
        currentOffset = NewPosition();
    }

    /// <summary>The place lies on the ground, even if the owner rides or flies. Where he stands at a wall or a drop, it lies on his side of it.</summary>
    public Vector3 PlaceAround(float share)
    {
        var place = BesideMount(compy.Origin + OutOfView(currentOffset) * share);
        if (compy.OwnersGround is { } his)
        {
            Navigation.IsStraight(his, place, Navigation.AllAreas, out var reached);
            return reached;
        }
        return Physics.Ray(place + Vector3.UnitY * highestStep, -Vector3.UnitY, out var hit, deepestDrop, ground, TriggerRule.Ignore) ? hit.Point : place;
    }

    Vector3 NewPosition()
    {
        var aside = Chance.InDisc * compy.circleThickness;
        return GetCircle(circleIndex) + new Vector3(aside.X, 0, aside.Y);
    }

    Vector3 GetCircle(int index) => Vector3.Transform(Vector3.UnitZ * compy.radius, Turn.Yaw(index * 360f / numCircles));

    /// <summary>Not between the legs of the animal that its owner rides.</summary>
    Vector3 BesideMount(Vector3 place)
    {
        if (compy.isFlying || compy.Mount.Alive() is not { } mount) return place;

        float gap = new Footprint(place, default, roomForItself, default).GapTo(Footprint.Of(mount), out var away);
        return place - away * MathF.Min(0, gap);
    }

    /// <summary>The next point on the way there that does not lead through the animal's legs.</summary>
    Vector3 RoundMount(Vector3 place) =>
        compy.isFlying || compy.Mount is not { } mount ? place : Footprint.Of(mount).WayRound(compy.Object.Position, place, shoulders, roomForItself);

    /// <summary>Beside its owner instead of between him and a camera that is close to him.</summary>
    Vector3 OutOfView(Vector3 offset)
    {
        if (Camera.Main.Alive() is not { } camera) return offset;

        var eye = (camera.Object.Position - compy.Origin).x0z();
        var toEye = eye.Normalised();
        float before = Vector3.Dot(offset, toEye);
        if (eye.Length() > nearView || before < inTheWay * compy.radius) return offset;

        var right = Vector3.Cross(Vector3.UnitY, toEye);
        return right * MathF.CopySign(offset.Length(), Vector3.Dot(offset, right));
    }
}
