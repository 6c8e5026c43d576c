namespace Engine;

public enum TerrainNeighborDirection { Left, Right, Up, Down }

/// <summary>Tells the terrain beside it whose edges it meets.</summary>
public sealed class TerrainNeighbourSetup : Component
{
    /// <summary>Toward lower x, higher z, higher x and lower z.</summary>
    public Terrain? left, top, right, bottom;

    public void UpdateNeighbors() => Object.Get<Terrain>()?.SetNeighbours(left, top, right, bottom);

    protected internal override void OnCreated() => UpdateNeighbors();
}
