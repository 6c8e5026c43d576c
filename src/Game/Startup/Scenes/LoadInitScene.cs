namespace PexloGames;

/// <summary>The first thing of the game: it brings in the scene that makes the lasting services.</summary>
public sealed class LoadInitScene : Component
{
    protected override void OnStarted() => Scenes.Load(SceneNames.INIT_SCENE);
}
