namespace PexloGames;

// What is called out in a match: its beginning, its last seconds and the victory.
partial class TeamPvPManager
{
    const int secondsCounted = 10;

    int lastCount;

    /// <summary>How many enemies there were at the last call. Null if this match has not been called out.</summary>
    int? enemiesCalled;
    float secondsWithoutEnemies;

    /// <summary>The team that leads. None if both have the same score.</summary>
    public TeamNumber LeadingTeam => (GetTeamScore(TeamNumber.one) - GetTeamScore(TeamNumber.two)) switch
    {
        > 0 => TeamNumber.one,
        < 0 => TeamNumber.two,
        _ => TeamNumber.none,
    };

    /// <summary>The winners roar until the next match is announced, and the player sees the face of his own dinosaur when it does.</summary>
    public void Celebrate()
    {
        const float degreesToFace = 155;

        if (LeadingTeam is not (not TeamNumber.none and var winner)) return;

        LetRoar(winner);
        if (localPlayersTeam == winner && localPlayer is { battleEntity.IsDead: false }) GameCamera.Instance.SetOrbitalRotations(degreesToFace);
    }

    void LetRoar(TeamNumber winner)
    {
        const float secondsBetweenRoars = 3.5f;

        foreach (var player in netPlayerToPvPPlayer.Values)
            if (player.Alive() is { battleEntity.IsDead: false } alive && alive.Team == winner) alive.mountedDino?.PlayRoar();
        After(Wait.Seconds(secondsBetweenRoars), () =>
        {
            if (MatchState == TeamMatchStateMachine.MatchStates.MatchIsOver) LetRoar(winner);
        });
    }

    void CallOut()
    {
        if (!IsScoring || SceneLoader.loadingScene)
        {
            enemiesCalled = null;
            secondsWithoutEnemies = 0;
            return;
        }
        CallToFight();

        int left = (int)TeamMatchStateMachine.GetTimeSpan(Net.ServiceTime, matchStateMachine.MatchEndTime).TotalSeconds;
        if (left is > 0 and <= secondsCounted && left != lastCount) MatchCall.Instance?.Count(left);
        lastCount = left;
    }

    /// <summary>Nobody is sent to fight when there is nobody to fight, and nobody is left alone without a word.</summary>
    void CallToFight()
    {
        const float secondsOfCall = 5, secondsToFindEnemies = 1; // the others' teams may arrive after the match has begun

        if (localPlayersTeam == TeamNumber.none || !PlayerScreen.IsPlayerInWorld) return; // he would not see it behind a page

        int enemies = GetNumPlayersOnTeam(enemyTeam);
        secondsWithoutEnemies = enemies > 0 ? 0 : secondsWithoutEnemies + Time.Delta;
        if (secondsWithoutEnemies is > 0 and < secondsToFindEnemies) return;

        if (enemiesCalled is not { } before || (before == 0) != (enemies == 0))
        {
            if (enemies == 0) MatchCall.Instance?.SayNoEnemies(canChangeSides: GetNumPlayersOnTeam(localPlayersTeam) > 1, secondsOfCall);
            else MatchCall.Instance?.Say(Terms.Say("Fight!"), Terms.Say("Beat the enemies with the red outline. Every one is a point."), secondsOfCall);
        }
        enemiesCalled = enemies;
    }
}
