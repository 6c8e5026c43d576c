namespace Engine;

/// <summary>Shows a texture, or a part of one: what a camera draws, a picture from a file.</summary>
public sealed class Picture : Widget
{
    public Texture? texture;

    /// <summary>The part that is shown, each number a share of the whole, y down. It may move beyond: the texture repeats.</summary>
    public Rect part = new(0, 0, 1, 1);

    /// <summary>Cut to a disc.</summary>
    public bool round;

    (Texture?, Rect, Colour?) look;
    int version = 1;

    internal override int LookVersion
    {
        get
        {
            if ((texture, part, color) != look) version++;
            look = (texture, part, color);
            return version;
        }
    }
}
