namespace PexloGames;

/// <summary>Raises events for the collisions and triggers of its object.</summary>
public sealed class ColliderWithEvents : Component
{
    public event Action<Collider>? OnTriggerEnterEvent;
    public event Action<Collider>? OnTriggerStayEvent;
    public event Action<Collider>? OnTriggerExitEvent;
    public event Action<Contact>? OnCollisionEnterEvent;
    public event Action<Contact>? OnCollisionStayEvent;
    public event Action<Contact>? OnCollisionExitEvent;

    protected override void OnTriggerEnter(Collider other) => OnTriggerEnterEvent?.Invoke(other);
    protected override void OnTriggerStay(Collider other) => OnTriggerStayEvent?.Invoke(other);
    protected override void OnTriggerExit(Collider other) => OnTriggerExitEvent?.Invoke(other);
    protected override void OnCollisionEnter(Contact contact) => OnCollisionEnterEvent?.Invoke(contact);
    protected override void OnCollisionStay(Contact contact) => OnCollisionStayEvent?.Invoke(contact);
    protected override void OnCollisionExit(Contact contact) => OnCollisionExitEvent?.Invoke(contact);
}
