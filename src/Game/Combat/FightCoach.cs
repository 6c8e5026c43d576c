namespace PexloGames;

/// <summary>
/// Somebody tells the player what his dinosaur lacks, and where he gets it: when it has lost a fight in the story, and before the story asks for
/// one that it can hardly win yet. Each defeat is also worth new medicine, once.
/// </summary>
public sealed class FightCoach : Component
{
    /// <summary>Wild dinosaurs have less health than the player's at the same level, so that some levels more make an even fight.</summary>
    const int levelsWeaker = 6;

    /// <summary>
    /// From this <see cref="HarmTo"/> on, whoever never blocks has to heal his dinosaur, or loses in spite of two medkits. Measured in the fights of the story,
    /// with dinosaurs of all levels.
    /// </summary>
    const float harmToHeal = 2, harmToLose = 4;

    /// <summary>A body with twice the health or twice the strength of another fights as if it had so many levels more.</summary>
    const float levelsPerDoubleBody = 10;

    /// <summary>Whoever has struck so often and done nothing else was only hammering.</summary>
    const int manyBlows = 4;
    const int manyPoints = 4;

    const int dosesForLoser = 2;

    /// <summary>The fight that the player has lost and has had no medicine for since. Kept, because he may close the game first.</summary>
    const string lostFightKey = "LostFight";
    const float hurtShare = 0.6f;

    /// <summary>What is said after a defeat, and if nothing else was the reason.</summary>
    public Conversation hasty = null!, untaught = null!, hurt = null!, fullGrown = null!, weaker = null!, unlucky = null!;

    /// <summary>What is said before a fight.</summary>
    public Conversation untaughtBefore = null!, weakerBefore = null!;

    /// <summary>What is said before a fight and after it to whoever rides a weak one while a strong one stands at home.</summary>
    public Conversation strongerAtHome = null!;

    Conversation? told;
    QuestData? seen, warnedInSaddle;
    (Dino, QuestData)? judged;
    bool isFighting, isStriking, hasVaried, isReminded;
    float healthAtStart = 1;
    int strongestFoe, blows, rankWarnedIn;

    Rider? rider { get => field.Alive(); set; }

    /// <summary>
    /// Whoever has lost his present fight and has none of this medicine left gets some, even if none came with the task. Returns whether he did.
    /// </summary>
    public static bool HelpLoser(CraftableItem medicine)
    {
        if (Story is not { PresentQuest: BattleQuest fight } story || Preferences.Protected.GetText(lostFightKey) != fight.AssetName) return false;
        if (!story.GiveWhatTaskTakes([medicine]))
        {
            if (medicine.Amount > 0) return false;
            PackSome(medicine);
        }
        Preferences.Protected.Delete(lostFightKey);
        return true;
    }

    public static void PackSome(CraftableItem medicine)
    {
        medicine.AddSupply(dosesForLoser, updateLabels: true);
        Tell.Player("Tobin has packed you some more");
    }

    protected override void Tick()
    {
        if (!StoryPlay.GoesOn || Game.LocalRider is not { } player) return;

        var group = Story?.GetCurrentQuestGroup();
        if (player != rider)
        {
            rider = player;
            Hear(player.OnPlayerDinoKilled, AdviseLoser);
            if (!QuestDialogueHandler.IsTalkAhead) seen = group; // he was warned when he was here last
        }
        WatchFight(player);
        RemindOfWounds(player);
        if (group is not null && group != seen && PlayerScreen.IsPlayerFree && !QuestDialogueHandler.IsTalkAhead) WarnOf(group);
        else if (group is not null && group != warnedInSaddle) WarnInSaddle(group, player);
    }

    static ProgressQuestModel? Story => OversightModel.Instance.StoryQuestController.QuestsModel;

    void WatchFight(Rider player)
    {
        if (player is not { IsFighting: true, MountedDino.battleEntity: { IsDead: false } mount })
        {
            isFighting = false;
            return;
        }
        if (!isFighting)
        {
            healthAtStart = mount.CurrentHealth / mount.GetMaxHP();
            isFighting = true;
            strongestFoe = blows = 0;
            hasVaried = false;
        }
        WatchBlows(mount);
        if (mount.NearestTargetter.Alive()?.Get<BattleEntity>() is { } foe) strongestFoe = Math.Max(strongestFoe, foe.Level);
    }

    void WatchBlows(BattleEntity mount)
    {
        var blow = mount.BasicAttack.Alive();
        if (blow is { IsBusy: true } && !isStriking) blows++;
        isStriking = blow is { IsBusy: true };
        hasVaried |= mount.CurrentSpell.Alive() is not null || blow is { IsBusy: true, IsHeavy: true }; // a block is a spell, too
    }

    /// <summary>Whoever sets out for a fight on a hurt dinosaur would notice it only there. He is told again whenever he gets on.</summary>
    void RemindOfWounds(Rider player)
    {
        if (player.MountedDino.Alive() is not { battleEntity: { } mount } || !IsHurt(mount)) isReminded = false;
        else if (!isReminded && !TutorialManager.IsBeginner && IsBeforeFight() && PlayerScreen.IsPlayerFree)
        {
            isReminded = true;
            TellOfWounds(mount);
        }
    }

    static void TellOfWounds(BattleEntity mount) =>
        Tell.News("Your dinosaur is hurt. Heal it with {Heal} before the fight", () => IsBeforeFight() && Game.LocalDinoBattleEntity == mount && IsHurt(mount));

    static bool IsBeforeFight() => Game.LocalRider is { IsFighting: false } && Story?.PresentQuest is BattleQuest;

    static bool IsHurt(BattleEntity mount) => !mount.IsDead && mount.CurrentHealth < hurtShare * mount.GetMaxHP();

    /// <summary>Whoever loses again without having listened hears the next reason.</summary>
    void AdviseLoser(Dino fallen)
    {
        if (!StoryPlay.GoesOn) return;

        Object.Get<RetreatHint>()?.TellAgain();
        if (Story?.PresentQuest is BattleQuest fight) Preferences.Protected.SetText(lostFightKey, fight.AssetName);
        if (TutorialManager.IsBeginner) return;

        var reasons = ReasonsFor(fallen).DefaultIfEmpty(unlucky).ToList();
        int next = told is null ? 0 : (reasons.IndexOf(told) + 1) % reasons.Count;
        Say(told = reasons[next]);
        if (told == strongerAtHome && MuchStrongerThan(fallen) is { } stronger) HabitatManager.Instance.LetRideNext(stronger); // or he would bring the beaten one
    }

    IEnumerable<Conversation> ReasonsFor(Dino fallen)
    {
        if (MuchStrongerThan(fallen) is not null && strongestFoe > fallen.battleEntity?.Level) yield return strongerAtHome;
        if (blows >= manyBlows && !hasVaried) yield return hasty;
        if (CanLearnMuch(fallen)) yield return untaught;
        if (healthAtStart < hurtShare) yield return hurt;
        if (fallen.dinoBlueprint is not PlayerDino record) yield break;
        if (record.Level == record.CurrentLevelCap && record.CanEvolve()) yield return fullGrown;
        else if (strongestFoe - record.Level >= (told is null ? levelsWeaker : 1)) yield return weaker; // whoever loses again can still feed it
    }

    void WarnOf(QuestData group)
    {
        seen = group;
        // Where the talk follows a film, the fight is on already.
        if (TutorialManager.IsBeginner || !group.PlayConversationImmediately || Game.CurrentOutOfHabitatDino.Alive() is not { } fighter) return;
        if (HarmTo(fighter, group) == 0 || MuchStrongerThan(fighter) is not null) return;

        if (CanLearnMuch(fighter))
        {
            int rank = OversightModel.Instance.PlayerXpBank.PlayerLevel;
            if (rank != rankWarnedIn) Say(untaughtBefore); // whoever does not want to hears it before each of three fights otherwise
            rankWarnedIn = rank;
        }
        else if (fighter.dinoBlueprint is PlayerDino record && record.Level < record.CurrentLevelCap && HarmTo(fighter, group) >= harmToLose) Say(weakerBefore);
    }

    /// <summary>Whoever has flown or raced somewhere is easily still in that saddle when he rides to a fight.</summary>
    void WarnInSaddle(QuestData group, Rider player)
    {
        if (player.MountedDino.Alive() is not { } mount || (mount, group) == judged) return;
        if (TutorialManager.IsBeginner || player.IsFighting || !PlayerScreen.IsPlayerFree || QuestDialogueHandler.IsTalkAhead) return;

        judged = (mount, group);
        if (IsTriedOutIn(group, mount.species)) return;
        if (HarmTo(mount, group) < harmToHeal || MuchStrongerThan(mount) is not { } stronger) return;

        warnedInSaddle = group;
        HabitatManager.Instance.LetRideNext(stronger);
        Say(strongerAtHome);
    }

    /// <summary>
    /// How often this dinosaur would lose its whole health to those whom the story still wants him to fight, if all of them struck as often as it does, until it
    /// has beaten one after the other. 0 if there is no such fight.
    /// </summary>
    static float HarmTo(Dino dino, QuestData group)
    {
        if (dino.dinoBlueprint?.Stats is not { } own) return 0;

        var foes = group.QuestObjectives.OfType<BattleQuest>().FirstOrDefault(static quest => quest is { SpawnIn: true, Complete: false })?.Standing ?? [];
        float blows = 0, harm = 0;
        foreach (var (health, damage) in foes.Select(static foe => (Health: foe.Data.DinoBreed.CalculateTotalHealthAI(foe.Data.dinoLevel), Damage: foe.Data.DinoBreed.CalculateBaseDamageAI(foe.Data.dinoLevel)))
            .OrderBy(static foe => foe.Health / foe.Damage))
        {
            blows += health / own.BaseDamage;
            harm += blows * damage;
        }
        return harm / own.TotalHealth;
    }

    static bool IsTriedOutIn(QuestData group, Species species) =>
        group.QuestObjectives.OfType<BattleQuest>().Any(fight => fight.triedOut.Contains(species));

    static PlayerDino? MuchStrongerThan(Dino dino) =>
        dino.dinoBlueprint is not PlayerDino record ? null
        : HabitatManager.Instance.GetAllInhabitants()
            .Where(other => WorthOf(other) - WorthOf(record) >= levelsWeaker && other.HealthAsPercent >= hurtShare && OwnMount.CanBeSaddled(other))
            .MaxBy(static other => (other.IsSaddled, WorthOf(other)));

    /// <summary>The level at which a Triceratops fights as well as this dinosaur: a young tyrant needs no advice from an old one.</summary>
    static float WorthOf(PlayerDino dino)
    {
        const float commonHealth = 2000, commonDamage = 175;

        var kind = dino.characterData;
        return dino.Level + levelsPerDoubleBody * MathF.Log2(kind.baseHealth / commonHealth * (kind.baseDamage / commonDamage));
    }

    /// <summary>It has learnt less than half of what it could know.</summary>
    static bool CanLearnMuch(Dino dino) =>
        dino.battleEntity is { AbilityPoints: >= manyPoints } fighter && 2 * fighter.AbilityPoints >= fighter.Level
        && fighter.AllNonBasicAbilities().Any(ability => ability.CanBeLearntBy(fighter));

    /// <summary>He may fetch the stronger one before anybody has told him to.</summary>
    void Say(Conversation words) => DialogueManager.Instance?.PlayOrQueueConversation(words, canSkip: true,
        words == strongerAtHome ? static () => Game.LocalRider?.MountedDino.Alive() is not { } mount || MuchStrongerThan(mount) is not null : null);
}
