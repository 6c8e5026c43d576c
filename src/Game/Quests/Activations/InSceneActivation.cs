namespace PexloGames;

/// <summary>An activation that is a component in a scene. <see cref="InSceneRefActivation"/> runs it.</summary>
public abstract class InSceneActivation : Component
{
    /// <summary>True if it starts the talk of the current group when it is over.</summary>
    public virtual bool LeadsToTalk => false;

    public abstract void Activate(SceneReference sceneRef);
}
