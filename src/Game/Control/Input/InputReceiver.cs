namespace PexloGames;

/// <summary>
/// Receives all clicks and drags that no widget has handled, and raises events for them. Positions are in pixels from the lower left
/// corner. It does nothing while the game is paused.
/// </summary>
public sealed partial class InputReceiver : Component, IPointerListener
{
    sealed class State
    {
        public readonly Signal<Vector2> Clicked = new();
        public readonly Signal<bool> Pressed = new(), Selected = new();
        public readonly Signal DragStarted = new(), DragEnded = new();
        public int Touches;
        public bool IsDown, IsDragged;
        public Vector2 Drag;
        public long DragFrame = -1;
    }

    static readonly PerGame<State> state = new(() => new State());

    /// <summary>
    /// Whoever clicks through a talk goes on for a moment after its end, and would open what stands behind it. After some time he means what he
    /// sees, such as the one who attacks him.
    /// </summary>
    readonly Deliberate click = new(pause: 0.7, atMost: 4);

    bool ignoreInput, clicksThroughTalk;

    (Vector2 At, double When) clicked = (default, double.NegativeInfinity);

    public static Signal<Vector2> OnClickEvent => state.Value.Clicked;
    public static Signal OnDragStartEvent => state.Value.DragStarted;
    public static Signal OnDragEndEvent => state.Value.DragEnded;

    /// <summary>The number of fingers or mouse buttons that are down on the world.</summary>
    public static int Touches => state.Value.Touches;

    /// <summary>The movement of the finger in this frame, horizontally in fractions of the screen's height and vertically in fractions of its width.</summary>
    public static Vector2 dragDelta => state.Value.DragFrame == Time.Frame ? state.Value.Drag : default;

    void IPointerListener.OnClick()
    {
        // Many things open or begin at one click, and close or end at the next. Whoever double-clicks wants them to begin.
        if (ignoreInput || clicksThroughTalk || Pointer.IsOverWidget || Pointer.IsDoubleClick(clicked.At, clicked.When)) return;

        clicked = (Pointer.Position, Time.RealSinceStart);
        state.Value.Clicked.Raise(Pointer.Position);
    }

    void IPointerListener.OnPress(bool isDown)
    {
        if (!ignoreInput) Press(isDown);
    }

    void IPointerListener.OnSelect(bool isSelected)
    {
        if (!ignoreInput) state.Value.Selected.Raise(isSelected);
    }

    void IPointerListener.OnDragStart()
    {
        if (ignoreInput) return;
        state.Value.IsDragged = true;
        state.Value.DragStarted.Raise();
    }

    void IPointerListener.OnDrag(Vector2 delta)
    {
        if (!ignoreInput) (state.Value.Drag, state.Value.DragFrame) = (new(delta.X / Screen.Height, delta.Y / Screen.Width), Time.Frame);
    }

    void IPointerListener.OnDragEnd(SceneObject? over)
    {
        if (!ignoreInput) EndDrag();
    }

    protected override void OnCreated()
    {
        state.Value.Touches = 0;
        state.Value.IsDown = false;
        state.Value.IsDragged = false;
    }

    protected override void OnStarted()
    {
        Pointer.FallThrough = this;
        Hear(TimeScaleUtility.TimeScaleChanged, FollowTimeScale);
    }

    protected override void Tick()
    {
        if (!Input.PointerWentDown) return;

        if (DialogueManager.Instance is { IsRunning: true }) click.Begin();
        clicksThroughTalk = !click.Takes();
    }

    void FollowTimeScale(object? sender, TimeScaleEventArgs e)
    {
        ignoreInput = Time.Scale == 0;
        if (ignoreInput || Input.PointerIsHeld) return;

        // A finger may have been lifted during the pause.
        if (state.Value.IsDragged) EndDrag();
        while (Touches > 0) Press(false);
    }

    static void Press(bool isDown)
    {
        state.Value.IsDown = isDown;
        state.Value.Touches = Math.Max(0, state.Value.Touches + (isDown ? 1 : -1));
        state.Value.Pressed.Raise(isDown);
    }

    static void EndDrag()
    {
        state.Value.IsDragged = false;
        state.Value.Drag = default;
        state.Value.DragEnded.Raise();
    }
}
