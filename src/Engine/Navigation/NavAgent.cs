using System.Numerics;

namespace Engine;

/// <summary>
/// Finds paths and avoids others while it walks. When it is enabled, it moves to the nearest walkable ground. Positions are those of its
/// object, which is above the ground by the base offset.
/// </summary>
public sealed partial class NavAgent : Component
{
    public int agentType;
    public AreaMask areas = Navigation.AllAreas;

    public float speed = 3.5f;
    /// <summary>In degrees per second.</summary>
    public float angularSpeed = 120;
    public float acceleration = 8;
    public float stoppingDistance;
    public float radius = 0.5f;

    /// <summary>The length of a body that is not round. It needs space for all of it, and turns before it walks.</summary>
    public float length;

    /// <summary>Its paths keep that far from corners, where there is room, because somebody wider follows it.</summary>
    public float berth;

    /// <summary>The height of the object above the ground, before its scale is applied.</summary>
    public float baseOffset;

    public bool avoidsOthers = true;
    /// <summary>From 1 to 97. Agents with a higher number step aside.</summary>
    public int priority = 50;

    public bool movesObject = true;
    public bool turnsObject = true;
    /// <summary>True if the object is kept upright.</summary>
    public bool alignsUp = true;

    /// <summary>Stops the agent without deleting its path.</summary>
    public bool IsStopped { get; set; }

    /// <summary>True if it is on walkable ground, so that it can be given a destination.</summary>
    public bool IsOnMesh => map is not null && IsActive && IsAlive;

    /// <summary>Setting it starts the search for a path, which may take several frames. Infinite points are ignored.</summary>
    public Vector3 Destination
    {
        get => destination;
        set
        {
            if (!Navigation.IsFinite(value) || !CanDo("find a way")) return;
            destination = value;
            NavPlanner.Now.Ask(this);
        }
    }

    public bool HasPath => next < path.Corners.Count;
    public bool IsPathPending { get; internal set; }
    public PathStatus PathStatus => path.Status;

    /// <summary>The end of the current or last path.</summary>
    public Vector3 PathEnd { get; private set; }

    /// <summary>The distance along the path; 0 without one.</summary>
    public float RemainingDistance
    {
        get
        {
            if (!HasPath) return 0;

            float distance = Vector3.Distance(ground, path.Corners[next]);
            for (int i = next + 1; i < path.Corners.Count; i++) distance += Vector3.Distance(path.Corners[i - 1], path.Corners[i]);
            return distance;
        }
    }

    /// <summary>
    /// True if it is as near to its destination as it stops, or nearer than this. It comes to rest a little before that, so nobody else should
    /// compare these distances. Also true without a path.
    /// </summary>
    public bool HasArrived(float near = 0) => !IsPathPending && RemainingDistance <= MathF.Max(stoppingDistance + arrived, near);

    public Vector3 Velocity { get; set; }

    /// <summary>The velocity that it wants, after avoiding others.</summary>
    public Vector3 DesiredVelocity { get; private set; }

    /// <summary>
    /// The position that the object should have. Code that moves the object itself may follow later, and can set its actual position here.
    /// </summary>
    public Vector3 NextPosition
    {
        get => IsOnMesh ? ground + Lift : Object.Position;
        set
        {
            if (Navigation.IsFinite(value)) TakePlace(value, enablingReach);
        }
    }

    /// <summary>The next corner of the path.</summary>
    public Vector3 SteeringTarget => (HasPath ? path.Corners[next] : ground) + Lift;

    /// <summary>True if it has reached a link. By default it crosses it by itself.</summary>
    public bool IsOnLink { get; private set; }
    public LinkData Link { get; private set; }

    /// <summary>Moves without a path, and never leaves the walkable ground.</summary>
    public void Move(Vector3 step)
    {
        if (!CanDo("move")) return;
        if (movesObject && Object.Position != leftAt) TakePlace(Object.Position, enablingReach); // other code has moved it
        if (!Stands()) return;

        Walk(AlongBorder(step));
        PlaceObject();
    }

    public bool Warp(Vector3 to)
    {
        if (!Navigation.IsFinite(to) || !IsActive || !TakePlace(to, warpReach)) return false;

        ClearPath();
        Velocity = Vector3.Zero;
        if (movesObject) PlaceObject();
        return true;
    }

    public void ResetPath()
    {
        if (CanDo("forget its way")) ClearPath();
    }

    /// <summary>Returns true if the path reaches the destination.</summary>
    public bool FindPath(Vector3 to, NavPath path)
    {
        path.Clear();
        return Navigation.IsFinite(to) && CanDo("find a way") && Navigation.FindPath(ground, to, path, new NavFilter(agentType, areas));
    }

    /// <summary>Uses a path that was found before.</summary>
    /// <param name="withBerth">Leads it as far from corners as a path of its own.</param>
    public bool Follow(NavPath path, bool withBerth = false)
    {
        if (path.Status == PathStatus.Invalid || !CanDo("follow a way")) return false;

        NavPlanner.Now.Forget(this);
        destination = path.Corners[^1];
        if (withBerth) path.KeepAway(map!, areas, berth);
        Take(path);
        return true;
    }

    /// <summary>Call it when the object has reached the other end of the link.</summary>
    public void CompleteLink()
    {
        if (!IsOnLink) return;

        IsOnLink = false;
        next++;
        TakePlace(Link.End, enablingReach);
    }

    bool CanDo(string what)
    {
        if (!IsOnMesh && Log.IsNews(Id, what)) Log.Warning($"{Object.Path}: the agent cannot {what} while it is off or not on walkable ground", this);
        return IsOnMesh;
    }
}
