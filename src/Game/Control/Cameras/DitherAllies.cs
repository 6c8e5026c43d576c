namespace PexloGames;

/// <summary>Makes allies transparent that stand between the player and his enemy.</summary>
public sealed class DitherAllies
{
    /// <summary>Who is transparent now. He may change sides meanwhile.</summary>
    readonly HashSet<BattleEntity> dithered = [];

    public void DitherAllAllies()
    {
        foreach (var ally in Allies())
            if (dithered.Add(ally)) ally.Object.Add<DontUndither>();
    }

    public void UnditherAllAllies()
    {
        foreach (var ally in dithered.Where(static ally => ally.IsAlive)) Objects.Destroy(ally.Object.Get<DontUndither>());
        dithered.Clear();
    }

    /// <summary>The members of the player's team.</summary>
    static IEnumerable<BattleEntity> Allies()
    {
        if (TeamPvPManager.Instance is not { } match) yield break;

        foreach (var player in Teams.GetPlayers(match.localPlayersTeam))
            if (player != Net.LocalPlayer && match.netPlayerToPvPPlayer.GetValueOrDefault(player).Alive()?.battleEntity is { } fighter) yield return fighter;
    }
}
