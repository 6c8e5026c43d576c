using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The shadow map of the sun: the depth of everything around the camera, as seen from the sun.</summary>
sealed class ShadowMap(int size, float reach) : IDisposable
{
    readonly Canvas canvas = new(size, size, RenderTextureKind.Depth);

    public int Size => size;
    public float Reach => reach;
    public float Bias => size <= 2048 ? 0.0012f : 0.0007f;
    public uint Texture => canvas.Texture;

    public void Begin()
    {
        canvas.Use();
        CardState.Solid();
        CardState.ShowBothSides();
        Rlgl.ClearScreenBuffers();
    }

    public void Dispose() => canvas.Dispose();
}
