/*
 * Samples at two coordinates through the overload with four arguments, the last two being 0.
 */
namespace Engine;

public partial class FractalNoise
{
    public float Sample(float x, float y) => Sample(x, y, 0, 0);
}
