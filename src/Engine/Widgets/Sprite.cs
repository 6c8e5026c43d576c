using System.Numerics;

namespace Engine;

public enum Fill { Whole, FromLeft, FromRight, FromBottom, FromTop, Round }

/// <summary>A surface of content/surfaces.json or a picture of the atlas, by name. A missing or empty name shows nothing.</summary>
[Unfinished("is not drawn")]
public sealed class Sprite : Widget
{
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

    /// <summary>Called with the material of its own just before the sprite is drawn.</summary>
    public event Action<Material>? Drawing;

    public static bool Exists(string name) => false;

    internal void Prepare(Material drawn) => Drawing?.Invoke(drawn);
}
