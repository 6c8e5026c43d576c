namespace PexloGames;

// The companion that follows a player's character.
partial class BattleEntity
{
    public CompanionManager Companions => field ??= new(this);

    /// <summary>Creates the companion for everybody, or only for a player who has just joined.</summary>
    public void SpawnCompanion(Companion? companion, NetPlayer? player) => Companions.SpawnCompanion(companion, player);

    [Remote(From.Owner, Rule.Free, TakesLong = true)] public void SpawnCompanionRPC(string companionName) => Companions.SpawnCompanionRPC(companionName);
    [Remote(From.Owner, Rule.Free)] public void DestroyCompanionRPC() => Companions.DestroyAllCompanions();

    public bool HasCompanionBuff(CompanionBuff buff) => Helpers.HasBuff(buff);

    /// <summary>The factor for a companion's bonus; 1 without one.</summary>
    public float CompanionBuffAmount(CompanionBuff buff) => Helpers.BuffAmount(buff);

    /// <summary>A player's companion also helps the dinosaur that he rides.</summary>
    CompanionManager Helpers => Owner is { } rider && rider.CurrentBattleEntity == this ? rider.battleEntity.Companions : Companions;
}
