namespace PexloGames;

public partial class CustomPatrolBehaviour
{
    /// <summary>Who is told when the player is seen. Null if nobody sends him back.</summary>
    public virtual CustomPatrolSection? PatrolSection => null;
}
