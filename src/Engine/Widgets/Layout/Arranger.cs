using System.Numerics;

namespace Engine;

/// <summary>Updates the layout of all visible widgets once per frame.</summary>
static class Arranger
{
    public static void Arrange(SceneObject o, Vector2 around)
    {
        if (!o.IsActive) return;

        if (o.GetWidget() is { } widget)
        {
            widget.Follow(around);
            around = widget.PlacedSize;
        }
        for (int i = 0; i < o.Components.Count; i++) Arrange(o.Components[i]);

        for (int i = 0; i < o.Children.Count; i++) Arrange(o.Children[i], around);
    }

    static void Arrange(Component component)
    {
        if (component.Enabled && component is IArranges arranging) Log.Guard(arranging, static one => one.Arrange());
    }
}

/// <summary>A component that arranges its children or itself whenever the layout is updated.</summary>
interface IArranges
{
    void Arrange();
}
