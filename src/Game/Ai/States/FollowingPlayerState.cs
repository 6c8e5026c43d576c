namespace PexloGames;

/// <summary>Follows the player and stops where he can see it, ahead of him and to one side.</summary>
public sealed class FollowingPlayerState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.FollowingPlayer, animator, navMeshAgent)
{
    const float runSpeed = 6, FOLLOW_PLAYER_STOP_DISTANCE = 8;

    /// <summary>From further away it comes at a gallop, because he waits for it.</summary>
    const float farAway = 14;

    const float distanceAhead = 5, distanceAside = 5.5f, arrivalDistance = 1;

    float gallop;
    bool isThere;

    public SceneObject? playerToFollow { get => field.Alive(); set; }

    /// <summary>True if the AI is disabled as soon as the dinosaur has arrived.</summary>
    public bool isOneTimeFollow { get; set; }

    public override void StartState()
    {
        gallop = MathF.Max(runSpeed, dinoTransform.Get<Dino>()?.movementProfile.groundMoveSpeed ?? runSpeed);
        navMeshAgent.speed = runSpeed;
        isThere = false;
        navMeshAgent.Enabled = true;
        navMeshAgent.IsStopped = false;
        navMeshAgent.ResetPathIfEnabled();
    }

    public override void StateUpdate()
    {
        dinoAI.UpdateMovingAnimParameters();
        if (playerToFollow is { } player) Follow(player);
        else dinoAI.StopAnimatorMoving();
        if (!isOneTimeFollow || !dinoAI.HasFinishedMoving()) return;

        StateEnd();
        dinoAI.DisableDinoAI();
    }

    public override void StateEnd()
    {
        isOneTimeFollow = false;
        playerToFollow = null;
    }

    /// <summary>Once it has arrived it waits, even if the player turns the camera.</summary>
    void Follow(SceneObject player)
    {
        float distance = Distance(player.Position);
        if (isThere && distance < FOLLOW_PLAYER_STOP_DISTANCE + distanceAhead) return;

        navMeshAgent.speed = distance > farAway ? gallop : runSpeed;
        bool isFree = FindPlaceInView(player, out var place);
        navMeshAgent.stoppingDistance = isFree ? arrivalDistance : FOLLOW_PLAYER_STOP_DISTANCE;
        navMeshAgent.Destination = isFree ? place : player.Position;
        isThere = Distance(navMeshAgent.Destination) <= navMeshAgent.stoppingDistance + arrivalDistance
            && Navigation.IsStraight(navMeshAgent.Object.Position, navMeshAgent.Destination, navMeshAgent.areas); // otherwise a fence or another obstacle lies between them
    }

    float Distance(Vector3 to) => ((to - navMeshAgent.Object.Position) with { Y = 0 }).Length();

    /// <summary>Prefers the side from which the dinosaur comes. Returns false if both sides are blocked.</summary>
    bool FindPlaceInView(SceneObject player, out Vector3 place)
    {
        var view = Camera.Main.Alive()?.Object ?? player;
        Vector3 ahead = (view.Forward with { Y = 0 }).Normalised(), right = (view.Right with { Y = 0 }).Normalised();
        float side = MathF.CopySign(distanceAside, Vector3.Dot(navMeshAgent.Object.Position - player.Position, right));
        foreach (float aside in (ReadOnlySpan<float>)[side, -side])
        {
            var beside = player.Position + ahead * distanceAhead + right * aside; // on a slope the ground lies elsewhere
            if (Navigation.IsStraight(player.Position, beside, navMeshAgent.areas, out place)) return true;
        }
        place = default;
        return false;
    }
}
