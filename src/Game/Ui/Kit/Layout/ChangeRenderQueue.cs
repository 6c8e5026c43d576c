namespace PexloGames;

/// <summary>Draws an object earlier or later than its distance would.</summary>
public sealed class ChangeRenderQueue : Component
{
    public int renderQueueValue = 5000;
    public bool includeChildren = true;

    [ByName]
    public void ChangeQueue(int renderValue) => Object.ChangeRenderQueue(renderValue, includeChildren);

    protected override void OnCreated() => ChangeQueue(renderQueueValue);
}
