namespace PexloGames;

/// <summary>A button that frees the memory nobody uses.</summary>
public sealed class GCOnPress : Component
{
    public void Collect() => BobTheGarbo.CollectGarbage();

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(Collect);
}
