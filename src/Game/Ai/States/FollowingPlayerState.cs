namespace PexloGames;

/// <summary>Runs after the rider who leads it, and stops a little behind him, at his side.</summary>
public sealed class FollowingPlayerState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.FollowingPlayer, animator, navMeshAgent)
{
    const float runSpeed = 6, FOLLOW_PLAYER_STOP_DISTANCE = 8;
    const float aimsAhead = 7, aimsAside = 6, seenFromSide = 0.4f;

    public SceneObject? playerToFollow { get => field.Alive(); set; }

    /// <summary>Its mind goes off as soon as it is there.</summary>
    public bool isOneTimeFollow { get; set; }

    public override void StartState()
    {
        navMeshAgent.speed = runSpeed;
        navMeshAgent.stoppingDistance = FOLLOW_PLAYER_STOP_DISTANCE;
        navMeshAgent.Enabled = true;
        navMeshAgent.IsStopped = false;
        navMeshAgent.ResetPathIfEnabled();
    }

    public override void StateUpdate()
    {
        dinoAI.UpdateMovingAnimParameters();
        if (playerToFollow is { } player) navMeshAgent.Destination = AimBeside(player);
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

    /// <summary>Right behind him it would stand in the camera. Where the way is narrow it has no choice.</summary>
    Vector3 AimBeside(SceneObject player)
    {
        var facing = player.Get<Rider>()?.riderAnim.Object ?? player;
        var toDino = navMeshAgent.Object.Position - player.Position;
        if (Vector3.Dot(toDino, facing.Forward) > 0) return player.Position;

        // Seen from the side, he has it on his far side.
        float across = Camera.Main.Alive() is { } eye ? Vector3.Dot(eye.Object.Forward, facing.Right) : 0;
        float side = MathF.Abs(across) > seenFromSide ? across : Vector3.Dot(toDino, facing.Right);
        var beside = player.Position + facing.Forward * aimsAhead + facing.Right * MathF.CopySign(aimsAside, side);
        return Navigation.IsStraight(player.Position, beside, navMeshAgent.areas) ? beside : player.Position;
    }
}
