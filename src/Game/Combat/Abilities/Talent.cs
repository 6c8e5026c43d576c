namespace PexloGames.Abilities;

/// <summary>An ability that is always active once it is learnt.</summary>
public abstract class Talent : AbilityBase
{
    const int chances = 99;

    int rollRandomizer = -1;

    /// <summary>The fighter that has the talent.</summary>
    public BattleEntity Self => entity;

    /// <summary>Called every ten seconds.</summary>
    public virtual void OnTick() { }

    /// <summary>The target is null if another player's game reports the kill.</summary>
    public virtual void OnKill(BattleEntity? target) { }

    /// <summary>
    /// Decides whether a talent is triggered. The roll was sent with the attack, so all games agree; each talent derives its own value
    /// from it.
    /// </summary>
    protected bool DidProc(BasicAttack attack, int percentChance) => ProcessRoll(attack.roll) < percentChance;

    int ProcessRoll(int roll)
    {
        if (rollRandomizer < 0) rollRandomizer = GetType().FullName!.Sum(letter => letter);
        return (roll + rollRandomizer) % chances;
    }
}
