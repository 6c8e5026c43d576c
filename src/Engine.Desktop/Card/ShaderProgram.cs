/*
 * Compiles a vertex and a fragment shader into one program and sets its uniforms by name. The
 * constructor searches the source text for uniform declarations and asks the card for the place of
 * each; the Set methods look places up there and ignore names that the program does not use.
 * Uniforms whose names begin with an underscore also become SurfaceValues, which callers can set
 * by place without a lookup. Values go to the program that is in use, so Use must come before Set
 * or Bind.
 */
using System.Collections.Frozen;
using System.Text;
using System.Text.RegularExpressions;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A compiled shader program, with the locations of its uniforms.</summary>
sealed unsafe partial class ShaderProgram : IDisposable
{
    readonly uint id;
    /// <summary>
    /// Holds -1 for a uniform that is declared in the text but that the compiler has dropped.
    /// </summary>
    readonly Dictionary<string, int> places = [];

    /// <summary>The view for which its common values were set last.</summary>
    public int Stamp { get; set; }

    /// <summary>The view for which its values for plants were set last.</summary>
    public int PlantsStamp { get; set; }

    /// <summary>The values that materials and game code can set, by the IDs of their names.</summary>
    public SurfaceValue[] SurfaceValues { get; }

    public ShaderProgram(string vertex, string fragment, string defines = "")
    {
        string vertexText = ShaderSource.Of(vertex, defines), fragmentText = ShaderSource.Of(fragment, defines);
        id = Raylib.LoadShaderFromMemory(vertexText, fragmentText).Id;
        // The library answers a failed compilation with its default shader. Stopping here also
        // keeps Dispose from ever unloading that one.
        if (id == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"{vertex} and {fragment} do not compile with {defines.ReplaceLineEndings(" ")}");

        // One declaration can name several uniforms, and an array loses its brackets: "uniform
        // vec4 a, b[8];" gives the places of a and b.
        foreach (Match match in Uniform().Matches(vertexText + fragmentText))
            foreach (string name in match.Groups[2].Value.Split(',', StringSplitOptions.TrimEntries))
                places[name.Split('[')[0]] = PlaceOf(name.Split('[')[0]);
        SurfaceValues = [.. places.Where(p => p.Key.StartsWith('_') && p.Value >= 0).Select(p => new SurfaceValue(p.Key, p.Value, KindOf(p.Key, vertexText + fragmentText)))];
    }

    public void Use() => Rlgl.EnableShader(id);

    public bool Has(string name) => places.GetValueOrDefault(name, -1) >= 0;

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float);
    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2);
    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3);
    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4);

    /// <summary>
    /// Numerics keeps the translation in the last row and the library in the last column, hence the
    /// transposition.
    /// </summary>
    public void Set(string name, in Matrix4x4 value)
    {
        if (places.TryGetValue(name, out int place) && place >= 0) Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(value));
    }

    public void Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* first = values) Set(name, first, ShaderUniformDataType.Vec3, values.Length);
    }

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values) Set(name, first, ShaderUniformDataType.Vec4, values.Length);
    }

    public void Set(string name, int slot, uint texture)
    {
        if (!places.TryGetValue(name, out int place) || place < 0) return;
        Bind(place, slot, texture);
    }

    /// <summary>Sets a value of a material.</summary>
    public static void Set(SurfaceValue value, Vector4 to) => Rlgl.SetUniform(value.Place, &to, (int)value.Kind, 1);

    /// <summary>
    /// The place is valid only in the program whose SurfaceValues hold this value, so that program
    /// must be in use.
    /// </summary>
    public static void Set(SurfaceValue value, in Matrix4x4 to) => Rlgl.SetUniformMatrix(value.Place, Matrix4x4.Transpose(to));

    /// <summary>
    /// The sampler gets the number of the slot, not the texture. EnableTexture works on the active
    /// slot, so the slot must be chosen before it.
    /// </summary>
    public static void Bind(int place, int slot, uint texture)
    {
        Rlgl.SetUniform(place, &slot, (int)ShaderUniformDataType.Int, 1);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
    }

    public void Dispose() => Rlgl.UnloadShaderProgram(id);

    void Set(string name, void* value, ShaderUniformDataType kind, int count = 1)
    {
        if (places.TryGetValue(name, out int place) && place >= 0) Rlgl.SetUniform(place, value, (int)kind, count);
    }

    int PlaceOf(string name)
    {
        // Native code reads up to a zero byte, so one is added. The result is -1 if the program
        // has no such uniform.
        fixed (byte* text = Encoding.ASCII.GetBytes(name + "\0")) return Rlgl.GetLocationUniform(id, (sbyte*)text);
    }

    /// <summary>
    /// Takes the type from the first declaration that lists the name. Another type, such as vec3,
    /// throws, so a shader with such a surface value fails when it is loaded.
    /// </summary>
    static SurfaceKind KindOf(string name, string text) =>
        Uniform().Matches(text).First(match => match.Groups[2].Value.Split(',', StringSplitOptions.TrimEntries).Contains(name)).Groups[1].Value switch
        {
            "float" => SurfaceKind.Float,
            "vec4" => SurfaceKind.Vector,
            "mat4" => SurfaceKind.Matrix,
            "sampler2D" => SurfaceKind.Texture,
            var other => throw new InvalidOperationException($"Materials cannot give a {other} for {name}"),
        };

    [GeneratedRegex(@"^\s*uniform\s+(\w+)\s+([^;]+);", RegexOptions.Multiline)]
    private static partial Regex Uniform();
}

/// <summary>
/// Float and Vector equal the library's numbers, because Set casts them directly; for Float only X
/// of the vector is read. Matrix and Texture are outside that range and need the matrix overload or
/// Bind.
/// </summary>
enum SurfaceKind { Float = ShaderUniformDataType.Float, Vector = ShaderUniformDataType.Vec4, Matrix = 100, Texture = 101 }

/// <summary>A value that materials, renderers or the whole game can set.</summary>
sealed record SurfaceValue(string Name, int Place, SurfaceKind Kind)
{
    public int Id { get; } = ShaderName.Id(Name);
    public bool IsOfFog { get; } = Name.Contains("Fog");

    /// <summary>
    /// Names that are missing here have a default of zero in all four components.
    /// </summary>
    static readonly FrozenDictionary<int, Vector4> usual = new Dictionary<string, Vector4>
    {
        ["_Color"] = Vector4.One,
        ["_Saturation"] = Vector4.One,
        ["_MainTex_ST"] = new(1, 1, 0, 0),
        ["_ClipCircle"] = new(0, 0, 1e9f, 0),
        ["_ClipCorners"] = new(-1e9f, -1e9f, 1e9f, 1e9f),
        ["_GrassColor"] = Vector4.One,
        ["_GrassMaxWidth"] = new(0.1f, 0, 0, 0),
        ["_GrassRadius"] = Vector4.One,
        ["_Scale"] = Vector4.One,
    }.ToFrozenDictionary(value => ShaderName.Id(value.Key), value => value.Value);

    /// <summary>The default value.</summary>
    public static Vector4 Usual(int id) => usual.GetValueOrDefault(id);
}
