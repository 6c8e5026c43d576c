namespace PexloGames;

/// <summary>What one dinosaur can do, in three groups. The block and the focus, which all have, stand aside.</summary>
public sealed class AbilityListController : Component
{
    public AbilityIconGroup spellsGroup = null!, talentsGroup = null!, focusGroup = null!;

    public void SpawnAbilities(BattleEntity entity)
    {
        spellsGroup.Setup(entity.Spells.Where(static spell => spell is not Block));
        talentsGroup.Setup(entity.Talents.Where(static talent => talent is not Focus));
        focusGroup.Setup(entity.Talents.OfType<Focus>());
    }
}
