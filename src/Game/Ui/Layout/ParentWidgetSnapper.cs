namespace PexloGames;

/// <summary>Places a widget over another one.</summary>
public sealed class ParentWidgetSnapper : Component
{
    public Widget widgetToSnap = null!;

    public void SnapWidgetTo(SceneObject target) => widgetToSnap.AnchorTo(target);

    /// <summary>The values are distances from the left, right, bottom and top edges.</summary>
    public void SnapWidgetTo(SceneObject target, Vector4 anchorValues) =>
        widgetToSnap.SetAnchor(target, anchorValues.X, anchorValues.Y, anchorValues.Z, anchorValues.W);
}
