namespace Engine;

/// <summary>Two solid things touch. This is what one of them learns about the other.</summary>
public readonly record struct Contact(Collider Other)
{
    /// <summary>The object that carries the other one's body, or the collider's own.</summary>
    public SceneObject Object => Other.Object.GetAbove<RigidBody>()?.Object ?? Other.Object;
}
