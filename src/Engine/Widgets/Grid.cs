using System.Numerics;

namespace Engine;

/// <summary>
/// Puts its active children side by side, and on after <see cref="perLine"/> in the next line. Without a cell size each takes its own.
/// </summary>
[Unfinished("moves nothing")]
public class Grid : Component
{
    public Vector2 cell, gap;

    /// <summary>0 is any number.</summary>
    public int perLine;

    /// <summary>Fills columns from the top instead of lines from the left.</summary>
    public bool isVertical;
    public bool centred;

    /// <summary>Children glide to their new places.</summary>
    public bool smooth;

    /// <summary>Hears every new layout: who remembers a place takes the new one.</summary>
    public Handlers Repositioned { get; } = new();

    /// <summary>Sorts the children; equal ones keep their order. Null keeps the order of the tree.</summary>
    public Comparison<SceneObject>? Order { get; set; }

    public virtual void Reposition() => Repositioned.Run();

    protected internal override void OnEnabled() => Reposition();
}
