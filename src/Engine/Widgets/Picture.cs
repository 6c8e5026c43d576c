namespace Engine;

/// <summary>Shows a texture or a part of it, for example the picture of a camera.</summary>
public sealed class Picture : Widget
{
    public Texture? texture;

    /// <summary>The visible part in shares of the texture, with y down. Outside the range from 0 to 1 the texture repeats.</summary>
    public Rect part = new(0, 0, 1, 1);

    /// <summary>True if it is cut to a circle.</summary>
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
