using System.Numerics;

namespace Engine;

public enum Fill { Whole, FromLeft, FromRight, FromBottom, FromTop, Round }

/// <summary>Shows a surface of content/surfaces.json or a picture, by its name. A missing or empty name shows nothing.</summary>
public sealed class Sprite : Widget
{
    const string saturation = "_Saturation", greyscale = "EFFECT_GRAYSCALE", circle = "_ClipCircle";

    readonly record struct Look(string Name, Fill Fill, float Amount, float? Round, Vector2 Tile, bool Mirrored, Colour? Colour, Colour? Top, Colour? Bottom,
        float Colourful, Vector4 Circle);

    public string sprite = "";
    public Fill fill;
    public float fillAmount = 1;

    /// <summary>Replaces the corner radius of the surface.</summary>
    public float? round;

    /// <summary>Repeats the picture over the whole rectangle, at these distances.</summary>
    public Vector2 tile;
    public bool mirrored;

    /// <summary>Colours that are multiplied with the sprite's own colour, from top to bottom.</summary>
    public Colour? gradientTop, gradientBottom;

    /// <summary>A material for this sprite alone. Null restores the usual one.</summary>
    public Material? material;

    Material? drawn;
    Look look;
    int version = 1;

    /// <summary>Raised before the sprite is drawn, with a material that belongs to it alone.</summary>
    public Signal<Material> Drawing { get; } = new();

    /// <summary>True if there is a surface or picture with this name.</summary>
    public static bool Exists(string name)
    {
        string real = Surface.RealName(name);
        return Surface.Find(real) is not null || PictureBook.Of(RunningGame.Current.Setup.Content).Has(real);
    }

    /// <summary>The saturation: 1 is full colour, 0 grey.</summary>
    internal float Colourful { get; private set; } = 1;

    /// <summary>Limits it to a circle: centre, radius, and an unused number, in world space. A radius of 0 or 1000 shows everything.</summary>
    internal Vector4 Circle { get; private set; }

    internal override int LookVersion
    {
        get
        {
            if (material is null)
            {
                Colourful = 1;
                Circle = default;
            }
            else Prepare(material);
            var now = new Look(sprite, fill, fillAmount, round, tile, mirrored, color, gradientTop, gradientBottom, Colourful, Circle);
            if (now == look) return version;

            look = now;
            return ++version;
        }
    }

    /// <summary>True if a button looks different in this state.</summary>
    internal bool HasLookFor(ButtonState state, string? named) => NameFor(state, named) != Surface.RealName(sprite);

    /// <summary>The sprite of a button in this state: the named one, or the variant of this sprite if there is one.</summary>
    internal string NameFor(ButtonState state, string? named)
    {
        string name = Surface.RealName(named ?? sprite);
        return state == ButtonState.Normal || Surface.NameIn(state, name) is not { } other ? name : other;
    }

    void Prepare(Material usual)
    {
        if (drawn?.AssetName != usual.AssetName || drawn.shader != usual.shader) drawn = new Material(usual);
        Drawing.Raise(drawn);
        Colourful = drawn.HasKeyword(greyscale) ? drawn.Float(saturation) : 1;
        Circle = drawn.Vector(circle);
    }
}
