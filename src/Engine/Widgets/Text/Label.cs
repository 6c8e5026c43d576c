using System.Numerics;

namespace Engine;

public enum Align { ByEdge, Left, Centre, Right }

/// <summary>
/// Shows text. <c>[FFCC00]</c> colours everything up to <c>[-]</c>. Text that is too wide is reduced, or continued in the next line if
/// several are allowed. Texts from content are translated.
/// </summary>
public sealed class Label : Widget
{
    public string text = "";
    public Font font = Font.Usual;

    /// <summary>Replaces the size of the font.</summary>
    public float? fontSize;

    /// <summary>The strength of a soft shadow that keeps the text readable over the world, from 0 to 1.</summary>
    public float halo;
    public Align align;

    /// <summary>The most lines; 0 has no limit.</summary>
    public int lines = 1;

    /// <summary>The width at which lines break. 0 uses the width of the label.</summary>
    public float lineWidth;

    /// <summary>If it is false, brackets are shown as text.</summary>
    public bool hasMarkup = true;

    const float centre = 0.5f;

    readonly record struct Look(string Text, Font Font, float Halo, Align Align, Colour? Colour, float? Appeared, float Size, float Width);

    readonly TextLayout layout = new();
    Look look;
    int version = 1;

    public override Colour Colour
    {
        get => color ?? font.Colour;
        set => color = value;
    }

    /// <summary>The text without markup, broken into lines.</summary>
    public string WrittenText => Layout.Written;

    /// <summary>The size at which the text fits.</summary>
    public float FittedSize => Layout.Size;

    /// <summary>The width and height of the text.</summary>
    public Vector2 WrittenSize => new(Layout.Width, Layout.LineCount * Layout.Size * TextLayout.LineSpacing);

    /// <summary>The number of letters that a typewriter has written. Null shows all.</summary>
    internal float? Appeared { get; set; }

    /// <summary>The number of letters that are fading in.</summary>
    internal float FadingLetters { get; set; }

    /// <summary>The layout for the current text and size.</summary>
    internal TextLayout Layout
    {
        get
        {
            LayOut(SizeAround(Object));
            return layout;
        }
    }

    internal TextLayout PlacedLayout => layout;

    internal override int LookVersion
    {
        get
        {
            if (text == "") return 0;

            var now = new Look(text, font, halo, align, color, Appeared, layout.Size, layout.Width);
            if (now == look) return version;

            look = now;
            return ++version;
        }
    }

    /// <summary>The share of the free space to the left of the text.</summary>
    internal float Alignment => align switch
    {
        Align.Left => 0,
        Align.Right => 1,
        Align.ByEdge when left.HasValue => 0,
        Align.ByEdge when right.HasValue => 1,
        _ => centre,
    };

    protected override Vector2 OwnSize(Vector2 parent)
    {
        LayOut(parent);
        return new(layout.Width, MathF.Max(1, layout.LineCount) * layout.Size * TextLayout.LineSpacing);
    }

    protected internal override void OnCreated()
    {
        if (text != "" && Terms.Exists(text) && Object.Get<LocalisedLabel>() is null) Object.Add<LocalisedLabel>().Term = text;
        base.OnCreated();
    }

    void LayOut(Vector2 parent)
    {
        float room = lineWidth > 0 ? lineWidth : width > 0 ? width : left.HasValue && right.HasValue ? parent.X - left.Value - right.Value : 0;
        layout.Follow(new(text, font.Weight, fontSize ?? font.Size, room, lines, hasMarkup, IsEven: Alignment == centre));
    }
}
