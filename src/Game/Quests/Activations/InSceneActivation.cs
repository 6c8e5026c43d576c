namespace PexloGames;

/// <summary>One change in a scene, made when a quest asks for it.</summary>
public abstract class InSceneActivation : Component
{
    public abstract void Activate(SceneReference sceneRef);
}
