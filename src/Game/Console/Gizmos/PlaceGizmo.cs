namespace PexloGames;

/// <summary>Shows a place that has no body: how far it reaches, and which way it looks.</summary>
public sealed class PlaceGizmo : Component
{
    const int divisions = 32;
    const float arrowSize = 0.5f;

    public float radius = 1;

    /// <summary>Without one it lies on the ground.</summary>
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
