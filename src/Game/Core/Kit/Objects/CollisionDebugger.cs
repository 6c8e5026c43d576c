/*
 * Treats triggers, physical contacts and hits of a character controller alike: each writes both
 * names to the log and passes the other object as the context of the message.
 */
namespace PexloGames;

/// <summary>Logs the collisions of its object.</summary>
public sealed class CollisionDebugger : Component
{
    protected override void OnTriggerEnter(Collider other) => Debug.Log($"{Object.Name} collided with {other.Object.Name}.", other.Object);
    protected override void OnCollisionEnter(Contact contact) => Debug.Log($"{Object.Name} collided with {contact.Object.Name}.", contact.Object);
    protected override void OnControllerHit(Collider other) => Debug.Log($"{Object.Name} collided with {other.Object.Name}", other.Object);
}
