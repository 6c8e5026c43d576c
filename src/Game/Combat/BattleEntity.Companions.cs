namespace PexloGames;

// The small creature that follows a player's character.
partial class BattleEntity
{
    public CompanionManager Companions => field ??= new(this);

    /// <summary>Everybody sees it; or, when somebody comes later, he too.</summary>
    public void SpawnCompanion(Companion? companion, NetPlayer? player) => Companions.SpawnCompanion(companion, player);

    [Remote(From.Owner)] public void SpawnCompanionRPC(string companionName) => Companions.SpawnCompanionRPC(companionName);
    [Remote(From.Owner)] public void DestroyCompanionRPC() => Companions.DestroyAllCompanions();

    public bool HasCompanionBuff(CompanionBuff buff) => Helpers.HasBuff(buff);

    /// <summary>What its companion multiplies by; 1 without one.</summary>
    public float CompanionBuffAmount(CompanionBuff buff) => Helpers.BuffAmount(buff);

    /// <summary>A player's companion does good to whoever fights for him.</summary>
    CompanionManager Helpers => Owner is { } rider && rider.CurrentBattleEntity == this ? rider.battleEntity.Companions : Companions;
}
