namespace PexloGames;

/// <summary>What a player is in a match against others.</summary>
[Unfinished("there are no matches")]
public sealed class PvPPlayer : PexloNetBehaviour
{
    /// <summary>To everybody else, unless it is for one.</summary>
    public void SendPlayerData(Dino dinoToMount, NetPlayer? singleTarget) { }
}
