namespace PexloGames;

/// <summary>Marks whom the player aims at.</summary>
[Unfinished("marks nobody")]
public sealed class TargetOverlayAssigner : Component
{
    public void Initialize(Rider rider) { }
}
