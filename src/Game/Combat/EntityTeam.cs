namespace PexloGames;

/// <summary>Who is a fighter's friend. Without teams, everybody is an enemy but for the dinosaurs of the same player.</summary>
public sealed class EntityTeam(BattleEntity entity)
{
    public TeamNumber Team => entity.NetView?.Owner?.GetTeam() ?? TeamNumber.none;

    public bool IsEnemy(BattleEntity e) => !IsAlly(e) && !IsPassiveAlly(e);

    /// <summary>Itself, and what walks about for its team.</summary>
    public bool IsAlly(BattleEntity e) => e == entity || IsInWild(e) && IsAlliedToOwner(e);

    /// <summary>What its team keeps at home. Nobody fights it, and it helps nobody.</summary>
    public bool IsPassiveAlly(BattleEntity e) => e.Dino is not null && !IsInWild(e) && IsAlliedToOwner(e);

    public bool IsAlliedToOwner(BattleEntity e) => !e.IsNPC && (Owner is { } owner && owner == e.Owner || Team != TeamNumber.none && Team == e.Team);

    Rider? Owner => entity.Owner.Alive();

    static bool IsInWild(BattleEntity e) => e.Dino is { dinoPositionStatus: Dino.DinoPositionStatus.isInWild };
}
