namespace PexloGames;

// The teams: who joins which one, how they are shuffled for each match, and who may change.
partial class TeamPvPManager
{
    /// <summary>The team that he has asked for and not got yet, or none.</summary>
    TeamNumber wishedTeam;

    /// <summary>0 for no team.</summary>
    public int GetNumPlayersOnTeam(TeamNumber team) => pvpInformation.GetValueOrDefault(team)?.players.Count ?? 0;

    public int GetTotalNumPlayers() => GetNumPlayersOnTeam(TeamNumber.one) + GetNumPlayersOnTeam(TeamNumber.two);
    public bool GetTeamsAreBalanced() => GetNumPlayersOnTeam(TeamNumber.one) == GetNumPlayersOnTeam(TeamNumber.two);

    public bool GetPlayerIsOnLessPlayerTeam(PvPPlayer pvpPlayer) => 2 * GetNumPlayersOnTeam(pvpPlayer.Team) < GetTotalNumPlayers();

    /// <summary>Players may only change from the larger team to the smaller one, while a match is running.</summary>
    public bool CanChangeTeams(NetPlayer player) =>
        MatchState == TeamMatchStateMachine.MatchStates.MatchIsRunning && TryGetPvPPlayer(player, out var pvpPlayer) && pvpPlayer.Team != TeamNumber.none
        && !GetPlayerIsOnLessPlayerTeam(pvpPlayer) && !GetTeamsAreBalanced();

    /// <summary>Also false for some seconds after the last change.</summary>
    public bool GetCanLocalPlayerChangeTeams() => localPlayer is not null && currentChangeTeamCooldownTime <= 0 && CanChangeTeams(Net.LocalPlayer);

    /// <summary>Puts a new player into the smaller team, or into team one. A player who only changes his dinosaur keeps his team.</summary>
    public void SelectTeamForPlayer(PvPPlayer pvpPlayer)
    {
        if (pvpPlayer.netPlayer is not { } player) return;

        netPlayerToPvPPlayer[player] = pvpPlayer;
        pvpPlayer.currentScore = player.GetScore();
        UpdateTeamPlayers(TeamNumber.one, true);
        UpdateTeamPlayers(TeamNumber.two, true);
        bool isTwoSmaller = GetNumPlayersOnTeam(TeamNumber.two) < GetNumPlayersOnTeam(TeamNumber.one);
        var team = localPlayersTeam != TeamNumber.none ? localPlayersTeam : isTwoSmaller ? TeamNumber.two : TeamNumber.one;
        SetTeamForPlayer(pvpPlayer, team);
        Debug.Log($"{player.Name} added to {team} team. Team count: {GetNumPlayersOnTeam(team)}");
        UpdateTeamPlayers();
    }

    public void SetTeamForPlayer(PvPPlayer pvpPlayer, TeamNumber team)
    {
        if (pvpPlayer.netPlayer is not { } player) return;

        player.SetTeam(team);
        if (team == TeamNumber.none)
        {
            Debug.LogError($"%%% Team for {player.Name} is none");
            return;
        }
        if (player.IsLocal) SetLocalPlayerTeam(team);
        pvpInformation[team].AddPlayer(player);
        pvpTeamScoreboard.AddPlayer(pvpPlayer, team == localPlayersTeam, updateDisplay: true);
    }

    public void SetLocalPlayerTeam(TeamNumber team)
    {
        if (team == TeamNumber.none) return;

        localPlayersTeam = team;
        enemyTeam = Other(team);
        TeamData[localPlayersTeam] = friendlyTeamSO;
        TeamData[enemyTeam] = enemyTeamSO;
        pvpScoreUI.SetTeamColour(friendlyTeamSO.Color);
        pvpTeamScoreUI.UpdateTeamDisplay(friendlyTeamSO, enemyTeamSO);
        pvpTeamScoreUI.UpdateTeamScores(this);
    }

    /// <summary>The master distributes all players at random into two equal teams.</summary>
    public void AllocateTeams()
    {
        foreach (var information in pvpInformation.Values) information.ClearPlayers();

        var players = Net.Players.ToArray();
        for (int i = 0; i < players.Length - 1; i++)
        {
            int with = Chance.Range(i, players.Length);
            (players[i], players[with]) = (players[with], players[i]);
        }
        var team = TeamNumber.one;
        for (int i = 0; i < players.Length; i++, team = Other(team))
        {
            if (netPlayerToPvPPlayer.GetValueOrDefault(players[i]).Alive() is { } pvpPlayer)
            {
                SetTeamForPlayer(pvpPlayer, team);
                continue;
            }
            Debug.Log($"### NO PVP PLAYER FOUND FOR {players[i].Name} when setting teams for new game");
            players[i].SetTeam(team);
            pvpInformation[team].AddPlayer(players[i]);
        }
    }

    public void UpdateTeamPlayers()
    {
        UpdateTeamPlayers(TeamNumber.one, false);
        UpdateTeamPlayers(TeamNumber.two, false);
        UpdateTeamScores();
    }

    /// <summary>Reads the team's players from their properties. With updateListOnly, outlines and displays do not change.</summary>
    public void UpdateTeamPlayers(TeamNumber team, bool updateListOnly)
    {
        var information = pvpInformation[team];
        information.ClearPlayers();
        List<PvPPlayer> known = [];
        foreach (var player in Teams.GetPlayers(team))
        {
            information.AddPlayer(player);
            if (TryGetPvPPlayer(player, out var pvpPlayer)) known.Add(pvpPlayer);
        }
        if (updateListOnly) return;

        foreach (var player in known)
        {
            if (player.battleEntity is not { } fighter) continue;

            fighter.Overlay.SetAsPvPOverlay(NetworkRoomInfo.IsTeamPvPRoom);
            player.ApplyTeamOutline();
        }
        pvpTeamScoreboard.InitialiseTeam(team == localPlayersTeam, known);
    }

    public void RemovePlayerFromTeams(PvPPlayer pvpPlayer)
    {
        if (pvpPlayer.netPlayer is not { } player) return;

        netPlayerToPvPPlayer.Remove(player);
        if (!App.IsQuitting) pvpTeamScoreboard.RemovePlayer(pvpPlayer);
        pvpInformation.GetValueOrDefault(pvpPlayer.Team)?.RemovePlayer(player);
        OnOtherPlayerLeft.Raise(pvpPlayer);
    }

    /// <summary>He may have left before his rider was seen here.</summary>
    protected override void OnNetPlayerDisconnected(NetPlayer player)
    {
        foreach (var team in pvpInformation.Values) team.RemovePlayer(player);
        if (IsInTeamMatch && player.Departure != WayOut.Elsewhere) NotePoints(Net.Room!, player);
    }

    public void OnTeamSwapButtonPressed()
    {
        if (!GetCanLocalPlayerChangeTeams()) return;

        wishedTeam = Other(localPlayersTeam);
        AskForTeam();
    }

    void AskForTeam() => netView!.Call(nameof(SetPlayerTeamRequest), Net.Master, (int)wishedTeam);

    /// <summary>Somebody else was faster, or has left, or the match is over.</summary>
    void EndVainWish()
    {
        if (wishedTeam == TeamNumber.none || wishedTeam == Net.LocalPlayer.GetTeam() || CanChangeTeams(Net.LocalPlayer)) return;

        wishedTeam = TeamNumber.none;
        if (IsScoring) Tell.Player("The sides are equal now");
    }

    /// <summary>Decided by the master alone. Otherwise two players who change at the same moment would both find the other team smaller.</summary>
    [Remote(From.Anyone, Rule.Free)]
    public void SetPlayerTeamRequest(int newTeam)
    {
        // Somebody else may have been faster, and this game may be master no longer.
        if (!Net.IsMaster || Net.Sender is not { } player || !CanChangeTeams(player) || newTeam != (int)Other(player.GetTeam())) return;

        if (Net.Session.MayChangeTeam(player, changeTeamCooldownTime)) netView!.Call(nameof(ChangeTeam), To.All, player.Number, newTeam);
    }

    [Remote(From.Master, Rule.Free)]
    public void ChangeTeam(int playerNumber, int newTeam)
    {
        if (newTeam is not ((int)TeamNumber.one or (int)TeamNumber.two) || Net.FindPlayer(playerNumber) is not { } player
            || !TryGetPvPPlayer(player, out var pvpPlayer))
            return;

        if (player.IsLocal)
        {
            if (wishedTeam == TeamNumber.none) return; // it sends him back to his starting place

            wishedTeam = TeamNumber.none;
            currentChangeTeamCooldownTime = changeTeamCooldownTime;
        }
        SetTeamForPlayer(pvpPlayer, (TeamNumber)newTeam);
        UpdateTeamPlayers();
        pvpPlayer.OnTeamSwitch(player);
    }

    /// <summary>A player's team is saved in his properties, which may arrive after the new phase.</summary>
    protected override void OnPlayerPropertiesChanged(NetPlayer player, IReadOnlyDictionary<string, object?> changed)
    {
        if (!IsInTeamMatch || MatchState == TeamMatchStateMachine.MatchStates.NotInMatch) return;

        if (changed.ContainsKey(Teams.ScoreKey) && !Net.IsMaster)
        {
            TakeScoreOf(player);
            UpdateTeamScores();
        }
        if (!changed.ContainsKey(Teams.TeamKey)) return;

        if (Net.IsMaster && IsOneTooMany(player)) player.SetTeam(Other(player.GetTeam()));
        if (player.IsLocal && player.GetTeam() != localPlayersTeam) SetLocalPlayerTeam(player.GetTeam());
        UpdateTeamPlayers();
    }

    /// <summary>Players who come at the same moment do not know of each other, and choose the same team.</summary>
    static bool IsOneTooMany(NetPlayer player) =>
        player.GetTeam() is not TeamNumber.none and var team && Teams.GetPlayers(team).Count > Teams.GetPlayers(Other(team)).Count + 1;

    static TeamNumber Other(TeamNumber team) => team == TeamNumber.one ? TeamNumber.two : TeamNumber.one;
}
