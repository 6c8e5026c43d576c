/*
 * Refills the resource named by resourceName when a living, owned dinosaur takes the pickup.
 */
namespace PexloGames;

/// <summary>Food or water for players in survival. Wild dinosaurs ignore it.</summary>
public sealed class SurvivalResourcePickup : Pickup
{
    public float amountToAdd = 40;

    /// <summary>Hunger or Thirst.</summary>
    public string resourceName = "Hunger";
    public AudioClip? soundEffect;

    protected override bool ColliderCanPickup(Collider collider) => SurvivorOf(collider) is not null;

    protected override void PerformEffect(Collider collider)
    {
        // Checked again, since he may have died before the master answered. The value stops at the
        // maximum: 80 + 40 gives 100.
        SurvivorOf(collider)?.GetResource(resourceName)?.Add(amountToAdd, resetTime: true);
        if (soundEffect is not null) SoundManager.Instance?.PlayOnce(soundEffect, 1);
    }

    static SurvivalPlayer? SurvivorOf(Collider collider) =>
        collider.Object.GetAbove<BattleEntity>() is { Dino.Owner: not null, IsDead: false } fighter ? fighter.SurvivalPlayer : null;
}
