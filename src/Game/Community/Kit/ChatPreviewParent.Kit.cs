/*
 * Adds an object reference that may be null, so its users must check it.
 */
namespace PexloGames;

public partial class ChatPreviewParent
{
    public SceneObject? chatPreviewParent;
}
