namespace PexloGames;

/// <summary>Runs first: it loads the scene with the services that live as long as the game.</summary>
public sealed class LoadInitScene : Component
{
    protected override void OnStarted() => Scenes.Load(SceneNames.INIT_SCENE);
}
