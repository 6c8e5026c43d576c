/*
 * Turns trigger events of the local player's rider into a flag and a signal; other colliders
 * change nothing.
 */
namespace PexloGames;

/// <summary>Detects whether the player is inside its trigger.</summary>
public sealed class ColliderHandler : Component
{
    public SphereCollider sphereCollider = null!;

    public Signal<bool> OnInColliderStatusChanged { get; } = new();

    public bool isInCollider
    {
        get;
        set
        {
            // Stored before the signal is raised, so listeners that read the property see the new
            // value. Assigning an equal value raises it too.
            field = value;
            OnInColliderStatusChanged.Raise(value);
        }
    }

    protected override void OnTriggerEnter(Collider other) => Follow(other, true);
    protected override void OnTriggerExit(Collider other) => Follow(other, false);

    void Follow(Collider other, bool isInside)
    {
        if (other.Object.Get<Rider>() is { } rider && rider == Game.LocalRider) isInCollider = isInside;
    }
}
