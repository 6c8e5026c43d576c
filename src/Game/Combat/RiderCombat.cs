namespace PexloGames;

/// <summary>Decides whether the player fights himself or through the dinosaur that he rides, and passes on the events of that fighter as his own.</summary>
public sealed partial class RiderCombat
{
    readonly Rider rider;

    /// <summary>Raised when the player's dinosaur has defeated another one.</summary>
    public Signal<Dino> OnDinoDefeated { get; } = new();
    public Signal<Dino> OnPlayerDinoKilled { get; } = new();
    public Signal<Rider> OnPlayerKilled { get; } = new();
    public Signal<bool> OnInCombatChanged { get; } = new();
    public Signal battleEntityChanged { get; } = new();
    public Signal OnPlayerRespawned { get; } = new();

    public RiderCombat(Rider rider)
    {
        this.rider = rider;
        rider.Hear(EnvironmentSceneChanger.NewSceneLoaded, LeaveCombat);
        rider.Hear(rider.Displaced, () => CurrentBattleEntity.Alive()?.StandStill());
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
            rider.Hear(value.OnInCombatChanged, RaiseOnInCombatChanged);
            rider.Hear(value.OnDeath, Kill);
            battleEntityChanged.Raise();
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

    public void DefeatedDino(Dino dino) => OnDinoDefeated.Raise(dino);

    /// <summary>Revives the rider. His dinosaur is revived separately.</summary>
    public void Revive()
    {
        battleEntity.Revive(battleEntity.CurrentStats.TotalHealth);
        SetControls(true);
        OnPlayerRespawned.Raise();
    }

    void Kill(BattleEntity entity)
    {
        if (isOtherPvPRider) return;

        rider.targetActionAI.Cancel();
        SetControls(false);
        rider.joyPawn.StopMoving();
        if (rider.joyPawn.isFlying) rider.joyPawn.ExitFlying();
        rider.joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        if (rider.MountedDino is { } dino && entity != battleEntity) OnPlayerDinoKilled.Raise(dino);
        else OnPlayerKilled.Raise(rider);
    }

    void SetControls(bool on)
    {
        rider.joypawnInputController?.ToggleInput(on);
        rider.MainViewNavigator?.Enabled = on;
    }

    void Leave(BattleEntity? entity)
    {
        rider.Unhear(entity?.OnInCombatChanged, RaiseOnInCombatChanged);
        rider.Unhear(entity?.OnDeath, Kill);
    }

    void RaiseOnInCombatChanged(bool inCombat) => OnInCombatChanged.Raise(inCombat);

    void LeaveCombat(SceneReference scene) => CurrentBattleEntity.Alive()?.SetInCombat(false);
}
