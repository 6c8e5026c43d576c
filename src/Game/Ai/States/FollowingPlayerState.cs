namespace PexloGames;

/// <summary>Runs after the rider who leads it, and stops a little behind.</summary>
public sealed class FollowingPlayerState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.FollowingPlayer, animator, navMeshAgent)
{
    const float runSpeed = 6, FOLLOW_PLAYER_STOP_DISTANCE = 8;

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
        if (playerToFollow is { } player) navMeshAgent.Destination = player.Position;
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
}
