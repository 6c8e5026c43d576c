namespace PexloGames;

/// <summary>
/// The hunger, thirst and points of a dinosaur in a survival room. Hunger and thirst are calculated only for the local player; of
/// others only the points are known.
/// </summary>
public sealed partial class SurvivalPlayer : PexloNetBehaviour
{
    const float most = 100, drainInterval = 3, thirstPerInterval = 1, hungerPerInterval = 4.5f;
    const float DRINKING_INTERVAL = 1, THIRST_ADD_PER_DRINK = 5, PERCENT_HEAL_PER_DRINK = 0.01f;
    const float STARVE_DAMAGE_INTERVAL = 1, STARVE_HP_LOSS_PERC = 0.02f;

    /// <summary>With less food or water than this, everybody sees that it grows weak.</summary>
    const float weakBelow = 35;

    static readonly PerGame<List<SurvivalPlayer>> all = new(() => []);

    SurvivalTimer drinkTimer = null!, starveTimer = null!;

    /// <summary>All players in the order in which they joined.</summary>
    public static IReadOnlyList<SurvivalPlayer> All => all.Value;

    public SurvivalResource thirstResource { get; private set; } = new("Thirst", most, thirstPerInterval, drainInterval);
    public SurvivalResource hungerResource { get; private set; } = new("Hunger", most, hungerPerInterval, drainInterval);

    /// <summary>From 0 to 1: how near the dinosaur is to dying of hunger or thirst.</summary>
    public float Need => !active || IsDead ? 0 : 1 - Math.Min(1, MathF.Min(hungerResource.Value, thirstResource.Value) / weakBelow);

    /// <summary>What he has run out of, as a <see cref="DeathReason"/>.</summary>
    public int Lack => hungerResource.Value <= 0 ? DeathReason.Hunger : thirstResource.Value <= 0 ? DeathReason.Thirst : DeathReason.None;

    /// <summary>Seconds.</summary>
    public float survivalTime { get; private set; }
    public bool IsDrinking { get; private set; }

    /// <summary>True if this game calculates hunger and thirst.</summary>
    public bool active { get; private set; }

    public BattleEntity? BattleEntity { get => field.Alive(); private set; }
    public bool IsLocalPlayer => BattleEntity is { IsLocalPlayer: true };
    public string NickName => BattleEntity?.Nickname ?? "";
    public bool IsDead => BattleEntity is { IsDead: true };

    bool IsOurs => NetworkRoomInfo.IsSurvivalRoom && BattleEntity is { Dino: not null } && netView is { IsMine: true };

    /// <summary>False during loading and while the connection is lost. Hunger and thirst stop then.</summary>
    static bool CanPlay => Net.InRoom && !SceneLoader.loadingScene;

    /// <summary>Called again if another player takes over the dinosaur.</summary>
    public void Initialize(BattleEntity battleEntity)
    {
        BattleEntity = battleEntity;
        drinkTimer = new(DRINKING_INTERVAL, OnDrink, () => IsDrinking, resetOnActivate: true);
        starveTimer = new(STARVE_DAMAGE_INTERVAL, OnStarve, () => Lack != DeathReason.None, resetOnActivate: true);
        if (!all.Value.Contains(this)) all.Value.Add(this);
        leadingSurvivalPlayer ??= this;
    }

    public SurvivalResource? GetResource(string name) => name == thirstResource.Name ? thirstResource : name == hungerResource.Name ? hungerResource : null;

    public void SetDrinking(bool on)
    {
        drinkTimer?.Reset();
        IsDrinking = on;
    }

    /// <summary>True if a camera sees the body.</summary>
    public bool IsVisible() => BattleEntity?.Dino?.dinoMeshRenderer is { IsVisible: true };

    public TimeSpan SurvivalTimeSpan() => TimeSpan.FromSeconds((int)survivalTime);

    public void OnRevived() => ResetAll();

    public void ResetAll()
    {
        thirstResource.Reset();
        hungerResource.Reset();
        survivalTime = survivalTimePointMilestone = 0;
        ResetPoints();
    }

    protected override void Tick()
    {
        if (IsOurs != active)
        {
            active = !active;
            if (active) Begin();
            else BattleEntity?.Animator?.Weariness = 0;
        }
        if (!active) return;

        BattleEntity!.Animator?.Weariness = Need;
        if (IsDead || !CanPlay) return;

        survivalTime += Time.Delta;
        EarnForTime();
        drinkTimer.Tick();
        starveTimer.Tick();
        thirstResource.Tick();
        hungerResource.Tick();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        all.Value.Remove(this);
        if (leadingSurvivalPlayer is null) leadingSurvivalPlayer = Ranking.FirstOrDefault();
    }

    /// <summary>
    /// Starts a life. If the player only changes his dinosaur, the old one still exists in this frame and passes on hunger, thirst and
    /// points.
    /// </summary>
    void Begin()
    {
        ResetAll();
        if (all.Value.Find(other => other != this && other is { active: true, IsDead: false }) is not { } before) return;

        (hungerResource.Value, thirstResource.Value) = (before.hungerResource.Value, before.thirstResource.Value);
        (survivalTime, survivalTimePointMilestone) = (before.survivalTime, before.survivalTimePointMilestone);
        TakeOverPoints(before);
    }

    void OnDrink()
    {
        thirstResource.Add(THIRST_ADD_PER_DRINK, resetTime: true);
        BattleEntity!.ShowFX(EntityFX.EffectType.Heal, DRINKING_INTERVAL);
        BattleEntity.Heal(BattleEntity.GetMaxHP() * PERCENT_HEAL_PER_DRINK);
    }

    void OnStarve() => BattleEntity!.ApplyDamage(BattleEntity, MathF.Ceiling(BattleEntity.GetMaxHP() * STARVE_HP_LOSS_PERC));
}
