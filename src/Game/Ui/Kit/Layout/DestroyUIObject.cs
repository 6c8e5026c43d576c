namespace PexloGames;

/// <summary>Destroys a part of the interface when a button is clicked.</summary>
public sealed class DestroyUIObject : Component
{
    public Signal<object?, EventArgs> ObjectDestroyed { get; } = new();

    [ByName]
    public void Destroy()
    {
        ObjectDestroyed.Raise(this, EventArgs.Empty);
        Objects.Destroy(Object);
    }
}
