namespace PexloGames;

/// <summary>Holds the sign that follows the player's dinosaur while it eats.</summary>
public sealed class MainHorseFoodUIUnit : Component
{
    public UIFollowTarget? mainHorseFoodUIFollow;
    public SceneObject? mainHorseFoodBackground;
}
