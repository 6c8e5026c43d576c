namespace Engine;

/// <summary>
/// Binds the colliders of its object and of all below it into one thing that moves. Its components hear the contacts of all of them.
/// </summary>
public sealed class RigidBody : Component;
