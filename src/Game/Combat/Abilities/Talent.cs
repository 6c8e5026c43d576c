namespace PexloGames.Abilities;

/// <summary>An ability that works by itself as soon as it is learnt.</summary>
public abstract class Talent : AbilityBase
{
    const int chances = 99;

    int rollRandomizer = -1;

    /// <summary>The dinosaur that has learnt it.</summary>
    public BattleEntity Self => entity;

    /// <summary>Every ten seconds.</summary>
    public virtual void OnTick() { }

    /// <summary>Of other players' kills nobody knows whom they killed.</summary>
    public virtual void OnKill(BattleEntity? target) { }

    /// <summary>All games come to the same answer, because the luck travels with the blow. Two talents do not share it.</summary>
    protected bool DidProc(BasicAttack attack, int percentChance) => ProcessRoll(attack.roll) < percentChance;

    int ProcessRoll(int roll)
    {
        if (rollRandomizer < 0) rollRandomizer = GetType().FullName!.Sum(letter => letter);
        return (roll + rollRandomizer) % chances;
    }
}
