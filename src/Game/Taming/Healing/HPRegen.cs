namespace PexloGames;

/// <summary>The health that a dinosaur recovers per second at home. Small ones need half an hour, the biggest up to twenty hours.</summary>
public static partial class HPRegen
{
    public const float TICK_TIME = 10;

    const float MIN_HP = 500, MAX_HP = 30000, SECS_TO_REGEN_MIN = 30 * 60, SECS_TO_REGEN_MAX = 1200 * 60;

    public static int PerTime(float maxHP, float duration) => (int)MathF.Ceiling(HPRegenPerSec(maxHP) * duration);
    public static float HPRegenPerSec(float maxHP) => HPRegenPercent(maxHP) * maxHP;

    /// <summary>From 0 to 1, for one second.</summary>
    public static float HPRegenPercent(float maxHP) => 1 / float.Lerp(SECS_TO_REGEN_MIN, SECS_TO_REGEN_MAX, NormalizedHP(maxHP));
    public static float NormalizedHP(float maxHP) => Numbers.Share(MIN_HP, MAX_HP, maxHP);
}
