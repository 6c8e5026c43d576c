namespace PexloGames;

/// <summary>A thing that is used again and again. It goes by being switched off.</summary>
public class PoolObject : Component
{
    /// <summary>It was taken out again and should be as new.</summary>
    public virtual void OnObjectReuse() { }

    protected void Destroy() => Object.ActiveSelf = false;
}
