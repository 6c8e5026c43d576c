using static PexloGames.Tests.StorySteps;

namespace PexloGames.Tests;

/// <summary>What people ask for once the story is told.</summary>
public class LaterRanksTests
{
    const int firstRank = 11;

    /// <summary>Each task is done as the game notices it, in its own area, and the next one begins.</summary>
    [Theory]
    [InlineData(9, 9)]
    [InlineData(firstRank, 16)]
    [InlineData(17, 21)]
    [InlineData(22, 27)]
    [InlineData(28, 33)]
    public void Whatever_is_asked_for_can_be_done_and_counts(int from, int to)
    {
        using var game = GameHost.InBase(withHerds: true);
        var ranks = game.Do(static () => Story.questListsForEachLevel.questListForEachLevel);
        for (int rank = from; rank <= to; rank++)
            for (int group = 0; group < ranks[rank - 1].levelQuests.Length; group++)
            {
                GoTo(game, rank, group);
                foreach (var quest in ranks[rank - 1].levelQuests[group].questObjectives)
                {
                    if (quest is DummyEndQuest) continue;

                    if (game.Do(() => quest.PlaceElsewhere) is { } elsewhere) Travel(game, elsewhere.scenePath);
                    if (game.Do(static () => QuestDialogueHandler.IsTalkAhead)) HearOut(game);
                    game.Player.RunUntil(static () => !QuestDialogueHandler.IsAskingSoon, 5);
                    DoIt(game, quest);
                    Assert.True(game.Player.RunUntil(() => quest.Complete, 12), $"Rank {rank}: {quest.AssetName}");
                }
            }
    }

    [Fact]
    public void Whoever_fills_his_index_at_the_end_hears_a_word_about_it_once()
    {
        using TemporaryFolder saves = new();
        using (var game = GameHost.InBase(saves: saves))
        {
            GoTo(game, "Meet other riders, or fill your Dino index");
            HearOut(game);
            game.Do(static () =>
            {
                foreach (var kind in CharacterDataContainer.allDinosList.Skip(1)) HabitatManager.Instance.AddDino(kind, 1);
            });
            Assert.False(IsPraised(game));
            game.Do(static () => HabitatManager.Instance.AddDino(CharacterDataContainer.allDinosList[0], 1));
            Assert.True(IsPraised(game));
            game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
            game.Run(1);
            Assert.Equal("Meet other riders", game.Do(static () => Objects.First<MainMenuQuestDisplay>()!.popout.title.text)); // and no longer to fill it
        }
        using var again = GameHost.InBase(saves: saves);
        Assert.False(IsPraised(again));

        static bool IsPraised(GameHost game) => game.Player.RunUntil(static () => DialogueManager.Instance is { IsRunning: true, currentConvo.AssetName: "Full index" }, 8);
    }

    [Fact]
    public void No_rank_asks_for_the_same_as_the_two_before_it()
    {
        using var game = new GameHost();
        var kinds = game.Do(static () => Assets.Load<ProgressQuestsList>("story/Story")!.QuestListForEachLevel.Skip(firstRank - 1)
            .Select(static rank => string.Join(' ', rank.LevelQuests.SelectMany(static group => group.QuestObjectives).Select(static quest => quest.GetType().Name).Distinct().Order())).ToArray());
        for (int rank = 2; rank < kinds.Length; rank++) Assert.DoesNotContain(kinds[rank], kinds[(rank - 2)..rank]);
    }

    /// <summary>Travellers arrive near their last stop. If that was the place, they would have been there before the fight.</summary>
    [Fact]
    public void Nobody_arrives_where_he_is_to_go_only_after_a_fight()
    {
        using var game = new GameHost();
        var early = game.Do(static () => Assets.Load<ProgressQuestsList>("story/Story")!.QuestListForEachLevel.SelectMany(static rank => rank.LevelQuests)
            .SelectMany(static group => group.QuestObjectives.OfType<ExploreQuest>().Where(walk => IsAfterFight(walk, group))).Select(static walk => walk.AssetName).ToArray());
        Assert.Empty(early);

        static bool IsAfterFight(ExploreQuest walk, QuestData group) =>
            group.QuestObjectives.TakeWhile(quest => quest != walk).OfType<BattleQuest>().Any(fight => fight.Place?.scenePath == walk.Place.scenePath);
    }

    /// <summary>The healing button never takes stronger medicine than the mount needs.</summary>
    [Fact]
    public void The_medicine_for_a_fight_is_what_the_healing_button_takes()
    {
        const int rankOfLastBody = 20;

        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            var ranks = Story.questListsForEachLevel.questListForEachLevel;
            for (int rank = firstRank; rank <= ranks.Length; rank++)
            {
                var mount = DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/TriceratopsA")!, 20, rank > rankOfLastBody ? 3 : 2, -1, storyAIDino: false);
                int needed = DinoHealer.GetMedicineTierNeededToHealDino(mount);
                foreach (var gift in ranks[rank - 1].LevelQuests.Where(static group => group.QuestObjectives.Any(static quest => quest is BattleQuest))
                    .SelectMany(static group => group.OnceOnlyActivations).OfType<GiveSupplyActivation>())
                    Assert.True(Array.IndexOf(DinoHealer.Medicines, gift.supplyToGive) <= needed, $"Rank {rank}: {gift.supplyToGive.AssetName}");
            }
        });
    }

    [Fact]
    public void An_evening_that_follows_another_ends_in_the_same_day()
    {
        using var game = GameHost.InBase();
        var day = game.Do(Zenith);
        foreach (string quest in new[] { "Join the feast", "Ride to the riders' fire" })
        {
            GoTo(game, quest);
            Put(game, game.Do(static () => Objects.Named("Village square")!));
            game.Run(7);
            Assert.NotEqual(day, game.Do(Zenith));
        }
        GoTo(game, "Feed a Triceratops to level 18");
        Put(game, game.Do(static () => Objects.Named("Old arch")!));
        game.Run(20);
        Assert.Equal(day, game.Do(Zenith));
    }

    [Fact]
    public void The_night_watch_is_kept_by_night_also_by_who_went_home_for_medicine()
    {
        using var game = GameHost.InBase();
        var day = game.Do(Zenith);
        GoTo(game, "Keep watch: the quick ones");
        game.Run(7);
        var night = game.Do(Zenith);
        Assert.NotEqual(day, night);
        Finish(game);
        Put(game, game.Do(static () => Objects.Named("Giant oak")!));
        game.Run(7);
        Assert.Equal(("Keep watch: the hill and its friends", night), game.Do(static () => (Quest.AssetName, Zenith())));
    }

    [Fact]
    public void The_last_of_the_night_watch_lets_who_waits_at_the_mill_hear_of_it_and_heal()
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA");
        GoTo(game, "Keep watch: the hill and its friends");
        HearOut(game);
        Put(game, game.Do(static () => Objects.Named("Before the mill")!));
        game.Run(2);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant()); // he is told of his level as well
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider!.IsAttacked, 20));
        game.Do(static () =>
        {
            foreach (var foe in BattleEntity.All.Where(static one => one.Dino is { IsBattleQuestDino: true }).ToArray()) foe.ApplyDamage(Game.LocalDinoBattleEntity!, 1e6f);
        });
        for (int blow = 0; blow < 10; blow++) // he still strikes about him
        {
            game.Player.Press(Key.Space);
            game.Run(0.4f);
        }
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 15));
        Assert.False(game.Player.RunUntil(static () => Game.LocalRider!.IsAttacked, 8));
        HearOut(game);
        Assert.False(game.Player.RunUntil(static () => Game.LocalRider!.IsAttacked, 4));
        game.Run(1);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider!.IsAttacked, 15));
    }

    [Fact]
    public void Whoever_races_round_the_shore_has_company_as_far_as_the_bridge()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Race to the giant oak");
        var rival = game.Do(static () => Objects.Named("Racers/Brother")!);
        Put(game, rival);
        game.Run(5);
        Assert.InRange(DistanceTo(rival), 8, 20); // he has set off, and waits for who is slower

        var end = game.Do(static () => Objects.Named("Before the bridge")!);
        Put(game, end);
        game.Run(12);
        Assert.InRange(DistanceTo(rival), 0, 15);
        Assert.Equal(0, game.Do(() => rival.Get<Extra>()!.speed));

        float DistanceTo(SceneObject thing) => game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, thing.Position));
    }

    [Fact]
    public void Who_has_come_to_look_on_stands_there_without_work()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Face the giants by the lake");
        Put(game, game.Do(static () => Objects.Named("Onlookers at the lake")!));
        game.Run(60);
        Assert.DoesNotContain(game.Log, static entry => entry.Text.Contains("has no state"));
    }

    static Colour Zenith() => Objects.First<Sky>()!.zenith;

    static void DoIt(GameHost game, QuestObjective quest)
    {
        switch (quest)
        {
            case ExploreQuest explore:
                Put(game, game.Do(() => explore.destination.FindIn(Scenes.Active)!));
                break;
            case BattleQuest battle:
                var foes = game.Do(() => Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(battle));
                Assert.Equal(battle.requiredProgress, foes.Count);
                foreach (var foe in foes) game.Do(() => foe.Get<BattleEntity>()!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
                break;
            case HealQuest heal:
                foreach (var (medkit, amount) in heal.RequiredMedicine) Assert.True(game.Do(() => medkit.Amount) >= amount);
                game.Do(() => Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(heal).Single().Get<InjuredDino>()!.HealDino());
                break;
            case CollectQuest { NaturalResource: false } lost:
                foreach (var thing in game.Do(() => Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(lost)))
                {
                    game.Do(() => thing.Get<CraftingResource>()!.GatherResource());
                    game.Run(1.5f);
                }
                break;
            case CollectQuest gather:
                game.Do(() => Story.ResourceGathered(Objects.WithTag(TagUtility.GetTagForResourceName(gather.ResourceToGather.AssetName)).First().Get<CraftingResource>()!,
                    gather.requiredProgress));
                break;
            case UseItemsQuest bring:
                game.Do(() =>
                {
                    foreach (var (thing, amount) in bring.RequiredItems) thing.Amount = amount;
                    Objects.WithTag(nameof(Tags.ItemDropOff)).Select(static place => place.Get<ItemDropOff>()!).Single(place => place.quest == bring).ItemsDroppedOff();
                });
                break;
            case CraftQuest craft:
                for (int made = 0; made < craft.requiredProgress; made++) game.Do(() => Story.ItemCrafted(null, new(craft.RecipeToCraft.ID)));
                break;
            case ResearchQuest research:
                game.Do(() => Story.OnResearchCompleted(research.RecipeToResearch.researchID));
                break;
            case TameQuest tame:
                // Homes for all others come with the first ranks.
                if (CharacterData.HabitatOf(tame.DinoSpecies) == HabitatClass.C) Assert.True(game.Do(static () => HabitatManager.Instance.HasValidHabitat(HabitatClass.C)));
                game.Do(() =>
                {
                    var tamed = Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(tame).Single().Get<Dino>()!;
                    if (tame.isToKeep) HabitatManager.Instance.AddDino(tamed.characterData, 1);
                    Story.OnDinoTamed(tamed, tame.DinoSpecies);
                });
                break;
            case CharLevelQuest feed:
                game.Do(() => Story.OnCharacterLevelledUp(Own(feed.DinoSpecies), new(feed.requiredProgress, feed.requiredProgress - 1, 0)));
                break;
            case EvolveQuest evolve:
                game.Do(() =>
                {
                    var own = (PlayerDino)Own(evolve.DinoSpecies).dinoBlueprint!;
                    while (own.CurrentEvolutionLevel < evolve.EvolutionLevel) own.Evolve(1);
                    Story.OnCharacterEvolved(own);
                });
                break;
            case SneakQuest sneak:
                var way = game.Do(() => sneak.sneakSectionTransform.FindIn(Scenes.Active)!.Get<SneakSection>()!);
                Put(game, way.startPos!.Object);
                game.Run(0.5f);
                Put(game, way.endPos.Object);
                break;
            default:
                Assert.Fail($"How is a {quest.GetType().Name} done?");
                break;
        }
    }

    static Dino Own(Species species) => HabitatManager.Instance.AddDino(CharacterDataContainer.allDinosList.Find(kind => kind.species == species)!, 1);
}
