namespace PexloGames;

/// <summary>Sends a fighter's attacks to all players, and its abilities at the beginning of a match.</summary>
public sealed class EntityNetworking(BattleEntity entity, Ticker ticker)
{
    const int tickBits = 32, levelBits = 8;
    const float tenths = 10;

    public AbilityPacket BuildAbilityPacket(BattleEntity? target, Ability spell) => new(GetTargetNetViewID(target), entity.ToSpellID(spell), spell.SpellSucceeded());
    public BasicAttackPacket BuildBasicAttackPacket(BattleEntity? target, int anim, int roll, bool isHeavy) => new(GetTargetNetViewID(target), anim, roll, isHeavy);

    // The sender casts as well when it receives its own call.
    public void PushCastSpell(AbilityPacket packet)
    {
        entity.Owner?.pvpPlayer.TellGrowth();
        entity.NetView?.Call(nameof(BattleEntity.AbilityCastRPC), To.All, packet.Pack());
    }

    public void PushCastBasicAttack(BasicAttackPacket packet) => entity.NetView?.Call(nameof(BattleEntity.AttackAbilityCastRPC), To.All, packet.Pack());

    public void AbilityCastRPC(byte[] data)
    {
        if (AbilityPacket.Read(data) is { } packet) Strike(packet.TargetID, target => entity.CastAbility(target, packet));
    }

    public void AttackAbilityCastRPC(byte[] data)
    {
        if (BasicAttackPacket.Read(data) is { } packet) Strike(packet.TargetID, target => entity.CastBasicAttack(target, packet));
    }

    /// <summary>If the target does not exist in this game, the attack is ignored here.</summary>
    void Strike(int targetId, Action<BattleEntity?> how) => BattleEntity.FromNetID(targetId, target =>
    {
        entity.Owner?.pvpPlayer.ShowReturned(); // first, or nobody would hear him roar
        how(target != entity && target.HasBegunAnewSince(Net.SentAt) ? null : target);
    });

    /// <summary>Appends the levels of all abilities. Only the order identifies them, because the receiver knows the dinosaur's class.</summary>
    public void PackAbilityData(List<bool> bits)
    {
        bits.Append((int)MathF.Round(ticker.LocalTime * tenths), 0, tickBits);
        foreach (var ability in entity.AllAbilities())
        {
            bits.Append(ability.BaseLevel, 0, levelBits);
            bits.Append(ability.Stacks, 0, levelBits);
        }
    }

    public void UnpackAbilityData(List<bool> bits, ref int index)
    {
        ticker.InitLocalTime(CompressionExtentions.DecodeInt(bits, ref index, tickBits, 0) / tenths);
        foreach (var ability in entity.AllAbilities())
        {
            ability.BaseLevel = Math.Min(CompressionExtentions.DecodeInt(bits, ref index, levelBits, 0), HighestLevelOf(ability));
            ability.Stacks = CompressionExtentions.DecodeInt(bits, ref index, levelBits, 0);
        }
    }

    /// <summary>The first level is always allowed, because the story can teach it to young dinosaurs.</summary>
    int HighestLevelOf(AbilityBase ability) => Math.Max(1, entity.Level / ability.LevelReqIncrement() + (ability.IsTalent ? 1 : 0));

    static int GetTargetNetViewID(BattleEntity? target) => NetworkRoomInfo.IsStoryRoom ? 0 : target?.NetView?.ViewId ?? 0;
}
