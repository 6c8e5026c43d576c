/*
 * Anchors widgetToSnap to a target that the caller chooses.
 */
namespace PexloGames;

public partial class ParentWidgetSnapper
{
    public void SnapWidgetTo(SceneObject target) => widgetToSnap.AnchorTo(target);
}
