namespace Engine;

public partial class Terrain
{
    /// <summary>The terrains at its edges: towards lower x, higher z, higher x and lower z.</summary>
    public void SetNeighbours(Terrain? left, Terrain? top, Terrain? right, Terrain? bottom) => (Left, Top, Right, Bottom) = (left, top, right, bottom);

    public Terrain? Top { get; private set; }
    public Terrain? Bottom { get; private set; }
}
