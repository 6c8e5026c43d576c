namespace PexloGames;

/// <summary>Places a widget over another one.</summary>
public sealed partial class ParentWidgetSnapper : Component
{
    public Widget widgetToSnap = null!;

    /// <summary>The values are distances from the left, right, bottom and top edges.</summary>
    public void SnapWidgetTo(SceneObject target, Vector4 anchorValues) =>
        widgetToSnap.SetAnchor(target, anchorValues.X, anchorValues.Y, anchorValues.Z, anchorValues.W);
}
