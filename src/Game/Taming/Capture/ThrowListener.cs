namespace PexloGames;

/// <summary>Receives the event at which the throwing animation releases the canister.</summary>
public sealed class ThrowListener : Component
{
    public Signal OnReachedThrowFrame { get; } = new();

    [ByName] public void ReachedThrowFrame() => OnReachedThrowFrame.Raise();
}
