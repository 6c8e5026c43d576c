namespace PexloGames;

/// <summary>
/// What a player is in a match or in survival: the dinosaur that he plays. The owner tells the others what it is; they build a fighter
/// from that. The health goes its own way from then on.
/// </summary>
public sealed partial class PvPPlayer : PexloNetBehaviour
{
    const float fullHealth = 100000, secondsUnseenAfterRespawn = 4;

    /// <summary>In seconds.</summary>
    const float IN_COMBAT_TIMEOUT = 10, CHECK_FREQUNCY = 2;

    public Rider rider = null!;
    public CompressedHealthView compressedHealthView = null!;

    Routine? combatTimeoutCoroutine;
    float timeSinceLastCombatEvent;

    /// <summary>Kills in the present match, as they were counted here.</summary>
    public int currentScore { get; set; }

    /// <summary>Of the dinosaur that he fights with. Null before anybody has told.</summary>
    public BattleEntity? battleEntity { get => field.Alive(); internal set; }

    /// <summary>Known even after the player has left.</summary>
    public NetPlayer? netPlayer => field ??= netView?.Owner;

    public TeamNumber Team => netPlayer?.GetTeam() ?? TeamNumber.none;
    public Dino? mountedDino => rider.MountedDino.Alive();
    public bool isInitialisedAndNotDestroyed => IsAlive && battleEntity is not null;

    /// <summary>Brings the player back with full health.</summary>
    public void Revive() => battleEntity?.Revive(fullHealth);

    /// <summary>He comes back at the place of his new team.</summary>
    public void OnTeamSwitch(NetPlayer player)
    {
        if (player.IsLocal)
        {
            PlayerSpawner.instance?.SendPlayerToSpawnPoint();
            if (battleEntity is { } own) own.Revive(own.GetMaxHP());
        }
        battleEntity?.AsBlockable.ResetBlockCount();
    }

    public void ApplyTeamOutline()
    {
        if (TeamPvPManager.Instance is not { } match || match.localPlayer == this || mountedDino?.dinoMeshRenderer is not { } body) return;

        bool isFriend = NetworkRoomInfo.IsTeamPvPRoom && Team == match.localPlayersTeam;
        PlayerOutline.Apply(body, isFriend ? PlayerOutline.TeamColor.Blue : PlayerOutline.TeamColor.Red);
    }

    /// <summary>The rider stays hidden: he is the dinosaur.</summary>
    public void MakePlayerDinoVisible()
    {
        battleEntity?.Object.SetLayer((int)Layers.Horse, true);
        rider.riderAnim.Object.SetLayer((int)Layers.Invisible, true);
    }

    public void StartTimerForInCombatTimeout()
    {
        timeSinceLastCombatEvent = 0;
        combatTimeoutCoroutine ??= Start(LeaveCombatWhenQuiet());
    }

    public void StopCombatTimerCoroutine()
    {
        Stop(combatTimeoutCoroutine);
        combatTimeoutCoroutine = null;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        rider = rider.Alive() ?? Object.Get<Rider>()!;
    }

    /// <summary>In a match the name hangs over the dinosaur, and stands on the board.</summary>
    protected override void OnNetPlayerRenamed(NetPlayer player)
    {
        if (NetworkRoomInfo.IsStoryRoom || player != netPlayer || battleEntity is not { } fighter) return;

        NameFighter(fighter, player);
        TeamPvPManager.Instance?.UpdateTeamScores();
    }

    static void NameFighter(BattleEntity fighter, NetPlayer player) => fighter.Overlay.SetAsPvPOverlay(player.Name, player.Properties.Get(RiderNetworking.NET_PROPERTY_RANK, 1));

    protected override void OnLeftRoom() => currentScore = 0;
    protected override void OnDisconnected() => OnLeftRoom();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (NetworkRoomInfo.IsTeamPvPRoom && Team != TeamNumber.none) TeamPvPManager.Instance?.RemovePlayerFromTeams(this);
        else if (NetworkRoomInfo.IsSurvivalRoom) SurvivalManager.Instance?.OtherPlayerLeft(this);
        StopListening();
        EnvironmentSceneChanger.OnLoadingNewScene -= HandleNewSceneLoading;
    }

    IEnumerator<Wait> LeaveCombatWhenQuiet()
    {
        while (battleEntity is { InCombat: true } fighter)
        {
            yield return Wait.RealSeconds(CHECK_FREQUNCY);
            timeSinceLastCombatEvent += CHECK_FREQUNCY;
            if (timeSinceLastCombatEvent > IN_COMBAT_TIMEOUT) fighter.Alive()?.SetInCombat(false);
        }
        combatTimeoutCoroutine = null;
    }
}
