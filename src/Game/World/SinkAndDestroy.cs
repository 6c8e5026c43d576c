namespace PexloGames;

/// <summary>Lets a body sink into the ground.</summary>
[Unfinished("it is gone at once")]
public sealed class SinkAndDestroy : Component
{
    public void Sink(Action onSunk)
    {
        if (Object.IsActive) onSunk();
    }
}
