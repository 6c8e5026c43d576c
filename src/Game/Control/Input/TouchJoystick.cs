namespace PexloGames;

/// <summary>Reads the position of a joystick. Keys move the same joystick, so callers need not ask for both.</summary>
public sealed class TouchJoystick : Component
{
    public JoyDragDrop stick = null!;

    /// <summary>The fraction of the way below which the value is 0.</summary>
    public float deadzone = 0.1f;

    /// <summary>How far the knob moves.</summary>
    public float range = 50;

    /// <summary>Above 1, small movements have less effect.</summary>
    public float power = 1;

    /// <summary>The actions whose keys move the joystick.</summary>
    public string left = "", right = "", down = "", up = "";

    /// <summary>x is right and y is up, each from -1 to 1.</summary>
    public Vector3 GetAxis()
    {
        var place = stick.Object.LocalPosition;
        return Shape(new(place.X / range, place.Y / range), deadzone, power);
    }

    public bool GetPressed() => stick.pressed;

    internal static Vector3 Shape(Vector2 way, float deadzone, float power)
    {
        return way.Length() <= deadzone ? default : new(Shaped(way.X), Shaped(way.Y), 0);

        float Shaped(float value) => MathF.CopySign(MathF.Pow(MathF.Abs(value), power), value);
    }

    protected override void OnCreated() => stick.range = range;

    protected override void Tick()
    {
        if (!stick.Object.IsActive) return; // a hidden joystick ignores keys as well

        var way = new Vector2(Held(right) - Held(left), Held(up) - Held(down));
        stick.Push(way.LengthSquared() > 1 ? way / way.Length() : way);
    }

    static int Held(string action) => KeyBindings.AreHeld(action) ? 1 : 0;
}
