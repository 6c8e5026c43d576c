using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A render target on the graphics card, for textures of cameras, shadows and effects.</summary>
sealed unsafe class Canvas : IDisposable
{
    readonly uint framebuffer;
    readonly uint depthBuffer;

    public int Width { get; }
    public int Height { get; }

    /// <summary>The colour texture, or the depth texture if there is no colour.</summary>
    public uint Texture { get; }

    public Canvas(int width, int height, RenderTextureKind kind)
    {
        (Width, Height) = (width, height);
        framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(framebuffer);
        if (kind == RenderTextureKind.Depth)
        {
            Texture = Rlgl.LoadTextureDepth(width, height, false);
            Rlgl.FramebufferAttach(framebuffer, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        }
        else
        {
            Texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            Sampling.Smooth(Texture);
            Rlgl.FramebufferAttach(framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
            if (kind == RenderTextureKind.ColourAndDepth)
            {
                depthBuffer = Rlgl.LoadTextureDepth(width, height, true);
                Rlgl.FramebufferAttach(framebuffer, depthBuffer, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
            }
        }
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Makes it the target for everything that is drawn next.</summary>
    public void Use()
    {
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(framebuffer); // also deletes the depth buffer
        Rlgl.UnloadTexture(Texture);
    }
}

/// <summary>The filtering of textures.</summary>
static class Sampling
{
    const int magnify = 0x2800, minify = 0x2801, wrapX = 0x2802, wrapY = 0x2803;
    const int linear = 0x2601, linearMipmaps = 0x2703, nearestMipmap = 0x2701, clamp = 0x812F, repeat = 0x2901;

    public static void Smooth(uint texture, bool repeats = false, bool hasMipmaps = false)
    {
        Rlgl.TextureParameters(texture, minify, hasMipmaps ? linearMipmaps : linear);
        Rlgl.TextureParameters(texture, magnify, linear);
        Rlgl.TextureParameters(texture, wrapX, repeats ? repeat : clamp);
        Rlgl.TextureParameters(texture, wrapY, repeats ? repeat : clamp);
    }

    /// <summary>Mixes the two mipmaps that fit best, or takes the better one, which is much cheaper without a graphics card.</summary>
    public static void MixMipmaps(uint texture, bool areMixed) => Rlgl.TextureParameters(texture, minify, areMixed ? linearMipmaps : nearestMipmap);
}
