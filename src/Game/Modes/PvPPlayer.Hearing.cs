namespace PexloGames;

// What the copies of this player hear in the other games.
partial class PvPPlayer
{
    [Remote(From.Owner)]
    public void SendPlayerDataRPC(int dinoToMountViewId, byte[] playerData)
    {
        if (rider.mountingController.FindDino(dinoToMountViewId) is not { } dino) return;

        rider.mountingController.MountRpcImpl(dino, instant: true);
        rider.SetPlayingAsDino(true, dino);
        dino.Owner = rider;
        UnpackDinoData(dino, playerData, Net.Sender!);
    }

    /// <summary>He has fed his dinosaur or taught it something where he plays.</summary>
    [Remote(From.Owner)]
    public void DinoHasGrownRPC(byte[] playerData)
    {
        if (battleEntity is { Dino: { } dino } && TakeDinoData(dino, playerData, Net.Sender!, out _)) ApplyTeamOutline(); // it may have another body now
    }

    /// <summary>To be seen and heard. The health itself comes with the stream.</summary>
    [Remote(From.Owner)]
    public void ApplyHealingRPC(int healAmount) => battleEntity?.ApplyHealing(healAmount, showParticleAndSound: true, sendPvPUpdate: false);

    [Remote(From.Owner)]
    public void PvPPlayerRespawnRPC() => PerformActionWhenInitialised(PvPPlayerRespawnImpl);

    [Remote(From.Owner)]
    public void ApplyMakeVisibleOnLoadingScreenFinished()
    {
        Debug.Log("PVPTEST Received ApplyMakeVisibleOnLoadingScreenFinished from " + Net.Sender!.Name);
        if (!NetworkRoomInfo.IsStoryRoom) mapUpdater?.AddNewPlayerToMap(this);
        PerformActionWhenInitialised(MakePlayerDinoVisible);
    }

    MapUpdater? mapUpdater => field.Alive() ?? (field = Objects.First<MapUpdater>());

    /// <summary>The news may be here before the player's data.</summary>
    void PerformActionWhenInitialised(Action action)
    {
        if (IsReady()) action();
        else After(Wait.Until(IsReady), action);

        bool IsReady() => battleEntity is not null && TeamPvPManager.Instance?.localPlayer is not null;
    }

    /// <summary>Nobody sees him travel to the place where he comes back.</summary>
    void PvPPlayerRespawnImpl()
    {
        if (battleEntity is not { } fighter) return;

        fighter.CurrentHealth = fighter.GetMaxHP();
        fighter.Overlay.SetHealthBar(fighter.CurrentHealth, fighter.GetMaxHP(), instantly: true);
        if (Team == TeamPvPManager.Instance?.localPlayersTeam) fighter.Overlay.ToggleVisibility(true);
        Debug.Log($"Making {fighter.Object.Name} invisible");
        fighter.Object.SetLayer((int)Layers.Invisible, true);
        After(Wait.Seconds(secondsUnseenAfterRespawn), MakePlayerDinoVisible);
    }

    void HandleKilledBy(int killerViewID, int killReason)
    {
        if (NetView.Find(killerViewID) is not { } killer) return;

        if (killer.Object.Get<BattleEntity>() is { } attacker) battleEntity?.Die(attacker, killReason);
        if (killer.Owner is { } player && netPlayer != Net.Master) CountKill(player); // the master has written his own death down before he tells of it
    }
}
