/*
 * Drives a dinosaur away from one rider in stretches. Initialize, not the empty StartState, sets
 * the rider, the health handler and the hurry, and picks the first point; StateEnd undoes the
 * handler and the hurry. StateUpdate picks the next point shortly before the present one is
 * reached, until the rider is gone or beyond the chase distance. GetFleePoint supplies the points,
 * and FleeOrAttack turns to AttackRider if there is none and he is near.
 */
namespace PexloGames;

/// <summary>Flees from a player until he is far away. It fights if it is hurt or has no way to go.</summary>
public sealed class FleeState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Fleeing, animator, navMeshAgent)
{
    const float searchAngle = 90, nearlyThere = 3, stepReach = 1, highestStep = 10, deepestDrop = 100;
    const int rayDensity = 5, numRays = 2 * rayDensity + 3;
    /// <summary>
    /// This gives 90 * 0.5 / 6 = 7.5 degrees between neighbouring directions, of which numRays
    /// allows 13.
    /// </summary>
    const float angleBetweenRays = searchAngle * 0.5f / (rayDensity + 1);

    static readonly LayerMask ground = LayerMask.Of("Terrain", "floor");

    readonly NavFilter filter = navMeshAgent.CreateQueryFilter();

    Rider? rider { get => field.Alive(); set; }

    /// <summary>True while the player strikes at it. It stops, or his jaws would close far behind it.</summary>
    bool IsCaught => rider?.targetActionAI is { performingAction: true, target: { } prey } && prey.Transform == dinoTransform;

    public void Initialize(Rider rider)
    {
        this.rider = rider;
        dinoAI.Hear(dinoAI.battleEntity.OnHealthChanged, AttackRider);
        dinoAI.Hurry(true);
        FleeOrAttack(rider);
    }

    public override void StartState() { }

    public override void StateUpdate()
    {
        dinoAI.UpdateMovingAnimParameters();
        // Asked first, so that a stunned or caught dinosaur neither picks a new point nor leaves
        // the state here.
        if (dinoAI.battleEntity.Stunned || dinoAI.battleEntity.HasBuff(Buff.FreezeCasting) || IsCaught) navMeshAgent.ResetPathIfEnabled();
        else if (rider is not { } hunter) dinoAI.StartPatrolling();
        else if (SquareDistance(hunter) > dinoAI.chaseDistanceSqrd) dinoAI.StartGoBackToSpawnState(hunter);
        else if (navMeshAgent.HasArrived(nearlyThere)) FleeOrAttack(hunter);
    }

    public override void StateEnd()
    {
        dinoAI.Unhear(dinoAI.battleEntity.OnHealthChanged, AttackRider);
        dinoAI.Hurry(false);
    }

    /// <summary>
    /// Without threatCreatureProps the comparison with null is false, so a dinosaur that finds no
    /// point does not attack from here.
    /// </summary>
    void FleeOrAttack(Rider hunter)
    {
        if (GetFleePoint(hunter, out var place))
        {
            navMeshAgent.Enabled = true;
            navMeshAgent.IsStopped = false;
            navMeshAgent.Destination = place;
        }
        else if (SquareDistance(hunter) < dinoAI.threatCreatureProps?.ReactDistanceSqrd) AttackRider();
    }

    /// <summary>Only one dinosaur at a time attacks like this.</summary>
    void AttackRider()
    {
        if (!dinoAI.CanAttack || rider is not { IsAttacked: false } hunter) return;

        Debug.Log(dinoTransform.Name + " Is starting to attack!!!");
        dinoAI.StartAttacking(hunter, false);
    }

    /// <summary>Finds a point away from the player. Directions are tried alternately to both sides, further and further aside.</summary>
    bool GetFleePoint(Rider hunter, out Vector3 result)
    {
        // Height is dropped, so a rider on a slope above does not tilt the direction into the
        // ground.
        var away = ((dinoTransform.Position - hunter.Object.Position) with { Y = 0 }).Normalised();
        for (int i = 0; i < numRays; i++)
        {
            // For i = 0, 1, 2, 3 this gives -7.5, 7.5, -15 and 15 degrees, and for the last, i =
            // 12, it gives -52.5.
            float degrees = (i % 2 == 0 ? -1 : 1) * (i / 2 + 1) * angleBetweenRays;
            var way = Vector3.Transform(away, Turn.Yaw(degrees));
            var from = dinoTransform.Position + dinoTransform.Up;
            if (Physics.Ray(from, way, out _, dinoAI.fleeRecalculateDis, dinoAI.fleeRaycastLayerMask, TriggerRule.Ignore)) continue;
            if (TryGetPointOnNavAgent(dinoTransform.Position + way * dinoAI.fleeRecalculateDis, out result)) return true;
        }
        result = default;
        return false;
    }

    bool TryGetPointOnNavAgent(Vector3 checkPos, out Vector3 result)
    {
        result = dinoTransform.Position;
        // The ray starts 10 above the point and goes down 100, so ground from 10 above to 90 below
        // it counts. A navigable place must then lie within 1 of the hit.
        return Physics.Ray(checkPos + Vector3.UnitY * highestStep, -Vector3.UnitY, out var hit, deepestDrop, ground)
            && Navigation.Sample(hit.Point, out result, stepReach, filter);
    }

    float SquareDistance(Rider hunter) => Vector3.DistanceSquared(hunter.Object.Position, dinoTransform.Position);
}
