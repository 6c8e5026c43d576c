namespace PexloGames;

/// <summary>Raises events when the renderer beside it enters or leaves a camera's view.</summary>
public sealed class VisibilityDetector : Component, IVisibilityListener
{
    public Signal<bool> VisibilityChanged { get; } = new();

    Renderer? shown;

    protected override void OnCreated() => shown = Object.Get<Renderer>();

    protected override void OnStarted() => VisibilityChanged.Raise(shown.Alive()?.IsVisible == true);

    void IVisibilityListener.OnBecameVisible() => VisibilityChanged.Raise(true);
    void IVisibilityListener.OnBecameInvisible() => VisibilityChanged.Raise(false);
}
