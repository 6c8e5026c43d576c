/*
 * Turns the state of a dinosaur into bytes and back, so that other games can build a matching
 * fighter. PackDinoData writes health, level, evolution, a hidden flag, blocks and then ability
 * data, and TakeDinoData must read them in the same order and widths. UnpackDinoData serves a
 * player's first data and also binds the fighter to the player, while DinoHasGrownRPC calls
 * TakeDinoData alone to refresh a fighter already in play.
 */
namespace PexloGames;

// Packs a dinosaur into a few bits. Both sides know the abilities of its species, so only their levels are sent.
partial class PvPPlayer
{
    /// <summary>
    /// Counted from 1, 16 bits reach from 1 to 65536, so noHealth is the top of the range and
    /// TakeDinoData turns it back into 0.
    /// </summary>
    const int MIN_HEALTH_VALUE = 1, HEALTH_BIT_LENGTH = 16;

    /// <summary>Stands for a health of 0, which cannot be sent itself. No dinosaur has that much.</summary>
    const int noHealth = 1 << HEALTH_BIT_LENGTH;
    /// <summary>
    /// Two bits hold 0 to 3 blocks.
    /// </summary>
    const int MIN_BLOCK_COUNT = 0, BLOCK_COUNT_BIT_LENGTH = 2;
    /// <summary>
    /// The ability data is one field of 32 bits and then 16 for each ability, so three abilities
    /// take 32 + 48 = 80 bits.
    /// </summary>
    const int tickBits = 32, bitsPerAbility = 16;
    /// <summary>
    /// Must equal the sum of what PackDinoData writes before the ability data; the 1 is the hidden
    /// flag. TakeDinoData uses it to drop data that is too short before reading any.
    /// </summary>
    const int headBits = HEALTH_BIT_LENGTH + DinoBlueprint.levelBits + DinoBlueprint.evolutionBits + 1 + BLOCK_COUNT_BIT_LENGTH;

    /// <param name="makeDinoInvisibleOnUnpack">While the player still looks at his loading screen.</param>
    public static byte[] PackDinoData(Dino dinoToMount, bool makeDinoInvisibleOnUnpack)
    {
        var fighter = dinoToMount.battleEntity!;
        var record = dinoToMount.dinoBlueprint!;
        var bits = new List<bool>();
        bits.Append(DefaultBattleable.WholeHealth(fighter.CurrentHealth), MIN_HEALTH_VALUE, HEALTH_BIT_LENGTH);
        bits.Append(record.Level, DifficultyCurves.MIN_DINO_LEVEL, DinoBlueprint.levelBits);
        bits.Append(record.CurrentEvolutionLevel, DifficultyCurves.MIN_EVO_LEVEL, DinoBlueprint.evolutionBits);
        // Set only if the caller asks for it and the loading screen still shows. SendPlayerData
        // asks when it tells everybody, but not for a single newcomer.
        bits.Add(makeDinoInvisibleOnUnpack && LoadingScreenController.Instance is { IsShowing: true });
        int blocks = fighter.AsBlockable.HasSpentAllBlocks() ? 0 : fighter.AsBlockable.GetBlockCount(); // newcomers will not see the last one's end
        bits.Append(blocks, MIN_BLOCK_COUNT, BLOCK_COUNT_BIT_LENGTH);
        fighter.Net!.PackAbilityData(bits);
        return CompressionExtentions.CreateByteArray(bits);
    }

    void UnpackDinoData(Dino dino, byte[] playerData, NetPlayer sender)
    {
        Debug.LogFormat("Unpacking dino data for {0}, dino is {1}", sender.Name, dino.Object.Name);
        // If the data is dropped, battleEntity is not touched, so actions waiting in
        // PerformActionWhenInitialised go on waiting for a fighter.
        if (!TakeDinoData(dino, playerData, sender, out bool isHidden)) return;

        battleEntity = dino.battleEntity;
        rider.SetBattleEntityToDinoBattleEntity(dino);
        compressedHealthView.SetBattleEntityToTrack(battleEntity!);
        Hear(compressedHealthView.OnReceivedKiller, HandleKilledBy);
        if (isHidden) dino.Object.SetLayer((int)Layers.Invisible, true);
        else dino.Object.Layer = (int)Layers.Horse;
        rider.battleEntity.Companions.IsHidden = isHidden;
        // A dead dinosaur may be visible but still gets no overlay.
        if (isHidden || battleEntity!.IsDead) battleEntity!.ToggleOverlay(false);
        currentScore = sender.GetScore();
        if (NetworkRoomInfo.IsTeamPvPRoom) TeamPvPManager.Instance?.OtherPlayerDataReceived(this, !isHidden);
        else if (NetworkRoomInfo.IsSurvivalRoom) SurvivalManager.Instance?.OtherPlayerDataReceived(this, !isHidden);
        ApplyTeamOutline();
    }

    /// <summary>Sets level, health and abilities of the copy.</summary>
    bool TakeDinoData(Dino dino, byte[] playerData, NetPlayer sender, out bool isHidden)
    {
        isHidden = false;
        var bits = CompressionExtentions.ToBoolList(playerData);
        // Checked before anything changes, so a dropped message leaves the copy as it was.
        if (bits.Count < headBits + tickBits || dino.battleEntity is not { } fighter)
        {
            Debug.LogWarning($"Dropped what {sender.Name} told of a dinosaur");
            return false;
        }

        int index = 0;
        int health = CompressionExtentions.DecodeInt(bits, ref index, HEALTH_BIT_LENGTH, MIN_HEALTH_VALUE);
        if (health == noHealth) health = 0;
        int level = StrengthCalculator.ClampDinoLevelToBounds(
            CompressionExtentions.DecodeInt(bits, ref index, DinoBlueprint.levelBits, DifficultyCurves.MIN_DINO_LEVEL));
        // Only the upper end needs a limit, because decoding counts up from the minimum.
        int evolution = Math.Min(DifficultyCurves.MAX_EVO_LEVEL,
            CompressionExtentions.DecodeInt(bits, ref index, DinoBlueprint.evolutionBits, DifficultyCurves.MIN_EVO_LEVEL));
        isHidden = CompressionExtentions.DecodeBool(bits, ref index);
        int blocks = CompressionExtentions.DecodeInt(bits, ref index, BLOCK_COUNT_BIT_LENGTH, MIN_BLOCK_COUNT);

        var kind = dino.characterData;
        dino.AssignBlueprint(DinoBlueprint.CreateDinoBlueprint(kind, level, evolution, health, storyAIDino: false), false);
        dino.ToggleEvolutionGeometry(true);
        var stats = new DefaultBattleable(new Stats(kind.CalculateTotalHealth(level), kind.CalculateBaseDamage(level)), health);
        // Comes before the blocks, the name and the ability count, which all belong to the fighter
        // as it is set up for the new blueprint.
        fighter.Initialize(stats, dino, rider.joyPawn);
        fighter.AsBlockable.SetBlockCount(blocks);
        NameFighter(fighter, sender);

        // The length must fit the abilities that this game knows for the species. If it does not,
        // only the ability data is skipped: level, health and blocks stay, and the result is still
        // true.
        if (bits.EndsAt(index + tickBits + bitsPerAbility * fighter.AllAbilities().Count)) fighter.Net!.UnpackAbilityData(bits, ref index);
        else Debug.LogWarning($"What {sender.Name}'s dinosaur has learnt does not fit its kind");
        return true;
    }
}
