namespace PexloGames;

/// <summary>A stick on the screen that needs no widget to be hit: it hears the pointer wherever it is.</summary>
public sealed class DynamicJoystick : Component
{
    public enum Mode
    {
        Static,

        /// <summary>Its middle is where the pointer went down.</summary>
        Dynamic,
    }

    public Mode mode = Mode.Dynamic;

    /// <summary>So far from its place its middle may be put.</summary>
    public float range = 100;

    /// <summary>Farther from its middle than this, the pointer has slipped off.</summary>
    public float dragRadius = 100;
    public SceneObject knob = null!;

    Vector3 origin;

    /// <summary>From its middle to the pointer, in units of the interface.</summary>
    public Vector3 CurrentInput { get; private set; }

    /// <summary>Only in the frame in which the pointer went down.</summary>
    public bool IsPressed { get; private set; }
    public bool IsHeld { get; private set; }

    protected override void Tick()
    {
        if (Object.GetAbove<Interface>() is not { } screen) return;

        (IsPressed, IsHeld) = (Input.PointerWentDown, Input.PointerIsHeld);
        Vector3 home = Object.Position, pointer = screen.FromScreen(Input.Pointer) with { Z = home.Z };
        if (IsPressed && mode == Mode.Dynamic && Vector3.Distance(pointer, home) < range) origin = pointer;
        else if (IsPressed || !IsHeld) origin = home;

        CurrentInput = IsHeld && Vector3.Distance(pointer, origin) < dragRadius ? pointer - origin : Vector3.Zero;
        knob.Position = origin + CurrentInput;
    }
}
