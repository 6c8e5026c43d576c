namespace PexloGames;

/// <summary>The page on which a dinosaur's abilities are learnt.</summary>
[Unfinished("there is no such page")]
public sealed class UIAbilityWindow : Component
{
    static readonly PerGame<BattleEntity?> current = new(() => null);

    /// <summary>Whose abilities it shows.</summary>
    public static BattleEntity? currentEntity
    {
        get => current.Value.Alive();
        set => current.Value = value;
    }

    public void SetTarget(BattleEntity entity, bool owned) => currentEntity = entity;
}
