namespace Engine;

/// <summary>Keeps its object at a node of the animated model above it: a saddle, a hat, the mouth. It follows right after the animator.</summary>
[Unfinished("animation")]
public sealed class Attachment : Component
{
    /// <summary>The node's name. Without one, the object's own name.</summary>
    public string node = "";
}
