namespace PexloGames;

/// <summary>Who plays for whom in a team match, and how it stands.</summary>
[Unfinished("there are no matches")]
public sealed class TeamPvPManager : PexloNetBehaviour
{
    static readonly PerGame<TeamPvPManager?> instance = new(() => null);

    public static TeamPvPManager? Instance => instance.Value.Alive();

    /// <summary>How each side looks to the local player.</summary>
    public Dictionary<TeamNumber, PvPTeamSO> TeamData { get; } = [];

    /// <summary>None until a team is assigned.</summary>
    public TeamNumber localPlayersTeam { get; private set; }

    public Dictionary<NetPlayer, PvPPlayer> netPlayerToPvPPlayer { get; } = [];

    /// <summary>If the match is over or the next one is about to begin: a scene had hidden it.</summary>
    public void ShowScoreboardBetweenMatches() { }

    protected override void OnCreated()
    {
        base.OnCreated();
        instance.Value = this;
    }
}
