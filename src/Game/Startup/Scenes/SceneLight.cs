namespace PexloGames;

/// <summary>A sun that is on only while the player is in its scene.</summary>
public sealed class SceneLight : Component
{
    public SceneReference scene = new();
    public Sun lightRef = null!;

    protected override void OnStarted() => Hear(Scenes.ActiveChanged, Follow);

    void Follow(Scene old, Scene now) => lightRef.Enabled = now.Path == scene.ScenePath;
}
