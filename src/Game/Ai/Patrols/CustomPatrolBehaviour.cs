namespace PexloGames;

/// <summary>A route that a dinosaur walks again and again.</summary>
public class CustomPatrolBehaviour
{
    int currentPatrolIndex;

    protected CustomPatrolBehaviour() { }

    /// <summary>Along the points of its section. With only one, it stands guard there.</summary>
    public CustomPatrolBehaviour(CustomPatrolSection customPatrolSection)
    {
        PatrolSection = customPatrolSection;
        Walk(customPatrolSection.dinoPatrolPoints);
        RemainIdle = PatrolPoints.Count < 2;
    }

    public IReadOnlyList<CustomPatrolPoint> PatrolPoints { get; private set; } = [];

    /// <summary>To which it walks, or where it stands.</summary>
    public CustomPatrolPoint? CurrentPatrolPoint { get => field.Alive(); private set; }

    /// <summary>Sneak missions have none of this kind.</summary>
    public CustomPatrolSection? PatrolSection { get => field.Alive(); }

    /// <summary>It stays where it is.</summary>
    public bool RemainIdle { get; private set; }

    public CustomPatrolPoint GetNextPatrolPoint()
    {
        currentPatrolIndex = (currentPatrolIndex + 1) % PatrolPoints.Count;
        return CurrentPatrolPoint = PatrolPoints[currentPatrolIndex];
    }

    public void SetRemainIdle(bool idle) => RemainIdle = idle;
    public virtual void PlayerSpotted() => PatrolSection?.PlayerSpotted();

    protected void Walk(IReadOnlyList<CustomPatrolPoint> points) => (PatrolPoints, CurrentPatrolPoint) = (points, points[0]);
}
