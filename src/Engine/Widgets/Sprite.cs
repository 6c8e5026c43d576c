using System.Numerics;

namespace Engine;

public enum Fill { Whole, FromLeft, FromRight, FromBottom, FromTop, Round }

/// <summary>A surface of content/surfaces.json or a drawn picture, by name. A missing or empty name shows nothing.</summary>
public sealed class Sprite : Widget
{
    const string saturation = "_Saturation", greyscale = "EFFECT_GRAYSCALE";

    readonly record struct Look(string Name, Fill Fill, float Amount, float? Round, Vector2 Tile, bool Mirrored, Colour? Colour, Colour? Top, Colour? Bottom, float Colourful);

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

    internal override int LookVersion
    {
        get
        {
            if (material is null) Colourful = 1;
            else Prepare(material);
            var now = new Look(sprite, fill, fillAmount, round, tile, mirrored, color, gradientTop, gradientBottom, Colourful);
            if (now == look) return version;

            look = now;
            return ++version;
        }
    }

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
    }
}
