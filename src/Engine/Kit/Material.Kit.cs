using System.Numerics;

namespace Engine;

public partial class Material
{
    public Colour ColourOf(string name) => values.Colour(name);

    public void Set(string name, Vector4 value) => values.Set(name, value);
    public void Set(string name, Matrix4x4 value) => values.Set(name, value);
    public void Set(string name, Texture? value) => values.Set(name, value);
}
