/*
 * Forwards questions about buffs and range to the fighter's status and combat parts, and
 * experience to its dinosaur's leveller.
 */
namespace PexloGames;

public partial class BattleEntity
{
    public float BuffTimeRemaining(Buff buff) => status.BuffTimeRemaining(buff);
    public bool InMeleeRange(BattleEntity target) => combat.InMeleeRange(target);
    /// <summary>
    /// Does nothing while there is no serializer.
    /// </summary>
    public void DeSerialize() => serializer?.DeSerialize();

    public bool IsRemoteEntity => !IsLocalEntity;

    /// <summary>Only the player's own dinosaurs gain experience.</summary>
    public void AddEXP(int exp)
    {
        if (IsLocalPlayer && Dino?.dinoBlueprint is PlayerDino dino) dino.experienceBasedLeveller.AddXP(exp);
    }
}
