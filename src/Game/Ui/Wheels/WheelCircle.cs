namespace PexloGames;

/// <summary>Calculates the places of the buttons in a wheel.</summary>
static class WheelCircle
{
    /// <summary>The place of a button relative to the middle. The radians turn the whole wheel.</summary>
    public static Vector2 Point(int index, int count, float radius, float degrees, float radians = 0)
    {
        var (sine, cosine) = MathF.SinCos(MathF.Tau * index / count + degrees * MathF.PI / 180 + radians);
        return new Vector2(cosine, sine) * radius;
    }
}
