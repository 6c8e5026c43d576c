namespace Engine;

/// <summary>A texture that a camera draws and materials can use.</summary>
public sealed partial class RenderTexture : Texture
{
    public RenderTextureKind Kind { get; }

    public RenderTexture(int width, int height, RenderTextureKind kind = RenderTextureKind.ColourAndDepth)
    {
        Width = width;
        Height = height;
        Kind = kind;
    }
}

public enum RenderTextureKind { ColourAndDepth, Colour, Depth }
