namespace Engine;

public enum DetailLook { Billboard, Lit, Grass }

/// <summary>One type of small plants, with their number in each cell.</summary>
public sealed class DetailLayer
{
    public DetailPrototype Prototype { get; set; } = new();

    /// <summary>[row, column]</summary>
    public byte[,] Counts { get; set; } = new byte[0, 0];
}

/// <summary>The properties of a type of small plants. Size and colour vary between two limits.</summary>
public sealed record DetailPrototype
{
    /// <summary>The path of a mesh, or of a texture if it has no mesh.</summary>
    public string Look { get; init; } = "";
    public bool UsesMesh { get; init; }
    public DetailLook RenderMode { get; init; } = DetailLook.Grass;
    public float MinWidth { get; init; } = 1;
    public float MaxWidth { get; init; } = 2;
    public float MinHeight { get; init; } = 1;
    public float MaxHeight { get; init; } = 2;

    /// <summary>The frequency with which healthy and dry patches alternate.</summary>
    public float NoiseSpread { get; init; } = 0.1f;
    public float BendFactor { get; init; } = 0.1f;
    public Colour Healthy { get; init; } = new(1, 1, 1);
    public Colour Dry { get; init; } = new(1, 1, 1);
}
