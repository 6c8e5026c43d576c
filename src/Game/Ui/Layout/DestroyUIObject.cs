namespace PexloGames;

/// <summary>Lets a button remove a part of the interface.</summary>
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
