namespace Engine;

public partial class WidgetCollider
{
    /// <summary>Fits it around all widgets on the object and its descendants.</summary>
    public void Fit()
    {
        var bounds = Widget.BoundsBelow(Object);
        size = new(bounds.Size.X, bounds.Size.Y);
        centre = new(bounds.Centre.X, bounds.Centre.Y);
    }
}
