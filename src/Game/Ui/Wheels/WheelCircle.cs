namespace PexloGames;

/// <summary>Where the buttons of a wheel lie.</summary>
static class WheelCircle
{
    /// <summary>The place of one of so many buttons, from the middle. More radians turn the whole wheel.</summary>
    public static Vector2 Point(int index, int count, float radius, float degrees, float radians = 0)
    {
        var (sine, cosine) = MathF.SinCos(MathF.Tau * index / count + degrees * MathF.PI / 180 + radians);
        return new Vector2(cosine, sine) * radius;
    }
}
