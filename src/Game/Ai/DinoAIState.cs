namespace PexloGames;

/// <summary>What a dinosaur without a rider can be busy with.</summary>
public enum DinoAIState
{
    Patrolling, Aggressive, Attacking, Injured, Eating, MovingToPoint, FollowingPlayer, Alerted, Fleeing, MonitorState, ReturnToSpawnState,
}

public enum TamedState { Wild, Tamed }
