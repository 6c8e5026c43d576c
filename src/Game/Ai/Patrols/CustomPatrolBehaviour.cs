namespace PexloGames;

/// <summary>A patrol route.</summary>
public class CustomPatrolBehaviour
{
    int currentPatrolIndex;

    protected CustomPatrolBehaviour() { }

    /// <summary>Follows the points of the section. With a single point the dinosaur stands guard there.</summary>
    public CustomPatrolBehaviour(CustomPatrolSection customPatrolSection)
    {
        PatrolSection = customPatrolSection;
        Walk(customPatrolSection.dinoPatrolPoints);
        RemainIdle = PatrolPoints.Count < 2;
    }

    public IReadOnlyList<CustomPatrolPoint> PatrolPoints { get; private set; } = [];

    /// <summary>The point that it walks to or stands at.</summary>
    public CustomPatrolPoint? CurrentPatrolPoint { get => field.Alive(); private set; }

    /// <summary>Null on sneak missions.</summary>
    public CustomPatrolSection? PatrolSection { get => field.Alive(); }

    /// <summary>True if it stays where it is.</summary>
    public bool RemainIdle { get; private set; }

    public CustomPatrolPoint GetNextPatrolPoint()
    {
        currentPatrolIndex = (currentPatrolIndex + 1) % PatrolPoints.Count;
        return CurrentPatrolPoint = PatrolPoints[currentPatrolIndex];
    }

    public void SetRemainIdle(bool idle) => RemainIdle = idle;
    public virtual void PlayerSpotted() => PatrolSection?.PlayerSpotted();

    protected void Walk(IReadOnlyList<CustomPatrolPoint> points)
    {
        PatrolPoints = points;
        CurrentPatrolPoint = points[0];
    }
}
