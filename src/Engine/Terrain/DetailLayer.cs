namespace Engine;

public enum DetailLook { Billboard, Lit, Grass }

/// <summary>One kind of small plant and how many of it stand in each cell.</summary>
public sealed class DetailLayer
{
    public DetailPrototype Prototype { get; set; } = new();

    /// <summary>[row, column]</summary>
    public byte[,] Counts { get; set; } = new byte[0, 0];
}

/// <summary>What all plants of a kind have in common. Their size and colour vary between the two given ones.</summary>
public sealed record DetailPrototype
{
    /// <summary>The path of a mesh or, if it uses none, of a texture.</summary>
    public string Look { get; init; } = "";
    public bool UsesMesh { get; init; }
    public DetailLook RenderMode { get; init; } = DetailLook.Grass;
    public float MinWidth { get; init; } = 1;
    public float MaxWidth { get; init; } = 2;
    public float MinHeight { get; init; } = 1;
    public float MaxHeight { get; init; } = 2;

    /// <summary>How quickly healthy and dry patches follow one another.</summary>
    public float NoiseSpread { get; init; } = 0.1f;
    public float BendFactor { get; init; } = 0.1f;
    public Colour Healthy { get; init; } = new(1, 1, 1);
    public Colour Dry { get; init; } = new(1, 1, 1);
}
