namespace PexloGames;

/// <summary>Shows the way to what the player looks for.</summary>
[Unfinished("it shows no way")]
public sealed class DrawNavPath : Component
{
    /// <summary>Where the way leads.</summary>
    public SceneObject? Target { get => field.Alive(); private set; }
    public bool IsDrawing { get; private set; }

    public void DrawPath(SceneObject destination) => (Target, IsDrawing) = (destination, true);
    public void StopDisplayNavPath() => IsDrawing = false;
}
