namespace Engine;

public static partial class RendererExtensions
{
    /// <summary>Moves the texture continuously, in widths and heights per second. It affects everything that shares the material.</summary>
    public static Routine? AnimateMaterial(this Renderer renderer, float xAnimationSpeed, float yAnimationSpeed)
    {
        return renderer.SharedMaterial is { } material ? renderer.Object.Get<Component>()!.Start(Scroll()) : null;

        IEnumerator<Wait> Scroll()
        {
            for (float x = 0, y = 0; ;)
            {
                x = Next(x, xAnimationSpeed);
                y = Next(y, yAnimationSpeed);
                material.MainTextureOffset = new(x, y);
                yield return Wait.NextFrame;
            }
        }

        static float Next(float offset, float speed)
        {
            offset += speed * Time.Delta;
            return MathF.Abs(offset) >= 1 ? 0 : offset;
        }
    }
}
