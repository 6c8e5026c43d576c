using System.Numerics;

namespace Engine;

public partial class Material
{
    const string mainPlace = "_MainTex_ST";

    /// <summary>The offset of the main texture in widths and heights of the texture.</summary>
    public Vector2 MainTextureOffset
    {
        get => new(values.Vector(mainPlace).Z, values.Vector(mainPlace).W);
        set => values.Set(mainPlace, new Vector4(1, 1, value.X, value.Y));
    }

    public Colour ColourOf(string name) => values.Colour(name);

    public void Set(string name, Vector4 value) => values.Set(name, value);
    public void Set(string name, Matrix4x4 value) => values.Set(name, value);
    public void Set(string name, Texture? value) => values.Set(name, value);
}
