namespace PexloGames;

// Whether the player has begun the present match, and on which side. A broken line is no leaving: whoever comes back to the same match still has his
// team and his points, and goes on where he stood.
partial class TeamPvPManager
{
    /// <summary>For so long after he has come, or after the beginning, the master may put him on the other side to make them equal.</summary>
    const double secondsToSettle = 10;

    /// <summary>
    /// A property of each player that no two have, and another one each time that he sets out. Whoever comes with one that was here before was only
    /// cut off, whatever his name and his number are now.
    /// </summary>
    const string stayKey = "stay";

    /// <summary>The room keeps its properties as they were when the line broke.</summary>
    /// <param name="BegunFor">None if the match had not begun yet.</param>
    sealed record InterruptedMatch(NetRoom Room, TeamNumber Team, TeamNumber BegunFor);

    InterruptedMatch? interrupted;

    /// <summary>
    /// What those had who were lost from a match, which is known by its end. They may come back under other numbers, and to another master, so
    /// everybody notes it.
    /// </summary>
    readonly Dictionary<(double MatchEnd, string Stay), int> pointsOfLost = [];

    /// <summary>Null offline, where there are no others.</summary>
    NetRoom? sharedRoom;

    /// <summary>The team for which he has begun this match, in full health and at one of its starting places. None if he still has to.</summary>
    TeamNumber begunFor;

    /// <summary>Since when he is in this match. Real time.</summary>
    double takesPartSince;

    /// <summary>No two matches end at exactly the same time. 0 if the room has none.</summary>
    static double EndOf(NetRoom room) => room.Properties.Get(TeamMatchStateMachine.MATCH_END_TIME, 0.0);

    /// <summary>
    /// For a room that this player founds: adds the match that was interrupted, because the service may have lost its rooms. Whoever
    /// comes after him finds the match again.
    /// </summary>
    public NetRoomOptions GoOnIn(NetRoomOptions options)
    {
        if (interrupted is not { Room: var before }) return options;

        double left = EndOf(before) - Net.ServiceTime, most = matchLengthInMins * 60 + TeamMatchStateMachine.COUNTDOWN_TO_NEXT_MATCH_LENGTH;
        if (left < -TeamMatchStateMachine.SHOW_SCORES_DURATION || left > most) return options; // it is over, or the service has another clock now

        var properties = new Dictionary<string, object?>(options.Properties);
        foreach (string key in (string[])[TeamMatchStateMachine.PVP_STATE, TeamMatchStateMachine.MATCH_END_TIME, .. teamScoreKeys.Values])
            if (before.Properties.TryGetValue(key, out object? value)) properties[key] = value;
        return options with { Properties = properties };
    }

    void RememberMatch()
    {
        if (sharedRoom is { } room && MatchState != TeamMatchStateMachine.MatchStates.NotInMatch)
        {
            interrupted = new(room, localPlayersTeam, IsScoring ? begunFor : TeamNumber.none);
            foreach (var player in room.Players) NotePoints(room, player);
        }
        sharedRoom = null;
    }

    /// <summary>He goes elsewhere. If he comes back from there, he begins like a newcomer.</summary>
    void ForgetMatch()
    {
        interrupted = null;
        pointsOfLost.Clear();
        Net.LocalPlayer.Properties.Set(stayKey, Guid.NewGuid().ToString());
    }

    static string StayOf(NetPlayer player) => player.Properties.Get(stayKey, "");

    void NotePoints(NetRoom room, NetPlayer player)
    {
        if (player.GetScore() is > 0 and var points) pointsOfLost[(EndOf(room), StayOf(player))] = points;
    }

    /// <summary>The master gives back what the player had in this match.</summary>
    void ReturnPoints(NetPlayer player)
    {
        if (!Net.IsMaster || !IsInTeamMatch) return;

        int points = pointsOfLost.GetValueOrDefault((EndOf(Net.Room!), StayOf(player)));
        if (points <= player.GetScore()) return;

        player.SetScore(points);
        TakeScoreOf(player);
    }

    protected override void OnNetPlayerConnected(NetPlayer player) => ReturnPoints(player);

    /// <summary>Returns the player's team: the one that he had if this is the match that he was cut off from.</summary>
    TeamNumber TakeUpMatch()
    {
        sharedRoom = Net.OfflineMode ? null : Net.Room;
        takesPartSince = Time.RealSinceStart;
        begunFor = TeamNumber.none;
        if (sharedRoom is null || interrupted is not { } before) return TeamNumber.none;

        interrupted = null;
        if (EndOf(before.Room) != EndOf(sharedRoom)) return TeamNumber.none;

        begunFor = before.BegunFor;
        return before.Team;
    }

    /// <summary>He has been put at a starting place of his team. While he is cut off from the others he may be given another one.</summary>
    void NoteStart()
    {
        if (sharedRoom is null) LosePlace();
        else begunFor = localPlayersTeam;
    }

    /// <summary>Whoever is beaten while he is cut off begins anew when he is back.</summary>
    public void LosePlace()
    {
        begunFor = TeamNumber.none;
        if (interrupted is { } before) interrupted = before with { BegunFor = begunFor };
    }

    /// <summary>Whoever has missed the beginning, or was put on the other side, begins like everybody else. Who travels here is brought there anyway.</summary>
    void BeginLate()
    {
        bool isOnHisWay = SceneLoader.loadingScene && begunFor == TeamNumber.none;
        if (!IsScoring || sharedRoom is null || begunFor == localPlayersTeam || isOnHisWay || Time.RealSinceStart > takesPartSince + secondsToSettle) return;

        if (begunFor != TeamNumber.none) takesPartSince = double.NegativeInfinity; // once is enough to make the teams equal
        NoteStart();
        GameManager.Instance?.cutsceneSequenceManager.CutShort();
        localPlayer?.Revive();
        GameManager.Instance?.RespawnPlayerInSameScene();
    }
}
