namespace PexloGames;

/// <summary>Shows the range and direction of an invisible object.</summary>
public sealed class PlaceGizmo : Component
{
    const int divisions = 32;
    const float arrowSize = 0.5f;

    public float radius = 1;

    /// <summary>With 0 a flat circle is drawn.</summary>
    public float height;
    public Colour colour = Colour.White;

    protected override void LateTick()
    {
        var here = Object.Position;
        if (height > 0) GizmoHelpers.DrawWireCylinder(here + Object.Up * height / 2, Object.Rotation, radius, height, colour);
        else GizmosExtended.DrawCircle(here, Object.Up, radius, divisions, colour);
        GizmosExtended.DrawArrow(here, here + Object.Forward * radius, arrowSize, colour);
    }
}
