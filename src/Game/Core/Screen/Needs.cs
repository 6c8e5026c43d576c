namespace PexloGames;

/// <summary>
/// What a page, a wheel or a deed needs of the player: no fight, ground under his feet, or the story, which rests in matches. Whoever has a
/// field for it is asked by what opens it.
/// </summary>
[Flags]
public enum Needs { Nothing = 0, Peace = 1, Ground = 2, Story = 4 }

public static class NeedsOfPlayer
{
    /// <summary>What the player is told if one of them is missing, or null.</summary>
    public static string? WhyNot(this Needs needs) =>
        needs.HasFlag(Needs.Story) && !NetworkRoomInfo.IsStoryRoom ? "That has to wait until you're back in the valley"
        : needs.HasFlag(Needs.Peace) && Game.LocalRider is { IsFighting: true } ? "Can't do that in combat!"
        : needs.HasFlag(Needs.Ground) && Game.LocalRider is { joyPawn.isFlying: true } ? "You have to land first"
        : null;

    /// <summary>True if one of them is missing, and the player is told which.</summary>
    public static bool RefusePlayer(this Needs needs)
    {
        if (needs.WhyNot() is not { } words) return false;

        Tell.Player(words);
        return true;
    }
}
