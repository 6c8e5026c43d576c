namespace PexloGames;

/// <summary>
/// Sends a fighter's health in matches and survival, and who killed it. Every game counts kills from this message, so each is sent
/// only once.
/// </summary>
public sealed class CompressedHealthView : NetBehaviour, IObserved
{
    const int HEALTH_BIT_LENGTH = 16, KILLER_VIEW_ID_BIT_LENGTH = 31;
    const int mostBytes = 7;

    /// <summary>Set to send everything with the next message, because somebody new is listening.</summary>
    public bool initialState;

    readonly List<bool> bits = [];
    readonly byte[] buffer = new byte[mostBytes];
    int lastSentHealth, lastReceivedHealth;
    bool wasAlive, hasHeardOfDeath;

    /// <summary>Raised in the victim's game with the ID of the killer's network view, before the others receive it.</summary>
    public Signal<int> OnSendingKiller { get; } = new();

    /// <summary>Raised with the ID of the killer's network view and a <see cref="DeathReason"/>.</summary>
    public Signal<int, int> OnReceivedKiller { get; } = new();

    [FromCode] public BattleEntity? battleEntityBeingTracked;

    /// <summary>A fighter who was dead when this game first saw him has been counted already.</summary>
    public void SetBattleEntityToTrack(BattleEntity battleEntity)
    {
        hasHeardOfDeath = battleEntity.CurrentHealth <= 0;
        battleEntityBeingTracked = battleEntity;
    }

    public ReadOnlySpan<byte> WriteState()
    {
        bits.Clear();
        if (NetworkRoomInfo.IsPvPRoom && battleEntityBeingTracked.Alive() is { } entity) Write(entity);
        else bits.AddRange(false, false);
        initialState = false;
        return bits.Pack(buffer);
    }

    void Write(BattleEntity entity)
    {
        int? killer = TakeKiller(entity);
        if (killer is { } sent) OnSendingKiller.Raise(sent);

        int health = DefaultBattleable.WholeHealth(entity.CurrentHealth);
        bool writesAll = initialState || netView is { SentData: false };
        if (writesAll && entity.CurrentHealth == 0) killer ??= entity.lastKillersViewId; // a new listener may have missed the killer
        bool sendsHealth = health != lastSentHealth || killer is not null || writesAll;
        bits.Add(sendsHealth);
        bits.Add(killer is not null);
        if (sendsHealth) bits.Append(lastSentHealth = health, 0, HEALTH_BIT_LENGTH);
        if (killer is not { } killerID) return;

        bits.Append(killerID, 0, KILLER_VIEW_ID_BIT_LENGTH);
        if (SurvivorKilledBy(killerID, entity) is { } survivor) AppendReason(survivor);
    }

    /// <summary>Returns the killer once for each death, and null at any other time.</summary>
    int? TakeKiller(BattleEntity entity)
    {
        bool hasDied = wasAlive && entity.CurrentHealth == 0;
        wasAlive = entity.CurrentHealth > 0;
        return hasDied ? entity.lastKillersViewId : null;
    }

    public void ReadState(ReadOnlySpan<byte> state, double sentAt)
    {
        bits.Unpack(state);
        if (bits.Count < 2) return;

        bool hasHealth = bits[0];
        bool hasKiller = bits[1];
        int at = 2;
        int length = at + (hasHealth ? HEALTH_BIT_LENGTH : 0) + (hasKiller ? KILLER_VIEW_ID_BIT_LENGTH : 0);
        if (!bits.EndsAt(length)) return;

        int health = hasHealth ? CompressionExtentions.DecodeInt(bits, ref at, HEALTH_BIT_LENGTH, 0) : lastReceivedHealth;
        if (hasHealth) UpdateHealth(health);
        if (health > 0) hasHeardOfDeath = false;
        if (!hasKiller || health > 0 || hasHeardOfDeath || battleEntityBeingTracked.Alive() is not { } entity) return;

        hasHeardOfDeath = true;
        if (netView is { Owner: { } player } && !Net.Session.MayDie(player)) return;

        int killer = CompressionExtentions.DecodeInt(bits, ref at, KILLER_VIEW_ID_BIT_LENGTH, 0);
        OnReceivedKiller.Raise(killer, SurvivorKilledBy(killer, entity) is null ? DeathReason.None : ReadReason(at));
        BattleEntity.FromNetID(killer, killedBy => killedBy.OnKillRemote(entity));
    }

    public void UpdateHealth(int newHealth)
    {
        if (battleEntityBeingTracked.Alive() is not { } entity) return;

        Debug.Log($"PVPTEST ### Received health update for {entity.Object.Name}: ReceivedHealth: {newHealth}, LastHealth: {lastReceivedHealth}");
        if (newHealth == lastReceivedHealth) return;

        entity.UpdateCurrentHealth(newHealth);
        lastReceivedHealth = newHealth;
        if (newHealth != 0) return;

        entity.CatchUp();
        entity.EndDeeds();
    }

    /// <summary>The fighter as a survivor if he counts as his own killer, which means that he died of hunger or thirst.</summary>
    static SurvivalPlayer? SurvivorKilledBy(int killer, BattleEntity entity) =>
        NetworkRoomInfo.IsSurvivalRoom && killer == entity.NetView?.ViewId ? entity.SurvivalPlayer : null;

    /// <summary>Writes two bits: thirst instead of hunger, and neither of them.</summary>
    void AppendReason(SurvivalPlayer survivor)
    {
        bits.Add(survivor.Lack == DeathReason.Thirst);
        bits.Add(survivor.Lack == DeathReason.None);
    }

    int ReadReason(int at) => bits[at + 1] ? DeathReason.None : bits[at] ? DeathReason.Thirst : DeathReason.Hunger;
}
