using System.Numerics;

namespace Engine;

/// <summary>The look of a surface: a shader with its values and switches. Renderers with the same asset share it.</summary>
public sealed partial class Material : DataAsset
{
    public const int QueueOfMarks = 2500, QueueOfClear = 3000;

    const string mainTexture = "_MainTex", mainColour = "_Color";

    /// <summary>Model, Clear (transparent), Outline, Water, Particle or Line.</summary>
    public string shader = "Model";

    /// <summary>Materials with a lower number are drawn first. Among widgets it is compared with the queues of panels.</summary>
    public int renderQueue = QueueOfClear;

    public List<string> keywords = [];
    public Dictionary<string, Vector4> vectors = [];
    public Dictionary<string, Colour> colours = [];
    public Dictionary<string, Texture> textures = [];

    static readonly PerGame<Material> usual = new(() => new Material(), lasting: true);
    static readonly PerGame<Material> usualFlat = new(() => new Material("Particle") { MainTexture = Texture.SoftDot }, lasting: true);
    static readonly PerGame<Material> usualHollow = new(() => new Material("Particle") { MainTexture = Texture.Bubble }, lasting: true);
    static readonly PerGame<Material> usualLight = new(() => MakeLight(), lasting: true);
    static readonly PerGame<Material> mark = new(() => new Material("Particle") { MainTexture = Texture.SoftDot, renderQueue = QueueOfMarks }, lasting: true);

    readonly Values values = new();

    /// <summary>The default for renderers without a material.</summary>
    internal static Material Usual => usual.Value;

    /// <summary>The default for particles and shadows on the ground.</summary>
    internal static Material UsualFlat => usualFlat.Value;
    internal static Material UsualHollow => usualHollow.Value;
    internal static Material UsualLight => usualLight.Value;
    internal static Material Mark => mark.Value;

    /// <summary>True if it is transparent.</summary>
    public bool IsBlended => shader is "Clear" or "Line" or "Particle" or "Water" || Float("_Mode") != 0;

    /// <summary>How far the game makes a solid surface transparent, from 0 to 1.</summary>
    internal float Dithering => HasKeyword("DITHERING_ON") ? Float("_DitherAmount") : 0;

    /// <summary>The same for what does not stand between the camera and the player.</summary>
    internal float DitheringBeside => Dithering * (1 - Float("_DitherInWay"));

    /// <summary>True if next to nothing of it is left to see. An animal has no shadow then; a tree keeps it.</summary>
    internal bool HasVanished => DitheringBeside > 0.9f;

    /// <summary>The renderer for which it was copied. Null for a shared asset.</summary>
    internal Renderer? Owner
    {
        get;
        init
        {
            field = value;
            IsOwned = true;
        }
    }

    internal bool IsOwned { get; private init; }

    public Material() { }

    public Material(string shader) => this.shader = shader;

    /// <summary>Copies a material.</summary>
    public Material(Material original)
    {
        AssetName = original.AssetName;
        shader = original.shader;
        renderQueue = original.renderQueue;
        keywords = [.. original.keywords];
        values.CopyFrom(original.values);
    }

    public ShaderValues Properties => values;

    public Colour Colour
    {
        get => values.TryVector(ShaderName.Id(mainColour), out var v) ? new(v.X, v.Y, v.Z, v.W) : Engine.Colour.White;
        set => values.Set(mainColour, value);
    }

    public Texture? MainTexture
    {
        get => values.Texture(mainTexture);
        set => values.Set(mainTexture, value);
    }

    /// <summary>True if its shader uses a value with this name.</summary>
    public bool Has(string name) => values.Has(ShaderName.Id(name)) || ShaderContract.Reads(shader, name);

    public void Set(string name, float value) => values.Set(name, value);
    public void Set(string name, Colour value) => values.Set(name, value);

    public float Float(string name) => values.Float(name);
    public Vector4 Vector(string name) => values.Vector(name);

    public bool HasKeyword(string keyword) => keywords.Contains(keyword);

    public void SetKeyword(string keyword, bool on)
    {
        if (on == HasKeyword(keyword)) return;
        if (on) keywords.Add(keyword);
        else keywords.Remove(keyword);
    }

    protected internal override void OnLoaded()
    {
        foreach (var (name, value) in vectors) values.Set(name, value);
        foreach (var (name, value) in colours) values.Set(name, value);
        foreach (var (name, value) in textures) values.Set(name, value);
    }

    static Material MakeLight()
    {
        var light = new Material("Particle") { MainTexture = Texture.SoftDot };
        light.Set("_Additive", 1);
        return light;
    }

    sealed class Values : ShaderValues;
}
