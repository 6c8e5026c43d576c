namespace PexloGames;

/// <summary>Lays a widget over another one.</summary>
public sealed class ParentWidgetSnapper : Component
{
    public Widget widgetToSnap = null!;

    public void SnapWidgetTo(SceneObject target) => widgetToSnap.AnchorTo(target);

    /// <summary>With distances from the left, right, bottom and top edge.</summary>
    public void SnapWidgetTo(SceneObject target, Vector4 anchorValues) =>
        widgetToSnap.SetAnchor(target, anchorValues.X, anchorValues.Y, anchorValues.Z, anchorValues.W);
}
