namespace PexloGames;

/// <summary>W, A, S, D and the arrows as a direction.</summary>
static class WalkingKeys
{
    public static Vector3 Direction => new Vector3(Input.AxisRaw("Horizontal"), Input.AxisRaw("Vertical"), 0).Normalised();
    public static bool WentDown => Input.WentDown(Key.W) || Input.WentDown(Key.A) || Input.WentDown(Key.S) || Input.WentDown(Key.D);
    public static bool AreHeld => Input.IsHeld(Key.W) || Input.IsHeld(Key.A) || Input.IsHeld(Key.S) || Input.IsHeld(Key.D);
}
