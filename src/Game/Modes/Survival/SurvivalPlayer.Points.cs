namespace PexloGames;

// Points: one for every half minute, and more for kills. After a defeat they are converted to food.
partial class SurvivalPlayer
{
    const int POINTS_PER_ITERATION = 1, foodPerPoint = 5, leastForKill = 1, mostForKill = 100;
    const float TIME_SECONDS_FOR_POINT = 30, POINT_REDUCTION_PER_KILL_PERC = 0.5f;

    static readonly PerGame<SurvivalPlayer?> leader = new(() => null);

    float survivalTimePointMilestone;

    /// <summary>By the service's clock.</summary>
    double reachedAt;

    /// <summary>The first of <see cref="Ranking"/>.</summary>
    public static SurvivalPlayer? leadingSurvivalPlayer { get => leader.Value.Alive(); private set => leader.Value = value; }

    /// <summary>The players by their points. Of two with the same, it is the one who had them first, and all games agree on that.</summary>
    public static IEnumerable<SurvivalPlayer> Ranking => All.Where(static player => player.netView?.Owner is not null)
        .OrderByDescending(static player => player.points).ThenBy(static player => player.reachedAt).ThenBy(static player => player.netView!.OwnerNumber);

    public int points
    {
        get;
        private set
        {
            if (value != field) reachedAt = Net.ServiceTime;
            field = value;
        }
    }

    /// <summary>His points before he lost them.</summary>
    public int lastPointScore { get; private set; }

    /// <summary>The food that he got after his last defeat.</summary>
    public int NumFoodLastRewarded { get; private set; }

    public static int PointsForKill(int lastPointScoreOfKilled) =>
        Math.Clamp((int)MathF.Round(lastPointScoreOfKilled * POINT_REDUCTION_PER_KILL_PERC), leastForKill, mostForKill);

    /// <summary>
    /// Called in every game. The killer's own game adds the points and feeds his dinosaur. Who has fallen meanwhile gets nothing: his next life
    /// begins without points, and until then he would lead.
    /// </summary>
    public void OnKill(BattleEntity killedEntity)
    {
        if (!NetworkRoomInfo.IsSurvivalRoom || netView is not { IsMine: true } || IsDead || killedEntity == BattleEntity) return;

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

    /// <summary>Sends the points. The last value before a loss is kept, because the news of a death may arrive after it.</summary>
    [Remote(From.Owner, Rule.Match)]
    public void SendPoints(int newPoints, double since)
    {
        if (newPoints is < 0 or > ToldNumbers.MostPoints) return;

        points = newPoints;
        reachedAt = since;
        UpdateLeadingSurvivalPlayer();
        if (points != 0) lastPointScore = points;
    }

    /// <summary>The player can have points already, from another area or from before a lost connection. Those who are here have had theirs first.</summary>
    protected override void OnJoinedRoom()
    {
        reachedAt = Net.ServiceTime;
        if (active) SendPointsToOthers();
    }

    protected override void OnNetPlayerConnected(NetPlayer player)
    {
        if (netView is { IsMine: true } && NetworkRoomInfo.IsSurvivalRoom)
            NetInstantiateManager.instance?.WhenReady(player, this, ready => netView?.Call(nameof(SendPoints), ready, points, reachedAt));
    }

    void EarnForTime()
    {
        if (survivalTime <= survivalTimePointMilestone) return;

        AddPoints(POINTS_PER_ITERATION, networkPointChange: true);
        survivalTimePointMilestone = survivalTime + TIME_SECONDS_FOR_POINT;
    }

    /// <summary>Whoever leads still does.</summary>
    void TakeOverPoints(SurvivalPlayer before)
    {
        points = before.points;
        reachedAt = before.reachedAt;
        UpdateLeadingSurvivalPlayer();
        SendPointsToOthers();
    }

    void ResetPoints()
    {
        points = 0;
        if (netView is { IsMine: true }) SendPointsToOthers();
        UpdateLeadingSurvivalPlayer();
    }

    void SendPointsToOthers()
    {
        if (NetworkRoomInfo.IsSurvivalRoom) netView?.Call(nameof(SendPoints), To.Others, points, reachedAt);
    }

    void UpdateLeadingSurvivalPlayer() => leadingSurvivalPlayer = Ranking.FirstOrDefault() ?? this;
}
