namespace Engine;

/// <summary>Lets the player scroll a list by dragging an object outside of it.</summary>
public sealed class DragScroll : Component
{
    public ScrollView? scrollView;

    /// <summary>The list that is scrolled by drags and the mouse wheel over an object.</summary>
    internal static ScrollView? ListOf(SceneObject o) => o.Get<DragScroll>()?.scrollView.Alive() ?? o.Parent?.GetAbove<ScrollView>();

    protected internal override void OnCreated()
    {
        if (Object.Get<WidgetCollider>() is null) Object.Add<WidgetCollider>();
    }
}
