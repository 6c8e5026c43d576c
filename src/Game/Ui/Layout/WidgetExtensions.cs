namespace PexloGames;

public static class WidgetExtensions
{
    /// <summary>Anchors a widget to another one, at whole distances from its edges.</summary>
    public static void SetAnchor(this Widget widget, SceneObject target, float left, float right, float bottom, float top) =>
        widget.AnchorTo(target, (int)left, (int)bottom, (int)right, (int)top);
}
