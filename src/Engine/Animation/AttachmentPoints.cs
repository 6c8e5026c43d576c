namespace Engine;

/// <summary>Makes an object with an Attachment for each attachment node of the animator's model that has none yet.</summary>
[Unfinished("animation")]
public sealed class AttachmentPoints : Component
{
}
