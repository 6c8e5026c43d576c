namespace PexloGames;

/// <summary>Shows over a wild dinosaur how alarmed it is.</summary>
[Unfinished("it shows nothing")]
public sealed class ThreatOverlay : Component
{
    public void Initialize(Dino dino) { }
    public void ResetOverlay() { }
    public void DestroyOverlay() => Objects.Destroy(Object);
}
