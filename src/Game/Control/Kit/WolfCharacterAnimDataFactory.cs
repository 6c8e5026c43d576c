/*
 * Builds a new list at each call, so a caller can change its own without affecting others. Both
 * lists share the same four triggered animations with equal weight, and the flying one puts a
 * flight animation before them.
 */
namespace PexloGames;

/// <summary>The animations of displayed wolves.</summary>
public static class WolfCharacterAnimDataFactory
{
    public static List<WeightedCharacterAnimData> GetWolfAnimationData(bool isFlying) =>
        isFlying ? GetFlyingWolfAnimationData() : GetGroundedWolfAnimationData();

    public static List<WeightedCharacterAnimData> GetGroundedWolfAnimationData() => [.. Triggers("hit", "attack1", "attack2", "ranged")];

    public static List<WeightedCharacterAnimData> GetFlyingWolfAnimationData() =>
        [new(new FlyingCharacterAnimation(5, 4), 1), .. Triggers("hit", "attack1", "attack2", "ranged")];

    /// <summary>
    /// Creates the animations only when the lists above run through it.
    /// </summary>
    static IEnumerable<WeightedCharacterAnimData> Triggers(params string[] names) =>
        names.Select(name => new WeightedCharacterAnimData(new TriggerCharacterAnimation(name), 1));
}
