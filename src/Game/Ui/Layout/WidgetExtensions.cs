namespace PexloGames;

public static class WidgetExtensions
{
    /// <summary>Holds a widget to another one, whole units away from its edges.</summary>
    public static void SetAnchor(this Widget widget, SceneObject target, float left, float right, float bottom, float top) =>
        widget.AnchorTo(target, (int)left, (int)bottom, (int)right, (int)top);
}
