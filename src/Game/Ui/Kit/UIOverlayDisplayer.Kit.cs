/*
 * Adapts the text again when a caller changes to the game camera.
 */
namespace PexloGames;

public partial class UIOverlayDisplayer
{
    public void SwitchToGameCamera(Camera camera) => AdaptTextToCamera();
}
