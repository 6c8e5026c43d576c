namespace PexloGames;

/// <summary>Lets an animal walk, jump and rest as its agent finds the way.</summary>
[Unfinished("it does not move")]
public class AnimalMovement : Component
{
    public void JumpOverObstacle(Vector3 jumpStart, Vector3 jumpEnd) { }
}
