namespace Engine;

/// <summary>A type of ground, such as grass, path or rock.</summary>
public sealed record TerrainLayer(string Name, Colour Colour);
