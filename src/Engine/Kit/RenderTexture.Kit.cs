/*
 * Changes the size of the texture; asking for the present size returns early, so the content
 * remains.
 */
namespace Engine;

public partial class RenderTexture
{
    /// <summary>Clears the texture.</summary>
    public void Resize(int width, int height)
    {
        if ((width, height) == (Width, Height)) return;
        (Width, Height) = (width, height);
        Changed();
    }
}
