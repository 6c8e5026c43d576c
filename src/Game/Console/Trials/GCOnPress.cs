namespace PexloGames;

/// <summary>A button that runs the garbage collection.</summary>
public sealed class GCOnPress : Component
{
    public void Collect() => BobTheGarbo.CollectGarbage();

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(Collect);
}
