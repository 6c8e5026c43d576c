namespace Engine;

/// <summary>What a part of the ground is painted with: grass, path, rock.</summary>
public sealed record TerrainLayer(string Name, Colour Colour);
