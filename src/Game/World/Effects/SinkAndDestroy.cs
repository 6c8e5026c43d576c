namespace PexloGames;

/// <summary>Lets a dead body sink into the ground and destroys it.</summary>
public sealed class SinkAndDestroy : Component
{
    public float destroyTime = 5;

    /// <summary>Units per second.</summary>
    public float sinkSpeed = 1;
    public float sinkDelay = 2;

    /// <summary>Raised just before the object is destroyed.</summary>
    public EventHandler? Destroyed { get; set; }

    public void SinkAndDestroyObj() => Start(Sinking(() =>
    {
        Destroyed?.Invoke(this, EventArgs.Empty);
        Objects.Destroy(Object);
    }));

    public void Sink(Action? onSunk)
    {
        if (Object.IsActive) Start(Sinking(onSunk));
    }

    IEnumerator<Wait> Sinking(Action? onSunk)
    {
        yield return Wait.Seconds(sinkDelay);
        for (float elapsed = 0; elapsed < destroyTime; elapsed += Time.Delta)
        {
            Object.Position -= Vector3.UnitY * sinkSpeed * Time.Delta;
            yield return Wait.NextFrame;
        }
        onSunk?.Invoke();
    }
}
