namespace PexloGames;

/// <summary>Reads a stick on the screen.</summary>
[Unfinished("the stick does not move")]
public sealed class TouchJoystick : Component
{
    /// <summary>x is to the right and y up, each from -1 to 1.</summary>
    public Vector3 GetAxis() => default;
    public bool GetPressed() => false;
}
