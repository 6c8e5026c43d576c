using System.Numerics;

namespace Engine;

public enum Align { ByEdge, Left, Centre, Right }

/// <summary>
/// Words. <c>[FFCC00]</c> colours what follows up to <c>[-]</c>. What is too long for a given width is written smaller, or goes on in
/// the next line where there may be several. What content writes here is shown in the player's language.
/// </summary>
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

    /// <summary>How wide a line may become where the edges do not say it.</summary>
    public float lineWidth;

    /// <summary>Off, brackets are words like all others.</summary>
    public bool hasMarkup = true;

    readonly record struct Look(string Text, Font Font, float Halo, Align Align, Colour? Colour, float? Appeared, float Size, float Width);

    readonly TextLayout layout = new();
    Look look;
    int version = 1;

    public override Colour Colour
    {
        get => color ?? font.Colour;
        set => color = value;
    }

    /// <summary>As it is written: without markup, broken into lines.</summary>
    public string WrittenText => Layout.Written;

    /// <summary>The size at which the words fit.</summary>
    public float FittedSize => Layout.Size;

    /// <summary>How wide and high the words come out.</summary>
    public Vector2 WrittenSize => new(Layout.Width, Layout.LineCount * Layout.Size * TextLayout.LineSpacing);

    /// <summary>How many letters have appeared so far, for a typewriter; null is all.</summary>
    internal float? Appeared { get; set; }

    /// <summary>Over how many letters they fade in.</summary>
    internal float FadingLetters { get; set; }

    /// <summary>As of what it is and where it stands now.</summary>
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

    /// <summary>Which share of the free room lies to the left of the words.</summary>
    internal float Alignment => align switch
    {
        Align.Left => 0,
        Align.Right => 1,
        Align.ByEdge when left.HasValue => 0,
        Align.ByEdge when right.HasValue => 1,
        _ => 0.5f,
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
        layout.Follow(new(text, font.Weight, fontSize ?? font.Size, room, lines, hasMarkup));
    }
}
