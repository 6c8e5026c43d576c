namespace PexloGames;

/// <summary>Decides whether the player fights himself or through the dinosaur that he rides, and passes on the events of that fighter as his own.</summary>
public sealed partial class RiderCombat
{
    readonly Rider rider;

    /// <summary>Raised when the player's dinosaur has defeated another one.</summary>
    public event Action<Dino>? OnDinoDefeated;
    public event Action<Dino>? OnPlayerDinoKilled;
    public event Action<Rider>? OnPlayerKilled;
    public event Action<bool>? OnInCombatChanged;
    public event Action? battleEntityChanged;
    public event Action? OnPlayerRespawned;

    public RiderCombat(Rider rider)
    {
        this.rider = rider;
        EnvironmentSceneChanger.NewSceneLoaded += LeaveCombat;
        battleEntity = rider.Object.GetBelow<BattleEntity>()!;
        battleEntity.SetAnimator(rider.riderAnim);
        CurrentBattleEntity = battleEntity;
    }

    /// <summary>The rider as a fighter on foot.</summary>
    public BattleEntity battleEntity { get; }

    /// <summary>True for another player's rider in a match, who fights through a dinosaur.</summary>
    public bool isOtherPvPRider { get; private set; }

    public BattleEntity CurrentBattleEntity
    {
        get;
        private set
        {
            bool wasInCombat = field.Alive() is { InCombat: true };
            Leave(field);
            field = value;
            value.OnInCombatChanged += RaiseOnInCombatChanged;
            value.OnDeath += Kill;
            battleEntityChanged?.Invoke();
            if (wasInCombat != value.InCombat) RaiseOnInCombatChanged(value.InCombat);
        }
    }

    /// <summary>In the saddle the rider recovers from what he has suffered on foot. In a match his health is what he has left.</summary>
    public void OnDinoMounted(Dino dino)
    {
        if (NetworkRoomInfo.IsStoryRoom && battleEntity.Alive() is { IsInitialised: true, IsDead: false }) battleEntity.SetHP(battleEntity.GetMaxHP());
        CurrentBattleEntity = dino.battleEntity!;
    }

    public void ResetBattleEntityToRiders()
    {
        CurrentBattleEntity = battleEntity;
        rider.riderTargettingController.SetRiderAsTargetter();
        rider.riderActionUI?.ToggleAbilityButtons(false);
    }

    public void SetBattleEntityToDinoBattleEntity(Dino dino)
    {
        rider.mountingController.OnBattleEntitySetToDinoBattleEntity(dino);
        CurrentBattleEntity = dino.battleEntity!;
        isOtherPvPRider = true;
    }

    public void DefeatedDino(Dino dino) => OnDinoDefeated?.Invoke(dino);

    /// <summary>Revives the rider. His dinosaur is revived separately.</summary>
    public void Revive()
    {
        battleEntity.Revive(battleEntity.CurrentStats.TotalHealth);
        SetControls(true);
        OnPlayerRespawned?.Invoke();
    }

    public void OnDestroy()
    {
        EnvironmentSceneChanger.NewSceneLoaded -= LeaveCombat;
        Leave(CurrentBattleEntity);
    }

    void Kill(BattleEntity entity)
    {
        if (isOtherPvPRider) return;

        rider.targetActionAI.Cancel();
        SetControls(false);
        rider.joyPawn.StopMoving();
        if (rider.joyPawn.isFlying) rider.joyPawn.ExitFlying();
        rider.joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        if (rider.MountedDino is { } dino && entity != battleEntity) OnPlayerDinoKilled?.Invoke(dino);
        else OnPlayerKilled?.Invoke(rider);
    }

    void SetControls(bool on)
    {
        rider.joypawnInputController?.ToggleInput(on);
        rider.MainViewNavigator?.Enabled = on;
    }

    void Leave(BattleEntity? entity)
    {
        if (entity is null) return;

        entity.OnInCombatChanged -= RaiseOnInCombatChanged;
        entity.OnDeath -= Kill;
    }

    void RaiseOnInCombatChanged(bool inCombat) => OnInCombatChanged?.Invoke(inCombat);

    void LeaveCombat(SceneReference scene) => CurrentBattleEntity.Alive()?.SetInCombat(false);
}
