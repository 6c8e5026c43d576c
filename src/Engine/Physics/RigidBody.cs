namespace Engine;

/// <summary>
/// Combines the colliders of its object and its descendants into one moving body. Its components are informed of all their contacts.
/// </summary>
public sealed class RigidBody : Component;
