namespace PexloGames;

/// <summary>What others ask about a fighter's attack in order to block it.</summary>
[Unfinished("no attack can be blocked")]
public sealed class BlockingDecorator(BattleEntity entity, AbilityManager abilityManager)
{
    int blockCount;

    public BattleEntity Entity => entity;
    public AbilityManager AbilityManager => abilityManager;

    public int GetBlockCount() => blockCount;
    public void SetBlockCount(int count) => blockCount = count;
    public void ResetBlockCount() => blockCount = 0;
}
