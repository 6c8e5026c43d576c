namespace PexloGames;

/// <summary>Leads taps on the world to what lies under them.</summary>
[Unfinished("taps reach nothing")]
public sealed class RaycastForInteractables : Component
{
    public event Action<RayHit>? UnhandledRaycastHit { add { } remove { } }
    public event Action<RayHit>? HandledRaycastHit { add { } remove { } }
}
