namespace PexloGames;

/// <summary>
/// A player in a match or in survival, with the dinosaur that he plays. The owner sends the dinosaur's data once, and the others
/// create a fighter from it. Its health is streamed separately.
/// </summary>
public sealed partial class PvPPlayer : PexloNetBehaviour
{
    const float fullHealth = 100000, secondsUnseenAfterRespawn = 4;

    /// <summary>Seconds.</summary>
    const float IN_COMBAT_TIMEOUT = 10, CHECK_FREQUNCY = 2;

    public Rider rider = null!;
    public CompressedHealthView compressedHealthView = null!;

    Routine? combatTimeoutCoroutine;
    float timeSinceLastCombatEvent;

    /// <summary>The kills in the current match, as the master has counted them.</summary>
    public int currentScore { get; set; }

    /// <summary>Those of which this game has heard itself since the match began.</summary>
    public int KillsHeardOf { get; set; }

    /// <summary>The dinosaur that he fights with. Null until its data has arrived.</summary>
    public BattleEntity? battleEntity { get => field.Alive(); internal set; }

    /// <summary>Stays known after the player has left.</summary>
    public NetPlayer? netPlayer => field ??= netView?.Owner;

    public TeamNumber Team => netPlayer?.GetTeam() ?? TeamNumber.none;
    public Dino? mountedDino => rider.MountedDino.Alive();

    /// <summary>Revives the dinosaur with full health. If it is alive, what it does and suffers ends here.</summary>
    public void Revive()
    {
        battleEntity?.EndDeeds();
        battleEntity?.SetInCombat(false);
        battleEntity?.Revive(fullHealth);
        if (!IsNameSeen) battleEntity?.ToggleOverlay(false); // his own game may have begun the match a little earlier
    }

    /// <summary>Moves the player to a spawn point of his new team.</summary>
    public void OnTeamSwitch(NetPlayer player)
    {
        rider.Uproot();
        battleEntity?.EndDeeds();
        if (!player.IsLocal) return;

        GameManager.Instance?.cutsceneSequenceManager.CutShort(); // he may have fallen since he asked for it
        PlayerSpawner.instance?.SendPlayerToSpawnPoint();
        if (battleEntity is { } own) own.Revive(own.GetMaxHP());
    }

    public void ApplyTeamOutline()
    {
        if (TeamPvPManager.Instance is not { } match || match.localPlayer == this || mountedDino?.dinoMeshRenderer is not { } body) return;

        bool isFriend = NetworkRoomInfo.IsTeamPvPRoom && Team == match.localPlayersTeam;
        PlayerOutline.Apply(body, isFriend ? PlayerOutline.TeamColor.Blue : PlayerOutline.TeamColor.Red);
    }

    /// <summary>The rider stays invisible, because the player is the dinosaur.</summary>
    public void MakePlayerDinoVisible()
    {
        battleEntity?.Object.SetLayer((int)Layers.Horse, true);
        rider.battleEntity.Companions.IsHidden = false;
        rider.riderAnim.Object.SetLayer((int)Layers.Invisible, true);
        if (battleEntity is { IsDead: false } fighter) fighter.ToggleOverlay(true);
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

    /// <summary>In matches the name shows over the dinosaur and on the scoreboard.</summary>
    protected override void OnNetPlayerRenamed(NetPlayer player)
    {
        if (NetworkRoomInfo.IsStoryRoom || player != netPlayer || battleEntity is not { } fighter) return;

        NameFighter(fighter, player);
        TeamPvPManager.Instance?.UpdateTeamScores();
    }

    static void NameFighter(BattleEntity fighter, NetPlayer player) =>
        fighter.Overlay.SetAsPvPOverlay(player.Name, RiderNetworking.RankOf(player));

    protected override void OnLeftRoom() => currentScore = KillsHeardOf = 0;
    protected override void OnDisconnected() => OnLeftRoom();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (NetworkRoomInfo.IsTeamPvPRoom && Team != TeamNumber.none) TeamPvPManager.Instance?.RemovePlayerFromTeams(this);
        else if (NetworkRoomInfo.IsSurvivalRoom) SurvivalManager.Instance?.OtherPlayerLeft(this);
        StopListening();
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
