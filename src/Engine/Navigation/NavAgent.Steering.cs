using System.Numerics;

namespace Engine;

public sealed partial class NavAgent
{
    const float enablingReach = 4, warpReach = 3;
    const float skin = 0.02f; // keeps the object above the ground, so that rays down from it hit the ground
    const float arrived = 0.05f;

    static readonly LayerMask floors = LayerMask.Of("Default", "Terrain", "floor", "Obstacle");

    readonly NavPath path = new();
    int next;
    NavMap? map;
    int rect, rectVersion, knownVersion;
    Vector3 ground, destination, leftAt;
    float blockedFor, sideways, squeezesFor;
    int triedSides;

    /// <summary>True while it passes through another agent, because there was no way around him.</summary>
    internal bool Squeezes => squeezesFor > 0;

    bool IsLong => length > 2 * radius;

    Vector2 Heading
    {
        get
        {
            var ahead = (Object.Forward with { Y = 0 }).Normalised();
            return new(ahead.X, ahead.Z);
        }
    }

    Vector3 Lift
    {
        get
        {
            var m = Object.ToWorld;
            return new(0, baseOffset * new Vector3(m.M21, m.M22, m.M23).Length(), 0);
        }
    }

    /// <summary>Its position without the offset.</summary>
    internal Vector3 Ground => ground;

    /// <summary>From the centre of a long body to the middle of its round front.</summary>
    internal Vector2 Spine => IsLong ? Heading * (length / 2 - radius) : Vector2.Zero;
    internal bool IsUnderWay => HasPath && !IsStopped && RemainingDistance > stoppingDistance + arrived;

    internal void Take(NavPath found)
    {
        path.CopyFrom(found);
        next = 1;
        blockedFor = 0;
        sideways = 0;
        IsOnLink = false;
        if (path.Corners.Count > 0) PathEnd = path.Corners[^1];
        if (map is not null) knownVersion = map.Version;
    }

    internal void ClearPath()
    {
        NavPlanner.Now.Forget(this);
        path.Clear();
        next = 0;
        IsOnLink = false;
    }

    /// <summary>Called when there is no such ground any more.</summary>
    internal void Leave(NavMap? gone)
    {
        if (map is null || map != gone) return;

        ClearPath();
        map = null;
        Velocity = Vector3.Zero;
        DesiredVelocity = Vector3.Zero;
    }

    bool TakePlace(Vector3 objectPosition, float reach)
    {
        if (!NavWorld.Now.Find(objectPosition - Lift, reach, areas, out var found, out var place)) return false;
        rect = place.Rect;
        map = found;
        rectVersion = found.Version;
        StandAt(place.Point);
        return true;
    }

    /// <summary>
    /// Finds its place again if the map has changed. Returns false if an obstacle has taken all ground around it: it waits where it is
    /// until it can stand again.
    /// </summary>
    bool Stands() => rectVersion == map!.Version || TakePlace(ground + Lift, enablingReach);

    /// <summary>Finds the exact height with a ray, because the map is imprecise on built floors.</summary>
    void StandAt(Vector3 point)
    {
        const float floorTolerance = 0.7f;
        if (map!.IsBuilt(rect) && Physics.Ray(point + new Vector3(0, floorTolerance, 0), -Vector3.UnitY, out var hit, 2 * floorTolerance, floors, TriggerRule.Ignore))
            point = hit.Point;
        ground = point + new Vector3(0, skin, 0);
    }

    /// <summary>Returns false if it has reached the edge of the walkable ground.</summary>
    bool Walk(Vector3 step)
    {
        if (!Stands()) return false;

        var cells = map!.ToCells(ground);
        bool arrives = map.Walk(ref rect, ref cells, map.ToCells(ground + step), areas, slides: true);
        StandAt(map.OnSurface(rect, cells));
        return arrives;
    }

    /// <summary>
    /// Moves along the edge of the walkable ground, in its overall direction because the edge itself consists of steps, and around small
    /// obstacles. It stops if it runs straight into a wall.
    /// </summary>
    Vector3 AlongBorder(Vector3 step)
    {
        const float probeDistance = 0.75f, aside = 60, leastGain = 0.3f;
        const int strides = 6;
        float length = (step with { Y = 0 }).Length();
        if (length == 0) return step;

        var ahead = (step with { Y = 0 }) / length;
        if (Probe(ahead * (probeDistance + length), 1, out var straight)) return step;

        float farthest = Vector3.Dot(straight, ahead) + leastGain;
        foreach (float side in (ReadOnlySpan<float>)[-aside, aside])
        {
            Probe(Vector3.Transform(ahead, Turn.Yaw(side)) * NavMap.Cell, strides, out var way);
            float found = Vector3.Dot(way, ahead);
            if (found <= farthest) continue;

            farthest = found;
            var border = way.Normalised();
            step = border * (length * Vector3.Dot(border, ahead));
        }
        return step;
    }

    /// <summary>Tests several strides in a direction. Returns false if they cross a border.</summary>
    bool Probe(Vector3 stride, int times, out Vector3 came)
    {
        var (here, start, way) = (rect, map!.ToCells(ground), new Vector2(stride.X, stride.Z) / NavMap.Cell);
        var cells = start;
        bool arrives = true;
        for (int i = 0; i < times; i++) arrives &= map.Walk(ref here, ref cells, cells + way, areas, slides: true);
        came = new Vector3(cells.X - start.X, 0, cells.Y - start.Y) * NavMap.Cell;
        return arrives;
    }

    void PlaceObject()
    {
        Object.Position = ground + Lift;
        leftAt = Object.Position;
    }

    /// <summary>Plans and makes one step. Before it agents look at each other, after it they are separated.</summary>
    internal void Step(Crowd crowd, int self)
    {
        if (map is null && !TakePlace(Object.Position, enablingReach)) return;

        bool wasMoved = movesObject && Object.Position != leftAt; // by other code, which has priority
        bool hasMapChanged = knownVersion != map!.Version;
        if (wasMoved) TakePlace(Object.Position, enablingReach);
        if (!Stands())
        {
            Velocity = DesiredVelocity = Vector3.Zero;
            return;
        }

        if (hasMapChanged && !wasMoved) Refresh();
        if (IsOnLink) CrossLink();
        else Steer(crowd, self);

        if (wasMoved) leftAt = Object.Position;
        else if (movesObject) PlaceObject();
        if (turnsObject) TurnObject();
    }

    /// <summary>Looks for another path if the map has changed in its way.</summary>
    void Refresh()
    {
        knownVersion = map!.Version;
        if (HasPath && !IsOnLink && !IsFree()) NavPlanner.Now.Ask(this);
    }

    /// <summary>True if no new obstacle blocks its path.</summary>
    bool IsFree()
    {
        if (!map!.Find(ground, 1, areas, out var place)) return false;

        var (here, cells) = (place.Rect, map.ToCells(ground));
        for (int i = next; i < path.Corners.Count && !path.IsLink(i); i++)
            if (!map.Walk(ref here, ref cells, map.ToCells(path.Corners[i]), areas, slides: false)) return false;
        return true;
    }

    void Steer(Crowd crowd, int self)
    {
        var wish = Vector2.Zero;
        if (HasPath && !IsStopped)
        {
            ChooseCorner();
            if (IsOnLink) return;
            float left = RemainingDistance - stoppingDistance;
            if (left <= arrived && stoppingDistance == 0 || avoidsOthers && crowd.HasArrivedBeside(self, this)) ClearPath();
            else if (left > 0) wish = Toward(path.Corners[next], left);
        }

        float most = wish.Length();
        if (most > 0) wish = crowd.Avoid(self, wish, sideways);
        DesiredVelocity = new(wish.X, 0, wish.Y);
        if (IsLong && turnsObject)
        {
            float share = ShareOfPace(wish);
            (wish, most) = (wish * share, most * share);
        }

        var now = new Vector2(Velocity.X, Velocity.Z);
        var change = wish - now;
        // Stopping and turning are faster.
        float strength = MathF.Max(acceleration, wish.LengthSquared() > now.LengthSquared() ? 0 : 4 * speed) * Time.Delta;
        if (change.Length() > strength) change *= strength / change.Length();
        now += change;
        if (now.LengthSquared() < 1e-6f)
        {
            Velocity = Vector3.Zero;
            return;
        }

        var before = ground;
        bool isFree = Walk(new Vector3(now.X, 0, now.Y) * Time.Delta);
        Velocity = ((ground - before) with { Y = 0 }) / Time.Delta;
        LoseOrGainPatience(most);

        // It may have been pushed to a place from which its next corner cannot be reached in a straight line.
        if (!isFree && HasPath && !IsPathPending && !path.IsLink(next) && !Sees(path.Corners[next])) NavPlanner.Now.Ask(this);
    }

    /// <summary>The share of its speed that it may use. A long body turns first, except for its last step.</summary>
    float ShareOfPace(Vector2 wish)
    {
        const float fullPaceDegrees = 15, standingDegrees = 50, lastStep = 0.3f;
        if (RemainingDistance - stoppingDistance < lastStep) return 1;

        return 1 - Numbers.Share(fullPaceDegrees, standingDegrees, Numbers.Angle(Object.Forward with { Y = 0 }, new(wish.X, 0, wish.Y)));
    }

    /// <summary>Skips corners that it can pass directly.</summary>
    void ChooseCorner()
    {
        const float nearLink = 0.3f;
        float nearEnoughToLook = berth > 0 ? 0.5f : 3;
        float near = 0.05f + speed * Time.Delta / 2; // a step further, because it would hit the wall if it turned before the corner
        while (next < path.Corners.Count - 1)
        {
            var corner = path.Corners[next];
            float distance = Vector2.Distance(new(corner.X, corner.Z), new(ground.X, ground.Z));
            if (path.IsLink(next + 1))
            {
                if (distance > nearLink) return;
                Link = new(corner, path.Corners[next + 1]);
                IsOnLink = true;
                next++;
                return;
            }
            bool isOpen = distance <= nearEnoughToLook && Sees(path.Corners[next + 1]);
            if (distance > near && !isOpen) return;
            if (!isOpen) Walk(corner - ground); // just beside the corner it could stand before the wall that it goes round
            next++;
        }
    }

    bool Sees(Vector3 point)
    {
        var (here, cells) = (rect, map!.ToCells(ground));
        return map.Walk(ref here, ref cells, map.ToCells(point), areas, slides: false) && MathF.Abs(map.OnSurface(here, cells).Y - point.Y) < 1;
    }

    /// <summary>The velocity towards a point. It slows down at the end, and while it has to turn.</summary>
    Vector2 Toward(Vector3 point, float left)
    {
        var way = new Vector2(point.X - ground.X, point.Z - ground.Z);
        float length = way.Length();
        if (length < 1e-4f) return Vector2.Zero;

        float pace = MathF.Min(speed, MathF.Min(MathF.Sqrt(2 * acceleration * left), left / Time.Delta));
        if (turnsObject && !IsLong)
        {
            var forward = Object.Forward;
            float facing = Vector2.Dot(new Vector2(forward.X, forward.Z), way / length);
            pace *= 0.25f + 0.75f * MathF.Max(0, facing);
        }
        return way / length * pace;
    }

    /// <summary>An agent that is stuck tries to pass on one side, then on the other, and finally passes through.</summary>
    void LoseOrGainPatience(float wanted)
    {
        const float patience = 0.8f, secondsToSqueeze = 1;
        squeezesFor = MathF.Max(0, squeezesFor - Time.Delta);
        bool isBlocked = wanted > 0.2f && Velocity.Length() < wanted * 0.25f;
        blockedFor = MathF.Max(0, blockedFor + (isBlocked ? Time.Delta : -Time.Delta));
        if (blockedFor == 0) (sideways, triedSides) = (0, 0);
        else if (blockedFor > patience)
        {
            if (++triedSides > 2) (squeezesFor, triedSides) = (secondsToSqueeze, 0);
            sideways = sideways > 0 ? -1 : 1;
            blockedFor = patience / 2;
        }
    }

    void CrossLink()
    {
        if (IsStopped) return;

        var way = Link.End - ground;
        float step = MathF.Max(speed, 1) * Time.Delta;
        Velocity = way.Normalised() * speed;
        if (way.Length() <= step) CompleteLink();
        else ground += way.Normalised() * step;
    }

    void TurnObject()
    {
        const float turnRate = 9; // slower for the last degrees, so that it does not oscillate
        var way = !IsLong && Velocity.Length() > 0.3f ? Velocity : DesiredVelocity;
        var forward = Object.Forward;
        float turn = 0;
        if (way.Length() > 0.05f)
        {
            float wanted = MathF.Atan2(way.X, way.Z) - MathF.Atan2(forward.X, forward.Z);
            float most = angularSpeed * (MathF.PI / 180) * Time.Delta;
            turn = Math.Clamp(MathF.IEEERemainder(wanted, 2 * MathF.PI) * turnRate * Time.Delta, -most, most);
        }
        if (alignsUp && Object.Up.Y < 0.9999f) Object.Rotation = Turn.Look(forward with { Y = 0 });
        if (turn != 0) Object.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn) * Object.Rotation;
    }

    /// <summary>Steps aside for an agent that is too near.</summary>
    internal void GiveWay(Vector2 step)
    {
        if (map is null || IsOnLink) return;
        Walk(new(step.X, 0, step.Y));
        if (movesObject && Object.Position == leftAt) PlaceObject();
    }

    protected internal override void OnEnabled()
    {
        leftAt = Object.Position;
        map = null;
        Velocity = Vector3.Zero;
        DesiredVelocity = Vector3.Zero;
        TakePlace(Object.Position, enablingReach);
        Crowd.Now.Members.Add(this);
    }

    protected internal override void OnDisabled()
    {
        ClearPath();
        map = null;
        Crowd.Now.Members.Remove(this);
    }
}
