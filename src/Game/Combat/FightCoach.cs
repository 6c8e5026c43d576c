namespace PexloGames;

/// <summary>
/// Somebody tells the player what his dinosaur lacks, and where he gets it: when it has lost a fight in the story, and before the story asks for
/// one that it can hardly win yet.
/// </summary>
public sealed class FightCoach : Component
{
    /// <summary>Wild dinosaurs have less health than the player's at the same level, so that some levels more make an even fight.</summary>
    const int levelsWeaker = 6, levelsHopeless = 10;

    /// <summary>Whoever has struck so often and done nothing else was only hammering.</summary>
    const int manyBlows = 4;
    const int manyPoints = 4;
    const float hurtShare = 0.6f;

    /// <summary>What is said after a defeat, and if nothing else was the reason.</summary>
    public Conversation hasty = null!, untaught = null!, hurt = null!, fullGrown = null!, weaker = null!, unlucky = null!;

    /// <summary>What is said before a fight.</summary>
    public Conversation untaughtBefore = null!, weakerBefore = null!;

    Conversation? told;
    QuestData? seen;
    bool isFighting, isStriking, hasVaried;
    float healthAtStart = 1;
    int strongestFoe, blows;

    Rider? rider { get => field.Alive(); set; }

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
        if (group is not null && group != seen && PlayerScreen.IsPlayerFree && !QuestDialogueHandler.IsTalkAhead) WarnOf(group);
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

    /// <summary>Whoever loses again without having listened hears the next reason.</summary>
    void AdviseLoser(Dino fallen)
    {
        if (!StoryPlay.GoesOn || TutorialManager.IsBeginner) return;

        var reasons = ReasonsFor(fallen).DefaultIfEmpty(unlucky).ToList();
        int next = told is null ? 0 : (reasons.IndexOf(told) + 1) % reasons.Count;
        Say(told = reasons[next]);
    }

    IEnumerable<Conversation> ReasonsFor(Dino fallen)
    {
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
        if (group.QuestObjectives.OfType<BattleQuest>().FirstOrDefault(static quest => quest is { SpawnIn: true, Complete: false }) is not { } fight) return;

        if (CanLearnMuch(fighter)) Say(untaughtBefore);
        else if (fight.dinoSpawnDataList.Max(static foe => foe.dinoLevel) - fighter.battleEntity?.Level >= levelsHopeless) Say(weakerBefore);
    }

    static bool CanLearnMuch(Dino dino) =>
        dino.battleEntity is { AbilityPoints: >= manyPoints } fighter && fighter.AllNonBasicAbilities().Any(ability => ability.CanBeLearntBy(fighter));

    static void Say(Conversation words) => DialogueManager.Instance?.PlayOrQueueConversation(words, canSkip: true);
}
