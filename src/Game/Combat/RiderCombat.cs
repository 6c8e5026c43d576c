namespace PexloGames;

/// <summary>Knows who fights for the player now: the rider, or the dinosaur that carries it.</summary>
[Unfinished("nobody dies")]
public sealed class RiderCombat
{
    readonly Rider rider;

    public event Action? battleEntityChanged;
    public event Action? OnPlayerRespawned;
    public event Action<Rider>? OnPlayerKilled { add { } remove { } }
    public event Action<Dino>? OnPlayerDinoKilled { add { } remove { } }
    public event Action<bool>? OnInCombatChanged { add { } remove { } }

    /// <summary>The rider's own.</summary>
    public BattleEntity battleEntity { get; }

    /// <summary>Somebody else's rider in a match, who fights through a dinosaur.</summary>
    public bool isOtherPvPRider { get; private set; }

    public BattleEntity CurrentBattleEntity
    {
        get;
        private set
        {
            field = value;
            battleEntityChanged?.Invoke();
        }
    }

    public RiderCombat(Rider rider)
    {
        this.rider = rider;
        battleEntity = rider.Object.GetBelow<BattleEntity>()!;
        CurrentBattleEntity = battleEntity;
    }

    public void OnDinoMounted(Dino dino) => CurrentBattleEntity = dino.battleEntity!;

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

    public void DefeatedDino(Dino dino) { }
    public void Revive() => OnPlayerRespawned?.Invoke();
    public void OnDestroy() { }
}
