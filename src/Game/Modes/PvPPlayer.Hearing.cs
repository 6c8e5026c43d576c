namespace PexloGames;

// Remote calls that the copies of this player receive in other games.
partial class PvPPlayer
{
    /// <summary>What is done as soon as the player's data has arrived.</summary>
    readonly HashSet<Action> awaited = [];

    /// <summary>Ends when he shows again after his return.</summary>
    Routine? unseen;

    /// <summary>Until then, only his team sees his name.</summary>
    bool IsNameSeen => unseen is not { HasEnded: false } || Team != TeamNumber.none && Team == TeamPvPManager.Instance?.localPlayersTeam;

    [Remote(From.Owner, Rule.RideInMatch, TakesLong = true)]
    public void SendPlayerDataRPC(int dinoToMountViewId, byte[] playerData)
    {
        if (rider.mountingController.FindDino(dinoToMountViewId) is not { } dino) return;

        rider.mountingController.MountRpcImpl(dino, instant: true);
        rider.SetPlayingAsDino(true, dino);
        dino.Owner = rider;
        UnpackDinoData(dino, playerData, Net.Sender!);
    }

    /// <summary>The dinosaur has gained a level or an ability during the match.</summary>
    [Remote(From.Owner, Rule.Match, TakesLong = true)]
    public void DinoHasGrownRPC(byte[] playerData)
    {
        if (battleEntity is not { Dino: { } dino } fighter) return;

        bool isSeen = fighter.Overlay.IsVisible; // not in the moment after his return
        if (!TakeDinoData(dino, playerData, Net.Sender!, out _)) return;

        fighter.ToggleOverlay(isSeen);
        ApplyTeamOutline(); // it may have another body now
    }

    /// <summary>Only shows the effect. The health itself is streamed.</summary>
    [Remote(From.Owner, Rule.Match, TakesLong = true)]
    public void ApplyHealingRPC(int healAmount) => battleEntity?.ApplyHealing(healAmount, showParticleAndSound: true, sendPvPUpdate: false);

    [Remote(From.Owner, Rule.Respawn)]
    public void PvPPlayerRespawnRPC() => PerformActionWhenInitialised(PvPPlayerRespawnImpl);

    [Remote(From.Owner, Rule.Free)]
    public void ApplyMakeVisibleOnLoadingScreenFinished()
    {
        Debug.Log("PVPTEST Received ApplyMakeVisibleOnLoadingScreenFinished from " + Net.Sender!.Name);
        if (!NetworkRoomInfo.IsStoryRoom) mapUpdater?.AddNewPlayerToMap(this);
        PerformActionWhenInitialised(MakePlayerDinoVisible);
    }

    MapUpdater? mapUpdater => field.Alive() ?? (field = Objects.First<MapUpdater>());

    /// <summary>Waits until the player's data has arrived, which may come after the call. It may never come, however often he calls.</summary>
    void PerformActionWhenInitialised(Action action)
    {
        if (IsReady()) action();
        else if (awaited.Add(action))
        {
            After(Wait.Until(IsReady), () =>
            {
                awaited.Remove(action);
                action();
            });
        }

        bool IsReady() => battleEntity is not null && TeamPvPManager.Instance?.localPlayer is not null;
    }

    /// <summary>Shows a player who has only just come back, because nobody is struck by somebody unseen.</summary>
    public void ShowReturned()
    {
        if (unseen is not { HasEnded: false }) return;

        Stop(unseen);
        MakePlayerDinoVisible();
    }

    /// <summary>Hides the player for a moment, so that nobody sees him move to his spawn point.</summary>
    void PvPPlayerRespawnImpl()
    {
        if (battleEntity is not { } fighter) return;

        fighter.EndDeeds(); // as in his own game: news of a last spell may have come after his fall, or after the beginning of the match
        fighter.CurrentHealth = fighter.GetMaxHP();
        fighter.Overlay.SetHealthBar(fighter.CurrentHealth, fighter.GetMaxHP(), instantly: true);
        Debug.Log($"Making {fighter.Object.Name} invisible");
        fighter.Object.SetLayer((int)Layers.Invisible, true);
        rider.battleEntity.Companions.IsHidden = true;
        Stop(unseen);
        unseen = After(Wait.Seconds(secondsUnseenAfterRespawn), MakePlayerDinoVisible);
        fighter.ToggleOverlay(IsNameSeen);
    }

    void HandleKilledBy(int killerViewID, int killReason)
    {
        battleEntity?.Die(NetView.Find(killerViewID)?.Object.Get<BattleEntity>(), killReason); // null if he has left meanwhile
        CountKill(killerViewID);
    }
}
