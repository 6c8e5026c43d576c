namespace Engine;

/// <summary>A texture that a camera draws and materials can use.</summary>
public sealed class RenderTexture : Texture
{
    public RenderTextureKind Kind { get; }

    public RenderTexture(int width, int height, RenderTextureKind kind = RenderTextureKind.ColourAndDepth)
    {
        Width = width;
        Height = height;
        Kind = kind;
    }

    /// <summary>Clears the texture.</summary>
    public void Resize(int width, int height)
    {
        if ((width, height) == (Width, Height)) return;
        (Width, Height) = (width, height);
        Changed();
    }
}

public enum RenderTextureKind { ColourAndDepth, Colour, Depth }
