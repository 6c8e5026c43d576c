using System.Numerics;

namespace Engine;

/// <summary>Sends the input of mouse and fingers to the widgets below them, and everything else to the world.</summary>
public static class Pointer
{
    sealed class State
    {
        public readonly Finger Mouse = new();
        public IPointerListener? FallThrough;
        public SceneObject? Selected;
    }

    static readonly PerGame<State> state = new(() => new State());

    /// <summary>Receives clicks, presses and drags that hit no widget.</summary>
    public static IPointerListener? FallThrough
    {
        get => state.Value.FallThrough is IMortal { IsAlive: false } ? null : state.Value.FallThrough;
        set => state.Value.FallThrough = value;
    }

    /// <summary>The widget under the pointer, if there is one.</summary>
    public static SceneObject? Hovered => state.Value.Mouse.Over.Alive();

    public static bool IsOverWidget => Hovered is not null;

    /// <summary>The position of the last input in pixels from the lower left corner.</summary>
    public static Vector2 Position => state.Value.Mouse.Position;

    /// <summary>When the press before the latest one began, whatever it has hit.</summary>
    public static double PressedBefore => state.Value.Mouse.DownBefore;

    /// <summary>The object that receives typed text.</summary>
    public static SceneObject? Selected
    {
        get => state.Value.Selected.Alive();
        set
        {
            if (Selected == value) return;

            var before = Selected.Alive();
            state.Value.Selected = value;
            if (before is not null) Tell(before, static listener => listener.OnSelect(false));
            if (value is not null && Selected == value) Tell(value, static listener => listener.OnSelect(true));
        }
    }

    public static bool IsPressed(SceneObject o) => state.Value.Mouse.Pressed == o;

    /// <summary>True if a click now is the second half of a double click that began with this one.</summary>
    public static bool IsDoubleClick(Vector2 firstAt, double firstWhen) => state.Value.Mouse.IsDoubleClick(firstAt, firstWhen);

    /// <summary>The front-most widget at a point of the screen.</summary>
    public static SceneObject? At(Vector2 screenPoint) => TouchFinder.At(screenPoint);

    /// <summary>Presses or releases an object as a finger would. It is used by keys for buttons.</summary>
    public static void Press(SceneObject on, bool isDown) =>
        Tell(on, isDown ? static listener => listener.OnPress(true) : static listener => listener.OnPress(false));

    /// <summary>A short tap: press, release and click.</summary>
    public static void Click(SceneObject on)
    {
        Press(on, true);
        Press(on, false);
        Tell(on, static listener => listener.OnClick());
    }

    internal static void Follow()
    {
        state.Value.Mouse.Follow(Input.Pointer, Input.PointerIsHeld);
        if (Input.Wheel is not 0 and var lines) Turn(Hovered, lines);
    }

    /// <summary>Sends a turn of the mouse wheel to the object under the pointer and to the list around it.</summary>
    static void Turn(SceneObject? over, float lines)
    {
        Tell(over, listener => listener.OnScroll(lines));
        if (over is not null && ListAround(over) is { } list) Tell(list, listener => listener.OnScroll(lines));
    }

    internal static IPointerListener? ListAround(SceneObject o) => o.Parent?.GetAbove<ScrollView>();

    /// <summary>Calls all listeners on an object. An exception in one of them is logged and does not stop the others.</summary>
    internal static void Tell(SceneObject? o, Action<IPointerListener> what)
    {
        if (o is null)
        {
            if (FallThrough is { } outside) Tell(outside, what);
            return;
        }
        foreach (var listener in o.GetAll<IPointerListener>().ToArray())
            if (listener is not IMortal { IsAlive: false }) Tell(listener, what);
    }

    static void Tell(IPointerListener listener, Action<IPointerListener> what)
    {
        try
        {
            what(listener);
        }
        catch (Exception e)
        {
            if (listener is Component component) Log.Failure(e, component);
            else Log.Error(e.ToString());
        }
    }
}
