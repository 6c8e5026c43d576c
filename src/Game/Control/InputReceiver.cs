namespace PexloGames;

/// <summary>Hears every tap and drag that no widget takes, and tells whoever listens.</summary>
[Unfinished("it hears nothing")]
public sealed class InputReceiver : Component
{
    static readonly PerGame<int> touches = new(() => 0);
    static readonly PerGame<Vector2> drag = new(() => default);
    static readonly PerGame<bool> isDown = new(() => false);

    // Points are pixels from the lower left corner.
    public static event Action<Vector2>? OnClickEvent { add { } remove { } }
    public static event Action<bool>? OnPressEvent { add { } remove { } }
    public static event Action<bool>? OnSelectEvent { add { } remove { } }
    public static event Action? OnDragStartEvent { add { } remove { } }
    public static event Action? OnDragEndEvent { add { } remove { } }

    /// <summary>Fingers on the world.</summary>
    public static int Touches => touches.Value;

    /// <summary>This frame's drag, as a part of the screen.</summary>
    public static Vector2 dragDelta => drag.Value;
    public static bool touchDown => isDown.Value;
}
