namespace PexloGames;

/// <summary>Calls the dinosaur that was ridden last. If it is far away, it is first moved to a place near the player and comes running from there.</summary>
public sealed class RiderWhistle(Rider rider)
{
    public const float TAP_VIEW_RADIUS = 30, DIRECTIONAL_VIEW_RADIUS = 30;

    const float ringWidth = 5;
    const int fullTurn = 360, stepsBetweenWays = 10;

    /// <summary>If a path is longer than this multiple of the direct distance, it leads round a fence or a river.</summary>
    const float detour = 1.6f;

    readonly NavPath path = new();
    Vector3[] corners = [];

    /// <summary>Waits to tell the player that it has come.</summary>
    Routine? arrival;

    public void Whistle()
    {
        if (rider.lastMountedDino is not { dinoPositionStatus: Dino.DinoPositionStatus.isInWild, Dead: false } dino || dino.Owner != rider) return;
        if (rider.MountedDino is not null || rider.followingDino is not null) return;

        rider.joyPawn.animator.Play("Whistle");
        bool isFar = CheckStatusToWarp(rider.Object, dino.Object.Position)
            || LengthOfWay(dino.Object.Position, rider.Object.Position, rider.riderNavAgent) > TAP_VIEW_RADIUS * detour; // a river may lie between them
        var place = isFar
            ? FindValidateTeleportPos(rider.riderNavAgent, TAP_VIEW_RADIUS, rider.Object, GetTargetStandTerrain(rider.Object.Position + Vector3.UnitY))
            : default;
        if (!IsFinite(place))
        {
            Debug.Log("Can't find available space to teleport the dino.");
            Tell.Player("Your dinosaur can't get here");
            return;
        }
        rider.StartLeading(dino); // before moving it, because a waiting dinosaur's agent is disabled
        if (isFar) dino.AI?.navMeshAgent.Alive()?.Warp(StandingRoom.For(dino, place).Nearest(place, dino.Object.Rotation).Place);
        Tell.Player("Your dinosaur is on its way");
        rider.Stop(arrival);
        arrival = rider.After(Wait.Until(() => rider.followingDino != dino || OwnMount.CanMount && PlayerScreen.IsPlayerInWorld), () =>
        {
            if (rider.followingDino == dino) Tell.Player("Get on your dinosaur with {Mount}", static () => !OwnMount.CanMount);
        });
    }

    /// <summary>True if a dinosaur that is on its way already, or went along with him, has fallen far behind.</summary>
    public bool HasLostFollower
    {
        get
        {
            const float farthest = TAP_VIEW_RADIUS + 2 * ringWidth;
            return rider.followingDino is { } dino && dino == rider.lastMountedDino && Vector3.Distance(dino.Object.Position, rider.Object.Position) >= farthest;
        }
    }

    /// <summary>Calls a dinosaur anew that has fallen far behind. Returns false if there is none.</summary>
    public bool CallAgain()
    {
        if (!HasLostFollower) return false;

        rider.StopLeading();
        Whistle();
        return true;
    }

    /// <summary>True if the dinosaur is too far away to walk.</summary>
    public bool CheckStatusToWarp(SceneObject transform, Vector3 targetPos) =>
        Vector3.Distance(transform.Position, targetPos) > MathF.Min(TAP_VIEW_RADIUS, DIRECTIONAL_VIEW_RADIUS);

    public Terrain? GetTargetStandTerrain(Vector3 targetPos) => TerrainUtility.GetTargetStandTerrain(targetPos, float.PositiveInfinity);

    /// <summary>
    /// Returns a reachable point on a circle around the centre, and prefers one without a long detour. The search starts on the right
    /// side of the view. If there is none, the result is infinite.
    /// </summary>
    public Vector3 FindValidateTeleportPos(NavAgent agent, float radius, SceneObject? center, Terrain? standTerrain)
    {
        var nowhere = new Vector3(float.PositiveInfinity);
        if (center.Alive() is not { Position: var middle } || standTerrain.Alive() is not { } ground) return nowhere;

        float heading = PlayerScreen.Instance?.mainCamera is { } camera ? Turn.Angles(camera.Object.Rotation).Y : 0;
        float distance = Chance.Range(radius - ringWidth, radius + ringWidth);
        var first = nowhere;
        for (int step = 0; step <= fullTurn; step++)
        {
            var (sine, cosine) = MathF.SinCos((heading + step) * (MathF.PI / 180));
            var candidate = new Vector3(middle.X + distance * cosine, 0, middle.Z - distance * sine);
            candidate.Y = ground.HeightAt(candidate) + ground.Object.Position.Y;
            bool mayBeFirst = !IsFinite(first);
            if (!mayBeFirst && step % stepsBetweenWays != 0 || !ValidateTeleportPos(agent, candidate)) continue;

            if (IsShortWay(middle, candidate, agent)) return candidate;
            if (mayBeFirst) first = candidate;
        }
        return first;
    }

    bool IsShortWay(Vector3 from, Vector3 to, NavAgent agent) => LengthOfWay(from, to, agent) < Vector3.Distance(from, to) * detour;

    /// <summary>Infinite if there is none.</summary>
    float LengthOfWay(Vector3 from, Vector3 to, NavAgent agent) =>
        Navigation.FindPath(from, to, path, agent.CreateQueryFilter()) ? path.PathLength(ref corners) : float.PositiveInfinity;

    public bool ValidateTeleportPos(NavAgent agent, Vector3 targetPos) =>
        IsFinite(targetPos) && Navigation.CanReach(agent.Object.Position, targetPos, agent.CreateQueryFilter());

    static bool IsFinite(Vector3 point) => float.IsFinite(point.X) && float.IsFinite(point.Y) && float.IsFinite(point.Z);
}
