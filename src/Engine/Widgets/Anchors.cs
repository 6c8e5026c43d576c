namespace Engine;

public enum AnchorUpdate { WhenEnabled, EveryFrame }

/// <summary>Holds the edges of the widget beside it to the edges of other objects.</summary>
[Unfinished("holds nothing")]
public sealed class Anchors : Component
{
    public Anchor left = new(), right = new(), bottom = new(), top = new();
    public AnchorUpdate update;

    public void Set(SceneObject? target, float fromLeft = 0, float fromBottom = 0, float fromRight = 0, float fromTop = 0)
    {
        left = new Anchor { target = target, relative = 0, absolute = fromLeft };
        bottom = new Anchor { target = target, relative = 0, absolute = fromBottom };
        right = new Anchor { target = target, relative = 1, absolute = fromRight };
        top = new Anchor { target = target, relative = 1, absolute = fromTop };
        Update();
    }

    public void Clear() => Set(null);

    /// <summary>Places the widget now.</summary>
    public void Update() { }
}

/// <summary>One edge: a share of the way across the target, and units to the right or up from there.</summary>
[ContentRecord]
public sealed class Anchor
{
    public SceneObject? target;
    public float relative;
    public float absolute;
}

public enum Side { BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Centre }

/// <summary>Keeps its object at a side of the screen, or of another widget.</summary>
[Unfinished("holds nothing")]
public sealed class EdgeAnchor : Component
{
    public Side side = Side.Centre;

    /// <summary>In widths and heights of the container.</summary>
    public System.Numerics.Vector2 relativeOffset;
    public System.Numerics.Vector2 offset;
    public Widget? container;
}
