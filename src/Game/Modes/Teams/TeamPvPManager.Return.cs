namespace PexloGames;

// A broken line is no leaving: whoever comes back to the same match still has his team and his points.
partial class TeamPvPManager
{
    /// <summary>The room keeps its properties as they were when the line broke.</summary>
    sealed record InterruptedMatch(NetRoom Room, TeamNumber Team, int Score);

    InterruptedMatch? interrupted;

    /// <summary>Null offline, where there are no others.</summary>
    NetRoom? sharedRoom;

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
            interrupted = new(room, localPlayersTeam, Net.LocalPlayer.GetScore());
        sharedRoom = null;
    }

    void ForgetInterruptedMatch() => interrupted = null;

    /// <summary>Returns the player's team and points: those that he had if this is the match that he was cut off from.</summary>
    (TeamNumber Team, int Score) TakeUpMatch()
    {
        sharedRoom = Net.OfflineMode ? null : Net.Room;
        if (sharedRoom is null || interrupted is not { } before) return (TeamNumber.none, 0);

        interrupted = null;
        if (EndOf(before.Room) == EndOf(sharedRoom)) return (before.Team, before.Score);

        // Another match has begun without him.
        After(Wait.Until(() => localPlayersTeam != TeamNumber.none || !IsInTeamMatch), StartLate);
        return (TeamNumber.none, 0);
    }

    void StartLate()
    {
        if (!IsInTeamMatch || MatchState != TeamMatchStateMachine.MatchStates.MatchIsRunning) return;

        GameManager.Instance?.cutsceneSequenceManager.CutShort();
        localPlayer?.Revive();
        GameManager.Instance?.RespawnPlayerInSameScene();
    }
}
