namespace PexloGames;

public partial class PlayerScreen
{
    /// <summary>Moves the view from above to an object, if that is what the player sees.</summary>
    public abstract void LookFromAboveAt(SceneObject thing);
}
