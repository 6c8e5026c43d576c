namespace PexloGames;

/// <summary>One change in a scene, made when a quest asks for it.</summary>
public abstract class InSceneActivation : Component
{
    /// <summary>When all has been seen, it lets the talk of the present quests begin.</summary>
    public virtual bool LeadsToTalk => false;

    public abstract void Activate(SceneReference sceneRef);
}
