namespace PexloGames;

// The small creature that follows a player's character.
partial class BattleEntity
{
    public CompanionManager Companions => field ??= new(this);

    /// <summary>Everybody sees it; or, when somebody comes later, he too.</summary>
    public void SpawnCompanion(Companion? companion, NetPlayer? player) => Companions.SpawnCompanion(companion, player);

    [Remote(From.Owner)] public void SpawnCompanionRPC(string companionName) => Companions.SpawnCompanionRPC(companionName);
    [Remote(From.Owner)] public void DestroyCompanionRPC() => Companions.DestroyAllCompanions();

    public bool HasCompanionBuff(CompanionBuff buff) => Companions.HasBuff(buff);

    /// <summary>What its companion multiplies by; 1 without one.</summary>
    public float CompanionBuffAmount(CompanionBuff buff) => Companions.BuffAmount(buff);
}
