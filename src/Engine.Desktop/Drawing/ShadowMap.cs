using Raylib_cs;

namespace Engine.Desktop;

/// <summary>How far the sun reaches around the camera: a picture of distances, as seen by the sun.</summary>
sealed class ShadowMap(int size, float reach) : IDisposable
{
    const float depth = 160;

    readonly Canvas canvas = new(size, size, RenderTextureKind.Depth);

    public int Size => size;
    public float Reach => reach;
    public float Bias => size <= 1024 ? 0.0012f : 0.0007f;
    public uint Texture => canvas.Texture;
    public Matrix4x4 ToMap { get; private set; }

    /// <summary>The middle lies ahead of the camera, where more is seen.</summary>
    public void Begin(CameraView view)
    {
        var ahead = view.Camera.Object.Forward;
        var middle = view.Eye + new Vector3(ahead.X, 0, ahead.Z).Normalised() * reach * 0.55f - new Vector3(0, 3, 0);
        ToMap = FromSun(middle, view.Air.ToSun, reach * 0.9f, depth, size);

        canvas.Use();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Looks along the sun's light at a square of twice the half size.</summary>
    public static Matrix4x4 FromSun(Vector3 middle, Vector3 toSun, float half, float depth, int size)
    {
        var turn = Turn.Look(-toSun, MathF.Abs(toSun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY);
        Vector3 x = Vector3.Transform(Vector3.UnitX, turn), y = Vector3.Transform(Vector3.UnitY, turn), z = Vector3.Transform(Vector3.UnitZ, turn);

        // In whole pixels, or the edges of shadows swim when the camera moves.
        float pixel = half * 2 / size;
        float atX = MathF.Round(Vector3.Dot(x, middle) / pixel) * pixel, atY = MathF.Round(Vector3.Dot(y, middle) / pixel) * pixel, atZ = Vector3.Dot(z, middle);
        return new Matrix4x4(
            x.X / half, y.X / half, z.X / depth, 0,
            x.Y / half, y.Y / half, z.Y / depth, 0,
            x.Z / half, y.Z / half, z.Z / depth, 0,
            -atX / half, -atY / half, -atZ / depth, 1);
    }

    public void Dispose() => canvas.Dispose();
}
