namespace PexloGames;

/// <summary>A joystick that reads the pointer anywhere on the screen, without a widget.</summary>
public sealed class DynamicJoystick : Component
{
    public enum Mode
    {
        Static,

        /// <summary>The middle is where the pointer went down.</summary>
        Dynamic,
    }

    public Mode mode = Mode.Dynamic;

    /// <summary>The longest distance of its middle from its own place.</summary>
    public float range = 100;

    /// <summary>Beyond this distance from the middle the pointer no longer counts.</summary>
    public float dragRadius = 100;
    public SceneObject knob = null!;

    Vector3 origin;

    /// <summary>The vector from the middle to the pointer, in interface units.</summary>
    public Vector3 CurrentInput { get; private set; }

    /// <summary>True only in the frame in which the pointer went down.</summary>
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
