namespace PexloGames;

/// <summary>Raises events when the renderer beside it enters or leaves a camera's view.</summary>
public sealed class VisibilityDetector : Component, IVisibilityListener
{
    public event Action<bool>? VisibilityChanged;

    Renderer? shown;

    protected override void OnCreated() => shown = Object.Get<Renderer>();

    protected override void OnStarted() => VisibilityChanged?.Invoke(shown.Alive()?.IsVisible == true);

    void IVisibilityListener.OnBecameVisible() => VisibilityChanged?.Invoke(true);
    void IVisibilityListener.OnBecameInvisible() => VisibilityChanged?.Invoke(false);
}
