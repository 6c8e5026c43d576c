namespace PexloGames;

/// <summary>Lets all players see a fighter's attacks.</summary>
[Unfinished("nobody else sees them")]
public sealed class EntityNetworking(BattleEntity entity, Ticker ticker)
{
    public Ticker Ticker => ticker;

    public AbilityPacket BuildAbilityPacket(BattleEntity? target, Ability spell) => new(TargetID(target), 0, true);
    public BasicAttackPacket BuildBasicAttackPacket(BattleEntity? target, int anim, int roll, bool isHeavy) => new(TargetID(target), anim, roll, isHeavy);
    public void PushCastSpell(AbilityPacket packet) => entity.CastAbility(null, packet);
    public void PushCastBasicAttack(BasicAttackPacket packet) => entity.CastBasicAttack(null, packet);

    static int TargetID(BattleEntity? target) => NetworkRoomInfo.IsStoryRoom ? 0 : target?.NetView?.ViewId ?? 0;
}
