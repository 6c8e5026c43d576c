using System.Numerics;

namespace Engine;

/// <summary>Holds widgets together: they fade and come to the front with it, and nothing of them shows outside if it clips.</summary>
[Unfinished("neither fades nor clips")]
public sealed class Panel : Component
{
    public float alpha = 1;

    /// <summary>Higher ones lie in front. One inside another never lies behind it.</summary>
    public int depth;

    public bool clip;

    /// <summary>What shows, around the object's origin; without one the object's own rectangle.</summary>
    public Rect? clipRect;
    public Vector2 clipOffset;

    /// <summary>What shows, in units of the world: lower left, upper left, upper right, lower right.</summary>
    public Vector3[] WorldCorners => new Vector3[4];

    /// <summary>What shows of things below the object after all panels around them.</summary>
    public static Rect ClipAround(SceneObject o) => default;
}
