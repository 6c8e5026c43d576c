namespace PexloGames;

/// <summary>The direction of the walking keys that are held.</summary>
static partial class WalkingKeys
{
    public static Vector3 Direction => new Vector3(Held("Right") - Held("Left"), Held("Ahead") - Held("Back"), 0).Normalised();
    public static bool WentDown => KeyBindings.WentDown("Ahead") || KeyBindings.WentDown("Left") || KeyBindings.WentDown("Back") || KeyBindings.WentDown("Right");

    static int Held(string action) => KeyBindings.AreHeld(action) ? 1 : 0;
}
