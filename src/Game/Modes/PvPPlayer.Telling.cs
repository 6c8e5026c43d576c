namespace PexloGames;

// Remote calls that the owner sends.
partial class PvPPlayer
{
    /// <summary>A hash of the level and the abilities that the others know.</summary>
    int toldGrowth;
    double toldAt;

    /// <summary>Sends the data to one player, or to everybody if none is given.</summary>
    public void SendPlayerData(Dino dinoToMount, NetPlayer? singleTarget)
    {
        if (dinoToMount.battleEntity is not { } fighter || dinoToMount.netView is not { } dinosView) return;

        if (fighter != battleEntity) StopListening();
        battleEntity = fighter;
        compressedHealthView.SetBattleEntityToTrack(fighter);
        SubscribeToEventsIfNeeded(fighter);
        if (singleTarget is null) PvPHealthBank.Instance?.Prepare(dinoToMount);
        byte[] data = PackDinoData(dinoToMount, makeDinoInvisibleOnUnpack: singleTarget is null);
        if (singleTarget is null) toldGrowth = GrowthOf(fighter);
        TeamPvPManager.Instance?.localPlayer = this;

        if (singleTarget is not null) netView!.Call(nameof(SendPlayerDataRPC), singleTarget, dinosView.ViewId, data);
        else
        {
            rider.mountingController.RiderMountInstantImpl(dinoToMount);
            rider.mountingController.MountRpcImpl(dinoToMount, instant: true);
            rider.SetPlayingAsDino(true, dinoToMount);
            if (NetworkRoomInfo.IsTeamPvPRoom) TeamPvPManager.Instance?.SelectTeamForPlayer(this);
            else netPlayer?.SetTeam(TeamNumber.none);
            netView!.Call(nameof(SendPlayerDataRPC), To.Others, dinosView.ViewId, data);
        }
        if (Objects.First<OversightModel>() is { } oversight) fighter.Overlay.SetAsPvPOverlay(netPlayer?.Name ?? "", oversight.PlayerXpBank.PlayerLevel);
    }

    protected override void Tick()
    {
        if (Time.RealSinceStart >= toldAt + FairPlay.FastestChange) TellGrowth();
    }

    /// <summary>
    /// Sends the data again if the player has fed or taught his dinosaur during the match. Nobody believes in a spell of which he has not heard, so
    /// before a spell it is done at once.
    /// </summary>
    public void TellGrowth()
    {
        if (NetworkRoomInfo.IsStoryRoom || !IsMine || battleEntity is not { IsDead: false, Dino: { dinoBlueprint: not null } dino } fighter
            || GrowthOf(fighter) == toldGrowth)
            return;

        toldGrowth = GrowthOf(fighter);
        toldAt = Time.RealSinceStart;
        netView!.Call(nameof(DinoHasGrownRPC), To.Others, PackDinoData(dino, makeDinoInvisibleOnUnpack: false));
    }

    /// <summary>A hash that changes with every level, evolution and ability.</summary>
    static int GrowthOf(BattleEntity fighter)
    {
        int growth = HashCode.Combine(fighter.Level, fighter.Dino?.dinoBlueprint?.CurrentEvolutionLevel);
        for (int i = 0; i < fighter.AllAbilities().Count; i++) growth = HashCode.Combine(growth, fighter.AllAbilities()[i].BaseLevel);
        return growth;
    }

    void SubscribeToEventsIfNeeded(BattleEntity fighter)
    {
        if (!fighter.PvPEventsSubscribed)
        {
            Hear(fighter.SendPvPApplyHealing, SendApplyHealingRPC);
            Hear(fighter.SendPvPPlayerRespawn, SendPvPPlayerRespawn);
            Hear(fighter.InCombatSetToTrue, OnInCombatSetToTrue);
        }
        Hear(compressedHealthView.OnSendingKiller, LocalPlayerKilled);
        Hear(EnvironmentSceneChanger.OnLoadingNewScene, HandleNewSceneLoading);
        if (LoadingScreenController.Instance is not { } screen) return;

        screen.RemoveFadeOutCallback(SendLoadingScreenFinishedRPC);
        screen.AddFadeOutCallback(SendLoadingScreenFinishedRPC);
    }

    void SendApplyHealingRPC(float amount) => netView!.Call(nameof(ApplyHealingRPC), To.Others, (int)amount);
    void SendPvPPlayerRespawn() => netView!.Call(nameof(PvPPlayerRespawnRPC), To.Others);
    void SendLoadingScreenFinishedRPC() => netView!.Call(nameof(ApplyMakeVisibleOnLoadingScreenFinished), To.Others);
    void OnInCombatSetToTrue() => StartTimerForInCombatTimeout();

    void LocalPlayerKilled(int killerViewID) => CountKill(killerViewID);

    /// <summary>The next match begins anew. In the story, where fights have another end, nothing of this one may go on.</summary>
    void HandleNewSceneLoading()
    {
        StopCombatTimerCoroutine();
        StopListening();
        compressedHealthView.battleEntityBeingTracked = null;
    }

    void StopListening()
    {
        if (battleEntity is { } fighter) Unsubscribe(fighter);
        LoadingScreenController.Instance?.RemoveFadeOutCallback(SendLoadingScreenFinishedRPC);
    }

    void Unsubscribe(BattleEntity fighter)
    {
        Unhear(fighter.SendPvPApplyHealing, SendApplyHealingRPC);
        Unhear(fighter.SendPvPPlayerRespawn, SendPvPPlayerRespawn);
        Unhear(fighter.InCombatSetToTrue, OnInCombatSetToTrue);
    }

    /// <summary>A player's own death gives him no point. The killer may ride another dinosaur by now.</summary>
    void CountKill(int killerViewID)
    {
        if (NetView.OwnerOf(killerViewID) is { } killer && killer != netPlayer) TeamPvPManager.Instance?.CountKill(killer);
    }
}
