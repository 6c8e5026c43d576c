namespace PexloGames;

/// <summary>Decides who is an ally. Without teams everybody is an enemy except dinosaurs of the same player.</summary>
public sealed class EntityTeam(BattleEntity entity)
{
    public TeamNumber Team => entity.NetView?.Owner?.GetTeam() ?? TeamNumber.none;

    public bool IsEnemy(BattleEntity e) => !IsAlly(e) && !IsPassiveAlly(e) && e.Dino?.AI is not { HoldsStill: true };

    /// <summary>True for the fighter itself and for members of its team that are outside.</summary>
    public bool IsAlly(BattleEntity e) => e == entity || IsInWild(e) && IsAlliedToOwner(e);

    /// <summary>True for dinosaurs of its team that are in a habitat. They neither fight nor are attacked.</summary>
    public bool IsPassiveAlly(BattleEntity e) => e.Dino is not null && !IsInWild(e) && IsAlliedToOwner(e);

    public bool IsAlliedToOwner(BattleEntity e) => !e.IsNPC && (Owner is { } owner && owner == e.Owner || Team != TeamNumber.none && Team == e.Team);

    Rider? Owner => entity.Owner.Alive();

    static bool IsInWild(BattleEntity e) => e.Dino is { dinoPositionStatus: Dino.DinoPositionStatus.isInWild };
}
