/*
 * Counts as held while at least one of the four directions is held.
 */
namespace PexloGames;

static partial class WalkingKeys
{
    public static bool AreHeld => KeyBindings.AreHeld("Ahead") || KeyBindings.AreHeld("Left") || KeyBindings.AreHeld("Back") || KeyBindings.AreHeld("Right");
}
