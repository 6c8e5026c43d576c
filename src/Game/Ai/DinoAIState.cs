namespace PexloGames;

/// <summary>The states of a dinosaur's AI.</summary>
public enum DinoAIState
{
    Patrolling, Aggressive, Attacking, Injured, Eating, MovingToPoint, FollowingPlayer, Alerted, Fleeing, MonitorState, ReturnToSpawnState,
}

public enum TamedState { Wild, Tamed }
