using System.Numerics;

namespace Engine;

/// <summary>Goes once a frame through all that shows and lets each widget follow what it depends on.</summary>
static class Arranger
{
    public static void Arrange(SceneObject o, Vector2 around)
    {
        if (!o.IsActive) return;

        if (o.Get<Widget>() is { } widget)
        {
            widget.Follow(around);
            around = widget.PlacedSize;
        }
        for (int i = 0; i < o.Components.Count; i++) Arrange(o.Components[i]);

        for (int i = 0; i < o.Children.Count; i++) Arrange(o.Children[i], around);
    }

    static void Arrange(Component component)
    {
        if (component.Enabled && component is IArranges arranging) arranging.Arrange();
    }
}

/// <summary>Sees to the places of its children, or to its own, whenever the interface is arranged.</summary>
interface IArranges
{
    void Arrange();
}
