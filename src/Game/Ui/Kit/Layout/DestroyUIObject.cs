namespace PexloGames;

/// <summary>Destroys a part of the interface when a button is clicked.</summary>
public sealed class DestroyUIObject : Component
{
    public event EventHandler? ObjectDestroyed;

    [ByName]
    public void Destroy()
    {
        ObjectDestroyed?.Invoke(this, EventArgs.Empty);
        Objects.Destroy(Object);
    }
}
