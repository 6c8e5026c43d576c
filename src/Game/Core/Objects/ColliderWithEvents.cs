/*
 * Passes the trigger and collision callbacks of its object on as signals, so that other components
 * can react without sitting on that object. Each callback raises its own signal at once with the
 * collider or contact it was given, and nothing is stored.
 */
namespace PexloGames;

/// <summary>Raises events for the collisions and triggers of its object.</summary>
public sealed class ColliderWithEvents : Component
{
    /// <summary>
    /// The signals exist from construction and are never replaced, so listeners can subscribe
    /// before the first callback.
    /// </summary>
    public Signal<Collider> OnTriggerEnterEvent { get; } = new();
    public Signal<Collider> OnTriggerStayEvent { get; } = new();
    public Signal<Collider> OnTriggerExitEvent { get; } = new();
    public Signal<Contact> OnCollisionEnterEvent { get; } = new();
    public Signal<Contact> OnCollisionStayEvent { get; } = new();
    public Signal<Contact> OnCollisionExitEvent { get; } = new();

    protected override void OnTriggerEnter(Collider other) => OnTriggerEnterEvent.Raise(other);
    protected override void OnTriggerStay(Collider other) => OnTriggerStayEvent.Raise(other);
    protected override void OnTriggerExit(Collider other) => OnTriggerExitEvent.Raise(other);
    protected override void OnCollisionEnter(Contact contact) => OnCollisionEnterEvent.Raise(contact);
    protected override void OnCollisionStay(Contact contact) => OnCollisionStayEvent.Raise(contact);
    protected override void OnCollisionExit(Contact contact) => OnCollisionExitEvent.Raise(contact);
}
