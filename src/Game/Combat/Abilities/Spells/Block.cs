namespace PexloGames.Abilities;

/// <summary>
/// Blocks an attack that is about to hit. After the first and second block of a chain another one can follow at once; after the third
/// there is a cooldown.
/// </summary>
public sealed class Block : Ability
{
    public const float seconds = 1.542f;
    const float BLOCK_STAMINA_REWARD = 0.2f, soundVolume = 0.5f;

    /// <summary>Plays when an attack was blocked.</summary>
    public AudioSource audioSource = null!;

    BlockShieldEffect? blockShieldEffectInstance;
    bool blockSucceeded;

    /// <summary>The stamina for each attack that he blocks.</summary>
    public static float RewardOf(BattleEntity fighter) => BLOCK_STAMINA_REWARD + (fighter.GetAbility<Focus>()?.Reward ?? 0);

    public override bool IsBasicAbility => true;
    public override CastType CastType => CastType.Self;
    public override float Duration => seconds;
    public override float Cooldown => 5;
    public override float Pause => Caster.AsBlockable.IsAtLastBlock ? Cooldown : Duration;

    /// <summary>True if an attack on the local player is about to hit. Only the blocking player's own game decides this.</summary>
    public override bool SpellSucceeded()
    {
        foreach (var attacker in BattleEntity.All)
            if (attacker.AsBlockable is { IsCastingBasicAttackOnUs: true, CanBeBlocked: true }) return true;
        return false;
    }

    protected override string Summary(string dino) =>
        Say("Blocks an attack that is about to land.") + "\n\n" + Say("Every blocked attack gives stamina. After three blocks it needs a rest.");

    protected override void OnBegin(AbilityPacket packet)
    {
        blockSucceeded = packet.Succeeded;
        if (blockSucceeded) PerformBlock();
        Caster.AsBlockable.IncrementBlockCount();
        if (Caster.IsLocalPlayer)
        {
            if (!Caster.AsBlockable.HasSpentAllBlocks()) ResetBlockCooldown();
        }
        else if (blockSucceeded) ShowTier();
    }

    public override void OnBasicAttackReceived(BattleEntity source, BasicAttack attack)
    {
        if (!blockSucceeded) return;

        if (Caster.IsLocalPlayer) OnSuccessfulBlock(attack);
        ShowTier();
        blockShieldEffectInstance.Alive()?.PlayLightingEffect();
    }

    protected override void OnComplete()
    {
        if (Caster.AsBlockable.HasSpentAllBlocks()) Caster.AsBlockable.ResetBlockCount();
    }

    void OnSuccessfulBlock(BasicAttack attack)
    {
        attack.WasBlocked = true;
        Caster.Stamina += BLOCK_STAMINA_REWARD;
        if (SoundManager.Instance is { SfxMuted: false } sounds) sounds.PlaySource(audioSource, null, soundVolume);
        Caster.Overlay.SpawnMessageOverlay("Blocked", new Colour(1, 0, 1), 1);
        UIManager.OnSuccessfulBlock();
        Caster.GetAbility<Focus>()?.OnSuccessfulBlock();
    }

    void PerformBlock()
    {
        if (effect is null) return;

        var place = (Caster.RigPoint(Point.LeftFoot).Position + Caster.RigPoint(Point.RightFoot).Position) / 2;
        var shield = blockShieldEffectInstance.Alive()?.Object ?? SpawnEffectFacing(effect, place, Vector3.Zero);
        blockShieldEffectInstance = shield.Get<BlockShieldEffect>();
        shield.SetParent(Caster.Object);
        shield.Position = place;
        shield.Forward = Caster.Object.Forward.x0z();
        blockShieldEffectInstance!.Surround(Caster);
        shield.ActiveSelf = false; // or the end of the last block would end this one's dome
        shield.ActiveSelf = true;
        ShowTier();
    }

    void ShowTier() => blockShieldEffectInstance.Alive()?.UpdateEffectToBlockTier(Caster.AsBlockable.GetBlockCount());

    void ResetBlockCooldown() => Caster.GetAbility<Block>()!.CurrentCooldown = 0;
}
