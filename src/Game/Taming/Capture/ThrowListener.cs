namespace PexloGames;

/// <summary>Hears from the rider's clip when his hand lets go.</summary>
public sealed class ThrowListener : Component
{
    public event Action? OnReachedThrowFrame;

    [ByName] public void ReachedThrowFrame() => OnReachedThrowFrame?.Invoke();
}
