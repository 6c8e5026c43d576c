namespace Engine;

/// <summary>Shows a texture, or a part of one: what a camera draws, a picture from a file.</summary>
[Unfinished("is not drawn")]
public sealed class Picture : Widget
{
    public Texture? texture;

    /// <summary>The part that is shown, each number a share of the whole. It may move beyond: the texture repeats.</summary>
    public Rect part = new(0, 0, 1, 1);
}
