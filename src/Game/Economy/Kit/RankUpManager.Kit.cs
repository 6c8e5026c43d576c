/*
 * Destroys a popup together with the scene object that carries it.
 */
namespace PexloGames;

public partial class RankUpManager
{
    public void DestroyPopup(PopupWindow popup) => Objects.Destroy(popup.Object);
}
