namespace PexloGames;

/// <summary>Draws a model in front of some widgets and behind others.</summary>
public sealed class RenderQueueManager : Component
{
    public int renderQueueValue = 3007;
    public bool includeChildren = true;

    [ByName]
    public void ChangeQueue(int renderValue) => Object.ChangeRenderQueue(renderValue, includeChildren);

    protected override void OnCreated() => ChangeQueue(renderQueueValue);
}
