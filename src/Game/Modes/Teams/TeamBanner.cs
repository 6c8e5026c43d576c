namespace PexloGames;

/// <summary>A banner in the colour of the team that begins beside it. As on the scoreboard, the player's own team is always the blue one.</summary>
public sealed class TeamBanner : Component
{
    public Mesh friends = null!, enemies = null!;

    MeshHolder holder = null!;
    TeamNumber team;

    protected override void OnStarted()
    {
        holder = Object.Get<MeshHolder>()!;
        team = Objects.All<PlayerSpawnPoint>().Where(static point => point.roomType == RoomType.TeamPvP)
            .MinBy(point => Vector3.DistanceSquared(point.Object.Position, Object.Position))?.team ?? TeamNumber.none;
    }

    /// <summary>The player may change sides with every match.</summary>
    protected override void Tick() => holder.mesh = TeamPvPManager.Instance?.localPlayersTeam == team ? friends : enemies;
}
