using System.Numerics;

namespace Engine;

public enum Fill { Whole, FromLeft, FromRight, FromBottom, FromTop, Round }

/// <summary>A surface of content/surfaces.json or a drawn picture, by name. A missing or empty name shows nothing.</summary>
public sealed class Sprite : Widget
{
    const string saturation = "_Saturation", greyscale = "EFFECT_GRAYSCALE", circle = "_ClipCircle";

    readonly record struct Look(string Name, Fill Fill, float Amount, float? Round, Vector2 Tile, bool Mirrored, Colour? Colour, Colour? Top, Colour? Bottom,
        float Colourful, Vector4 Circle);

    public string sprite = "";
    public Fill fill;
    public float fillAmount = 1;

    /// <summary>Another roundness of the surface's corners.</summary>
    public float? round;

    /// <summary>Repeats the picture over the whole rectangle, this far apart.</summary>
    public Vector2 tile;
    public bool mirrored;

    /// <summary>Multiplied with the colour, from top to bottom.</summary>
    public Colour? gradientTop, gradientBottom;

    /// <summary>Drawn with it in place of the atlas's own; null goes back.</summary>
    public Material? material;

    Material? drawn;
    Look look;
    int version = 1;

    /// <summary>Called with a material of the sprite's own just before it is drawn.</summary>
    public event Action<Material>? Drawing;

    /// <summary>Whether there is such a surface or picture.</summary>
    public static bool Exists(string name) =>
        Surface.RealName(name) is var real && (Surface.Find(real) is not null || PictureBook.Of(RunningGame.Current.Setup.Content).Has(real));

    /// <summary>1 is full colour, 0 grey.</summary>
    internal float Colourful { get; private set; } = 1;

    /// <summary>It shows only inside: middle, radius and nothing, in the world. With a radius of 0 or 1000 it shows everywhere.</summary>
    internal Vector4 Circle { get; private set; }

    internal override int LookVersion
    {
        get
        {
            if (material is null) (Colourful, Circle) = (1, default);
            else Prepare(material);
            var now = new Look(sprite, fill, fillAmount, round, tile, mirrored, color, gradientTop, gradientBottom, Colourful, Circle);
            if (now == look) return version;

            look = now;
            return ++version;
        }
    }

    /// <summary>Whether a button of that state differs from a usual one.</summary>
    internal bool HasLookFor(ButtonState state, string? named) => NameFor(state, named) != Surface.RealName(sprite);

    /// <summary>What is shown of a button in that state: the sprite it names, or this one's own for the state if the look has one.</summary>
    internal string NameFor(ButtonState state, string? named)
    {
        string name = Surface.RealName(named ?? sprite);
        return state == ButtonState.Normal || Surface.NameIn(state, name) is not { } other ? name : other;
    }

    void Prepare(Material usual)
    {
        if (drawn?.AssetName != usual.AssetName || drawn.shader != usual.shader) drawn = new Material(usual);
        Drawing?.Invoke(drawn);
        Colourful = drawn.HasKeyword(greyscale) ? drawn.Float(saturation) : 1;
        Circle = drawn.Vector(circle);
    }
}
