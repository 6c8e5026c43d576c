namespace PexloGames;

/// <summary>Stays where it is when what it hung on moves away.</summary>
public sealed class CameraDeparent : Component
{
    protected override void OnStarted() => Object.SetParent(null);
}
