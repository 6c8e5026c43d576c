using System.Numerics;

namespace Engine;

/// <summary>Puts its active children into columns as wide and lines as high as what stands in them.</summary>
[Unfinished("moves nothing")]
public sealed class Table : Component
{
    /// <summary>0 puts all into one line.</summary>
    public int columns = 1;
    public Vector2 gap;

    public Handlers Repositioned { get; } = new();

    public void Reposition() => Repositioned.Run();

    protected internal override void OnEnabled() => Reposition();
}
