namespace Engine;

/// <summary>Lets the player scroll a list by dragging a thing that does not lie in it. What does lie in one scrolls it anyway.</summary>
public sealed class DragScroll : Component
{
    public ScrollView? scrollView;

    /// <summary>What drags and the wheel move when they are over an object.</summary>
    internal static ScrollView? ListOf(SceneObject o) => o.Get<DragScroll>()?.scrollView.Alive() ?? o.Parent?.GetAbove<ScrollView>();

    protected internal override void OnCreated()
    {
        if (Object.Get<WidgetCollider>() is null) Object.Add<WidgetCollider>();
    }
}
