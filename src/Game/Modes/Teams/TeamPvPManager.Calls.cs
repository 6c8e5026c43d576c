namespace PexloGames;

// What is called out in a match: its beginning, its last seconds and the victory.
partial class TeamPvPManager
{
    const int secondsCounted = 10;

    int lastCount;
    bool isBeginningCalled;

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
        const float secondsOfBeginning = 5;

        if (!IsScoring || SceneLoader.loadingScene)
        {
            isBeginningCalled = false;
            return;
        }
        if (!isBeginningCalled) MatchCall.Instance?.Say(Terms.Say("Fight!"), Terms.Say("Beat the enemies with the red outline. Every one is a point."), secondsOfBeginning);
        isBeginningCalled = true;

        int left = (int)TeamMatchStateMachine.GetTimeSpan(Net.ServiceTime, matchStateMachine.MatchEndTime).TotalSeconds;
        if (left is > 0 and <= secondsCounted && left != lastCount) MatchCall.Instance?.Count(left);
        lastCount = left;
    }
}
