/*
 * Stores shader values under integer IDs, in one dictionary for numbers, one for matrices and one
 * for textures. The overloads that take a name turn it into an ID with ShaderName.Id and pass it
 * on, so both ways reach the same entry. Materials, property blocks and the shader globals build
 * on it.
 */
using System.Numerics;

namespace Engine;

/// <summary>Values for shaders by name or ID. Missing ones are 0, black or null.</summary>
public abstract partial class ShaderValues
{
    readonly Dictionary<int, Vector4> numbers = [];
    readonly Dictionary<int, Matrix4x4> matrices = [];
    readonly Dictionary<int, Texture?> textures = [];

    public void Set(string name, float value) => Set(ShaderName.Id(name), value);
    public void Set(string name, Vector4 value) => Set(ShaderName.Id(name), value);
    public void Set(string name, Colour value) => Set(ShaderName.Id(name), value);
    public void Set(string name, Texture? value) => Set(ShaderName.Id(name), value);

    /// <summary>
    /// A float takes the X of a vector, so it replaces a vector or colour with the same ID, and
    /// Float on a colour gives its red.
    /// </summary>
    public void Set(int id, float value) => numbers[id] = new(value, 0, 0, 0);
    public void Set(int id, Vector4 value) => numbers[id] = value;
    public void Set(int id, Colour value) => numbers[id] = new(value.R, value.G, value.B, value.A);
    /// <summary>
    /// A null texture is still an entry: Has and TryTexture return true for it, unlike for a
    /// missing ID.
    /// </summary>
    public void Set(int id, Texture? value) => textures[id] = value;

    public float Float(string name) => Float(ShaderName.Id(name));
    public Vector4 Vector(string name) => Vector(ShaderName.Id(name));
    public Texture? Texture(string name) => Texture(ShaderName.Id(name));

    public float Float(int id) => Vector(id).X;
    public Vector4 Vector(int id) => numbers.GetValueOrDefault(id);
    public Matrix4x4 Matrix(int id) => matrices.GetValueOrDefault(id);
    public Texture? Texture(int id) => textures.GetValueOrDefault(id);

    public bool TryVector(int id, out Vector4 value) => numbers.TryGetValue(id, out value);
    public bool TryMatrix(int id, out Matrix4x4 value) => matrices.TryGetValue(id, out value);
    public bool TryTexture(int id, out Texture? value) => textures.TryGetValue(id, out value);

    public bool Has(int id) => numbers.ContainsKey(id) || matrices.ContainsKey(id) || textures.ContainsKey(id);

    public void Clear()
    {
        numbers.Clear();
        matrices.Clear();
        textures.Clear();
    }

    public void CopyFrom(ShaderValues other)
    {
        // Without this, IDs that the other lacks would survive the copy. It also means that the
        // other must not be this same object.
        Clear();
        foreach (var (id, value) in other.numbers) numbers[id] = value;
        foreach (var (id, value) in other.matrices) matrices[id] = value;
        foreach (var (id, value) in other.textures) textures[id] = value;
    }
}
