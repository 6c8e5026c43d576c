namespace PexloGames;

/// <summary>Reads a stick on the screen, and lets keys push it: so whoever asks the stick knows what the keys say.</summary>
public sealed class TouchJoystick : Component
{
    public JoyDragDrop stick = null!;

    /// <summary>Below this part of the way the stick says nothing.</summary>
    public float deadzone = 0.1f;

    /// <summary>How far the knob moves.</summary>
    public float range = 50;

    /// <summary>Above 1, small moves count for less.</summary>
    public float power = 1;

    /// <summary>What pushes it, as the list of keys calls it.</summary>
    public string left = "", right = "", down = "", up = "";

    /// <summary>x is to the right and y up, each from -1 to 1.</summary>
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
        if (!stick.Object.IsActive) return; // put away, for the keys too

        var way = new Vector2(Held(right) - Held(left), Held(up) - Held(down));
        stick.Push(way.LengthSquared() > 1 ? way / way.Length() : way);
    }

    static int Held(string action) => KeyBindings.AreHeld(action) ? 1 : 0;
}
