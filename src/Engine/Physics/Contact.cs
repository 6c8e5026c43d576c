namespace Engine;

/// <summary>A contact between two solid colliders, as one of them sees it.</summary>
public readonly record struct Contact(Collider Other)
{
    /// <summary>The object of the other collider, or of the rigid body to which it belongs.</summary>
    public SceneObject Object => Other.Object.GetAbove<RigidBody>()?.Object ?? Other.Object;
}
