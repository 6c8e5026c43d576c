namespace Engine;

public partial class Texture
{
    /// <summary>The pixels in memory or of its file. Null for a texture that a camera draws.</summary>
    public Rgba[]? ReadPixels() => Pixels ?? (File is null ? null : PngFile.At(File).Pixels);
}
