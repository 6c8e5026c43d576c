namespace PexloGames;

/// <summary>An object that is used again instead of destroyed: it is switched off until it is needed.</summary>
public class PoolObject : Component
{
    /// <summary>Called when the object is taken from the pool. It must behave as if it were new.</summary>
    public virtual void OnObjectReuse() { }

    protected void Destroy() => Object.ActiveSelf = false;
}
