/*
 * Compares the distance between two fighters with this one's attackRange, which itself is already
 * too far.
 */
namespace PexloGames;

public partial class EntityCombat
{
    public bool InMeleeRange(BattleEntity target) => Vector3.Distance(entity.Object.Position, target.Object.Position) < entity.attackRange;
}
