namespace PexloGames;

/// <summary>A route that a dinosaur walks again and again.</summary>
[Unfinished("nobody makes routes")]
public class CustomPatrolBehaviour
{
    public List<CustomPatrolPoint> PatrolPoints { get; protected set; } = [];
    public CustomPatrolPoint? CurrentPatrolPoint { get; protected set; }

    /// <summary>It stands guard where it is.</summary>
    public bool RemainIdle { get; protected set; }

    int currentPatrolIndex;

    public CustomPatrolPoint GetNextPatrolPoint()
    {
        currentPatrolIndex = (currentPatrolIndex + 1) % PatrolPoints.Count;
        CurrentPatrolPoint = PatrolPoints[currentPatrolIndex];
        return CurrentPatrolPoint;
    }

    public void SetRemainIdle(bool idle) => RemainIdle = idle;
    public virtual void PlayerSpotted() { }
}
