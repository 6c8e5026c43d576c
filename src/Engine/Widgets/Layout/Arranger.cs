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
        var (components, children) = (o.Components, o.ChildList);
        for (int i = 0; i < components.Count; i++)
            if (components[i].Type.Arranges) Arrange(components[i]);

        for (int i = 0; i < children.Count; i++) Arrange(children[i], around);
    }

    static void Arrange(Component component)
    {
        if (component.Enabled) Log.Guard((IArranges)component, static one => one.Arrange());
    }
}

/// <summary>A component that arranges its children or itself whenever the layout is updated.</summary>
interface IArranges
{
    void Arrange();
}
