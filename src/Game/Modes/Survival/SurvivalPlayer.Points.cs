namespace PexloGames;

// Points: one for every half minute, more for those who had some themselves. A death turns them into food.
partial class SurvivalPlayer
{
    const int POINTS_PER_ITERATION = 1, foodPerPoint = 5, leastForKill = 1, mostForKill = 100;
    const float TIME_SECONDS_FOR_POINT = 30, POINT_REDUCTION_PER_KILL_PERC = 0.5f;

    static readonly PerGame<SurvivalPlayer?> leader = new(() => null);

    float survivalTimePointMilestone;

    /// <summary>Who has most of all. Whoever only draws level does not take the lead.</summary>
    public static SurvivalPlayer? leadingSurvivalPlayer { get => leader.Value.Alive(); private set => leader.Value = value; }

    public int points { get; private set; }

    /// <summary>What he last had before he lost them.</summary>
    public int lastPointScore { get; private set; }

    /// <summary>Food that the player got for his points at his last death.</summary>
    public int NumFoodLastRewarded { get; private set; }

    public static int PointsForKill(int lastPointScoreOfKilled) =>
        Math.Clamp((int)MathF.Round(lastPointScoreOfKilled * POINT_REDUCTION_PER_KILL_PERC), leastForKill, mostForKill);

    /// <summary>Every game hears of the kill. That of the killer counts it, and the prey fills his stomach.</summary>
    public void OnKill(BattleEntity killedEntity)
    {
        if (!NetworkRoomInfo.IsSurvivalRoom || netView is not { IsMine: true } || killedEntity == BattleEntity) return;

        hungerResource.Add(hungerResource.Max, resetTime: true);
        AddPoints(PointsForKill(killedEntity.SurvivalPlayer?.lastPointScore ?? 0), networkPointChange: true);
    }

    public void OnKilled()
    {
        if (!NetworkRoomInfo.IsSurvivalRoom || netView is not { IsMine: true }) return;

        NumFoodLastRewarded = points * foodPerPoint;
        SupplyContainer.Instance.Meat.AddSupply(NumFoodLastRewarded, true);
        lastPointScore = points;
        ResetPoints();
    }

    public void AddPoints(int amount, bool networkPointChange)
    {
        points += amount;
        UpdateLeadingSurvivalPlayer();
        if (networkPointChange) SendPointsToOthers();
    }

    /// <summary>The last ones before a loss stay known: whoever hears late of a death is paid for them all the same.</summary>
    [Remote(From.Owner)]
    public void SendPoints(int newPoints)
    {
        points = newPoints;
        UpdateLeadingSurvivalPlayer();
        if (points != 0) lastPointScore = points;
    }

    /// <summary>He may bring some along: from another area, or from before his connection broke.</summary>
    protected override void OnJoinedRoom()
    {
        if (active) SendPointsToOthers();
    }

    protected override void OnNetPlayerConnected(NetPlayer player)
    {
        if (netView is { IsMine: true } && NetworkRoomInfo.IsSurvivalRoom)
            NetInstantiateManager.instance?.WhenReady(player, this, ready => netView?.Call(nameof(SendPoints), ready, points));
    }

    void EarnForTime()
    {
        if (survivalTime <= survivalTimePointMilestone) return;

        AddPoints(POINTS_PER_ITERATION, networkPointChange: true);
        survivalTimePointMilestone = survivalTime + TIME_SECONDS_FOR_POINT;
    }

    void ResetPoints()
    {
        points = 0;
        if (netView is { IsMine: true }) SendPointsToOthers();
        UpdateLeadingSurvivalPlayer();
    }

    void SendPointsToOthers()
    {
        if (NetworkRoomInfo.IsSurvivalRoom) netView?.Call(nameof(SendPoints), To.Others, points);
    }

    void UpdateLeadingSurvivalPlayer()
    {
        var best = leadingSurvivalPlayer ?? this;
        foreach (var player in All)
            if (player.points > best.points) best = player;
        leadingSurvivalPlayer = best;
    }
}
