namespace PexloGames;

/// <summary>Bends the grass around the player.</summary>
[Unfinished("the grass stands still")]
public sealed class GrassCollider : Component
{
    public float radius = 0.5f;

    public void ResetRadius() => radius = 0.5f;
}
