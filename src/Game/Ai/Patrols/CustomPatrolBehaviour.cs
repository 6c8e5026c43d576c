namespace PexloGames;

/// <summary>A patrol route.</summary>
public partial class CustomPatrolBehaviour
{
    int currentPatrolIndex;

    protected CustomPatrolBehaviour() { }

    /// <summary>Follows the points of the section. With a single point the dinosaur stands guard there.</summary>
    public CustomPatrolBehaviour(CustomPatrolSection customPatrolSection)
    {
        Walk(customPatrolSection.dinoPatrolPoints);
        RemainIdle = PatrolPoints.Count < 2;
    }

    public IReadOnlyList<CustomPatrolPoint> PatrolPoints { get; private set; } = [];

    /// <summary>The point that it walks to or stands at.</summary>
    public CustomPatrolPoint? CurrentPatrolPoint { get => field.Alive(); private set; }

    /// <summary>True if it stays where it is.</summary>
    public bool RemainIdle { get; private set; }

    public CustomPatrolPoint GetNextPatrolPoint()
    {
        currentPatrolIndex = (currentPatrolIndex + 1) % PatrolPoints.Count;
        return CurrentPatrolPoint = PatrolPoints[currentPatrolIndex];
    }

    public void SetRemainIdle(bool idle) => RemainIdle = idle;

    /// <summary>True if whoever is seen has to begin again. Otherwise there is a fight.</summary>
    public virtual bool SendsBack => false;

    public virtual void PlayerSpotted() { }

    protected void Walk(IReadOnlyList<CustomPatrolPoint> points)
    {
        PatrolPoints = points;
        CurrentPatrolPoint = points[0];
    }
}
