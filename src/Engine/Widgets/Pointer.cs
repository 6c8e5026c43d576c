using System.Numerics;

namespace Engine;

/// <summary>Where the pointer is among the widgets, and who hears what none of them takes.</summary>
[Unfinished("passes nothing on")]
public static class Pointer
{
    sealed class State
    {
        public IPointerListener? FallThrough;
        public SceneObject? Hovered = null, Selected;
        public Vector2 Position = default;
    }

    static readonly PerGame<State> state = new(() => new State());

    /// <summary>The one receiver of clicks, presses and drags on the world.</summary>
    public static IPointerListener? FallThrough
    {
        get => state.Value.FallThrough is IMortal { IsAlive: false } ? null : state.Value.FallThrough;
        set => state.Value.FallThrough = value;
    }

    /// <summary>The widget under the pointer, if there is one.</summary>
    public static SceneObject? Hovered => state.Value.Hovered.Alive();

    public static bool IsOverWidget => Hovered is not null;

    /// <summary>Where the last press, move or lift was, in pixels from the lower left corner.</summary>
    public static Vector2 Position => state.Value.Position;

    /// <summary>What takes the typing.</summary>
    public static SceneObject? Selected
    {
        get => state.Value.Selected.Alive();
        set => state.Value.Selected = value;
    }

    /// <summary>The front-most widget that a press at this point of the screen would reach.</summary>
    public static SceneObject? At(Vector2 screenPoint) => null;

    /// <summary>Tells every component of the object, as a finger on it would. Keys that stand for buttons use it.</summary>
    public static void Press(SceneObject on, bool isDown)
    {
        foreach (var listener in on.GetAll<IPointerListener>().ToArray()) listener.OnPress(isDown);
    }

    /// <summary>As a short tap: down, up, click.</summary>
    public static void Click(SceneObject on)
    {
        Press(on, true);
        Press(on, false);
        foreach (var listener in on.GetAll<IPointerListener>().ToArray()) listener.OnClick();
    }
}
