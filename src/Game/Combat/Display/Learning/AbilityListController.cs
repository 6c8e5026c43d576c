namespace PexloGames;

/// <summary>The abilities of a dinosaur in three groups. Block and Focus, which every dinosaur has, are shown separately.</summary>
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
