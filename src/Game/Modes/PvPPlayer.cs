namespace PexloGames;

/// <summary>What a player is in a match against others.</summary>
[Unfinished("there are no matches")]
public sealed class PvPPlayer : PexloNetBehaviour
{
    /// <summary>Of the dinosaur that he fights with.</summary>
    public BattleEntity? battleEntity { get => field.Alive(); internal set; }

    /// <summary>To everybody else, unless it is for one.</summary>
    public void SendPlayerData(Dino dinoToMount, NetPlayer? singleTarget) { }
}
