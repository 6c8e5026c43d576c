namespace Engine;

/// <summary>A type of small plants as an asset that several terrains can use.</summary>
public sealed partial class DetailPrototypeData : DataAsset
{
    /// <summary>Paths below content/made. <see cref="usePrototypeMesh"/> selects which of them is drawn.</summary>
    public string prototype = "", prototypeTexture = "";
    public float minWidth = 1, maxWidth = 2, minHeight = 1, maxHeight = 2;
    public float noiseSpread = 0.1f, bendFactor = 0.1f;
    public Colour healthyColor = new Rgba(67, 249, 42), dryColor = new Rgba(205, 188, 26);
    public DetailLook renderMode = DetailLook.Grass;
    public bool usePrototypeMesh;

    public DetailPrototype ToDetailPrototype() => new()
    {
        Look = usePrototypeMesh ? prototype : prototypeTexture,
        MinWidth = minWidth,
        MaxWidth = maxWidth,
        MinHeight = minHeight,
        MaxHeight = maxHeight,
        NoiseSpread = noiseSpread,
        BendFactor = bendFactor,
        Healthy = healthyColor,
        Dry = dryColor,
        RenderMode = renderMode,
        UsesMesh = usePrototypeMesh,
    };

    /// <summary>Prototypes are immutable, so the layer gets a new one.</summary>
    public void ApplyToDetailPrototype(DetailLayer layer) => layer.Prototype = ToDetailPrototype();
}
