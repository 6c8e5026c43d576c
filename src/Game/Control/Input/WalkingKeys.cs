namespace PexloGames;

/// <summary>The direction of the walking keys that are held.</summary>
static class WalkingKeys
{
    public static Vector3 Direction => new Vector3(Held("Right") - Held("Left"), Held("Ahead") - Held("Back"), 0).Normalised();
    public static bool WentDown => KeyBindings.WentDown("Ahead") || KeyBindings.WentDown("Left") || KeyBindings.WentDown("Back") || KeyBindings.WentDown("Right");
    public static bool AreHeld => KeyBindings.AreHeld("Ahead") || KeyBindings.AreHeld("Left") || KeyBindings.AreHeld("Back") || KeyBindings.AreHeld("Right");

    static int Held(string action) => KeyBindings.AreHeld(action) ? 1 : 0;
}
