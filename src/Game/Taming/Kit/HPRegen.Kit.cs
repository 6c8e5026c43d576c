/*
 * Derives the healing of one tick from PerTime, with TICK_TIME as the span.
 */
namespace PexloGames;

public static partial class HPRegen
{
    public static int PerTick(float maxHP) => PerTime(maxHP, TICK_TIME);
}
