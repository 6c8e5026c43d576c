/*
 * Adds matrices, integers and colours to the values; most overloads by name find the id first and
 * continue with that.
 */
using System.Numerics;

namespace Engine;

public partial class ShaderValues
{
    public void Set(string name, Matrix4x4 value) => Set(ShaderName.Id(name), value);
    public void Set(int id, Matrix4x4 value) => matrices[id] = value;
    /// <summary>
    /// The value is held as a float and the cast drops its fraction, so 2.9 gives 2.
    /// </summary>
    public int Int(string name) => (int)Float(name);
    public Colour Colour(string name) => Colour(ShaderName.Id(name));

    public Colour Colour(int id)
    {
        var v = Vector(id);
        return new(v.X, v.Y, v.Z, v.W);
    }
}
