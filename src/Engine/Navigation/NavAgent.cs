using System.Numerics;

namespace Engine;

/// <summary>Somebody who finds the way by itself and keeps clear of others. Switched on, it takes its place on the nearest walkable ground.</summary>
[Unfinished("stands still")]
public sealed class NavAgent : Component
{
    public int agentType;
    public int areas = Navigation.AllAreas;

    public float speed = 3.5f;
    /// <summary>Degrees per second.</summary>
    public float angularSpeed = 120;
    public float acceleration = 8;
    public float stoppingDistance;
    public float radius = 0.5f;
    public float height = 2;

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

    public bool IsOnMesh => false;

    /// <summary>Setting it plans a way, which may take a few frames. A point that is not finite is refused.</summary>
    public Vector3 Destination { get; set; }

    public bool HasPath => false;
    public bool IsPathPending => false;
    public Vector3 PathEnd => Object.Position;
    public float RemainingDistance => 0;
    public Vector3 Velocity { get; set; }
    public Vector3 DesiredVelocity => default;

    /// <summary>Where the object belongs now. One that moves its object itself may run behind, and may write back where it is.</summary>
    public Vector3 NextPosition { get; set; }

    /// <summary>The next corner of its way.</summary>
    public Vector3 SteeringTarget => Object.Position;

    public bool IsOnLink => false;
    public LinkData Link => default;

    /// <summary>Goes a step without a way, and never off the walkable ground.</summary>
    public void Move(Vector3 step) { }

    public bool Warp(Vector3 to) => false;

    public void ResetPath() { }

    /// <summary>True if the way leads all there.</summary>
    public bool FindPath(Vector3 to, NavPath path) => false;

    /// <summary>Takes a way that was found before.</summary>
    public bool Follow(NavPath path) => false;

    /// <summary>Tells that the game has brought it to the far side of its link.</summary>
    public void CompleteLink() { }
}
