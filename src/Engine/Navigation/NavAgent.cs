using System.Numerics;

namespace Engine;

/// <summary>
/// Somebody who finds the way by itself and keeps clear of others. Switched on, it takes its place on the nearest walkable ground.
/// Positions are those of its object, which stands a base offset above the ground.
/// </summary>
public sealed partial class NavAgent : Component
{
    public int agentType;
    public AreaMask areas = Navigation.AllAreas;

    public float speed = 3.5f;
    /// <summary>Degrees per second.</summary>
    public float angularSpeed = 120;
    public float acceleration = 8;
    public float stoppingDistance;
    public float radius = 0.5f;

    /// <summary>From front to back, for a body that is not round. It needs room all along, and turns before it goes.</summary>
    public float length;

    /// <summary>How far the object stands above the ground, times its scale.</summary>
    public float baseOffset;

    public bool avoidsOthers = true;
    /// <summary>1 to 97. Those with a higher number make way.</summary>
    public int priority = 50;

    public bool movesObject = true;
    public bool turnsObject = true;
    /// <summary>Keeps the object upright.</summary>
    public bool alignsUp = true;

    /// <summary>It stops and stays stopped, but keeps its way.</summary>
    public bool IsStopped { get; set; }

    /// <summary>It stands where one can walk, and can be sent somewhere.</summary>
    public bool IsOnMesh => map is not null && IsActive && IsAlive;

    /// <summary>Setting it plans a way, which may take a few frames. A point that is not finite is refused.</summary>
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

    /// <summary>Where its present or last way leads.</summary>
    public Vector3 PathEnd { get; private set; }

    /// <summary>Along the way; nothing without one.</summary>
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

    public Vector3 Velocity { get; set; }

    /// <summary>How it would like to go, others considered.</summary>
    public Vector3 DesiredVelocity { get; private set; }

    /// <summary>Where the object belongs now. One that moves its object itself may run behind, and may write back where it is.</summary>
    public Vector3 NextPosition
    {
        get => IsOnMesh ? ground + Lift : Object.Position;
        set
        {
            if (Navigation.IsFinite(value)) TakePlace(value, enablingReach);
        }
    }

    /// <summary>The next corner of its way.</summary>
    public Vector3 SteeringTarget => (HasPath ? path.Corners[next] : ground) + Lift;

    /// <summary>It has come to a link. If nobody stops it, it crosses by itself.</summary>
    public bool IsOnLink { get; private set; }
    public LinkData Link { get; private set; }

    /// <summary>Goes a step without a way, and never off the walkable ground.</summary>
    public void Move(Vector3 step)
    {
        if (!CanDo("move")) return;
        if (movesObject && Object.Position != leftAt) TakePlace(Object.Position, enablingReach); // the game has put it elsewhere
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

    /// <summary>True if the way leads all there.</summary>
    public bool FindPath(Vector3 to, NavPath path)
    {
        path.Clear();
        return Navigation.IsFinite(to) && CanDo("find a way") && Navigation.FindPath(ground, to, path, new NavFilter(agentType, areas));
    }

    /// <summary>Takes a way that was found before.</summary>
    public bool Follow(NavPath path)
    {
        if (path.Status == PathStatus.Invalid || !CanDo("follow a way")) return false;

        NavPlanner.Now.Forget(this);
        destination = path.Corners[^1];
        Take(path);
        return true;
    }

    /// <summary>Tells that the game has brought it to the far side of its link.</summary>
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
