namespace Engine;

public enum TerrainNeighborDirection { Left, Right, Up, Down }

/// <summary>Sets the neighbours of the terrain beside it.</summary>
public sealed class TerrainNeighbourSetup : Component
{
    /// <summary>Towards lower x, higher z, higher x and lower z.</summary>
    public Terrain? left, top, right, bottom;

    public void UpdateNeighbors() => Object.Get<Terrain>()?.SetNeighbours(left, top, right, bottom);

    protected internal override void OnCreated() => UpdateNeighbors();
}
