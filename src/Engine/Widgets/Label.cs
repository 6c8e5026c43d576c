namespace Engine;

public enum Align { ByEdge, Left, Centre, Right }

/// <summary>
/// Words. <c>[FFCC00]</c> colours what follows up to <c>[-]</c>. A line too long for a given width is written smaller, or goes on in
/// the next line where there may be several.
/// </summary>
[Unfinished("measures nothing and is not drawn")]
public sealed class Label : Widget
{
    public string text = "";
    public Font font = Font.Usual;

    /// <summary>Another size than the font's.</summary>
    public float? fontSize;

    /// <summary>How strongly a soft shadow sets the words off from the world, 0 to 1.</summary>
    public float halo;
    public Align align;

    /// <summary>How many there may be; 0 is any number.</summary>
    public int lines = 1;

    /// <summary>How wide a line may become; 0 follows the rectangle.</summary>
    public float lineWidth;

    /// <summary>Off, brackets are words like all others.</summary>
    public bool hasMarkup = true;

    public override Colour Colour
    {
        get => color ?? font.Colour;
        set => color = value;
    }

    /// <summary>As it is written: without markup and with the line breaks it was given.</summary>
    public string WrittenText => text;

    /// <summary>The size at which the words fit.</summary>
    public float FittedSize => fontSize ?? font.Size;

    /// <summary>How wide and high the words come out.</summary>
    public System.Numerics.Vector2 WrittenSize => default;
}
