namespace PexloGames;

/// <summary>The area in which an object is visible, as shader values: the circle and the panels around it clip it. Without them it is unlimited.</summary>
readonly record struct ClipArea(Vector4 Circle, Vector4 Corners)
{
    const float everywhere = 1e9f;

    static readonly int circleId = ShaderName.Id("_ClipCircle"), cornersId = ShaderName.Id("_ClipCorners");

    public static ClipArea Nowhere => new(default, new(everywhere, everywhere, everywhere, everywhere));

    public static ClipArea Around(SceneObject o, CircleClipper? clipper) =>
        new(clipper.Alive()?.WorldCircle ?? new(0, 0, everywhere, 0), Panel.ClipAround(o) is { } rect
            ? new(rect.X, rect.Y, rect.Max.X, rect.Max.Y)
            : new(-everywhere, -everywhere, everywhere, everywhere));

    public void WriteTo(ShaderValues values)
    {
        values.Set(circleId, Circle);
        values.Set(cornersId, Corners);
    }
}
