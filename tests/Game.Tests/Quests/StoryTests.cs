namespace PexloGames.Tests;

/// <summary>The story as it is written, with its places in the areas.</summary>
public class StoryTests
{
    static ProgressQuestController Story => OversightModel.Instance.StoryQuestController;
    static QuestObjective Quest => Story.GetCurrentQuestObjective()!;
    static IReadOnlyList<SceneObject> Placed => Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(Quest);

    static void GoTo(GameHost game, int rank, int group)
    {
        game.Do(() =>
        {
            if (OversightModel.Instance.PlayerXpBank.PlayerLevel != rank) OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(rank);
            if (group > 0) Story.SetCurrentQuestGroupIndex(group);
        });
        game.Run(1);
    }

    static void Finish(GameHost game) => game.Do(() => Story.QuestsModel!.CheckQuantityMet(Quest, Quest.requiredProgress));

    static void Put(GameHost game, SceneObject place) => game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(place));

    [Fact]
    public void Every_group_begins_and_its_way_can_be_asked_for()
    {
        using var game = GameHost.InBase();
        var ranks = game.Do(() => Story.questListsForEachLevel.questListForEachLevel);
        for (int rank = 1; rank <= ranks.Length; rank++)
            for (int group = 0; group < ranks[rank - 1].levelQuests.Length; group++)
            {
                GoTo(game, rank, group);
                Assert.True(game.Player.RunUntil(() => !SceneLoader.loadingScene, 30));
                foreach (var quest in ranks[rank - 1].levelQuests[group].questObjectives)
                {
                    game.Do(() => Story.GoQuestAction(quest));
                    game.Run(0.5f);
                }
            }
    }

    [Fact]
    public void A_place_counts_once_it_is_reached_and_its_mark_is_gone()
    {
        using var game = GameHost.InBase();
        GoTo(game, 1, 1);
        var (quest, mark) = game.Do(() => (Quest, Assert.Single(Placed)));

        Put(game, mark);
        game.Run(0.5f);

        Assert.True(game.Do(() => quest.Complete && Story.CurrentLevelQuestIndex == 2));
        Assert.False(mark.IsAlive);
    }

    [Fact]
    public void Who_is_defeated_stays_so_after_a_restart_and_the_rest_come_back()
    {
        string saves = Directory.CreateTempSubdirectory().FullName;
        using (var game = GameHost.InBase(saves: saves))
        {
            GoTo(game, 3, 0);
            var raptors = game.Do(() => Placed);
            Assert.Equal(2, raptors.Count);
            int food = game.Do(() => SupplyContainer.Instance.Meat.Amount);
            game.Do(() => raptors[0].Get<BattleEntity>()!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
            game.Run(1);
            Assert.True(game.Do(() => Quest.Progress == 1 && SupplyContainer.Instance.Meat.Amount > food && Placed.Count == 1));
        }
        using (var game = GameHost.InBase(saves: saves))
        {
            game.Run(1);
            var last = game.Do(() => Assert.Single(Placed));
            game.Do(() => last.Get<BattleEntity>()!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
            game.Run(1);
            Assert.Equal(1, game.Do(() => Story.CurrentLevelQuestIndex));
        }
    }

    [Fact]
    public void An_injured_dinosaur_gets_up_when_it_has_its_medicine()
    {
        using var game = GameHost.InBase();
        GoTo(game, 2, 1);
        var patient = game.Do(() => Assert.Single(Placed));
        Put(game, patient);
        game.Do(() =>
        {
            CraftingData.Instance!.CraftingResourcesAndCraftables.GetItem(CraftingResourcesAndCraftableKeys.BASIC_MEDKIT)!.Amount = 1;
            patient.Get<InjuredDino>()!.HealDino();
        });
        Assert.Equal(2, game.Do(() => Story.CurrentLevelQuestIndex));

        game.Run(9);
        Assert.True(patient.IsAlive);
        game.Run(2);
        Assert.False(patient.IsAlive);
    }

    [Fact]
    public void Who_is_seen_while_he_sneaks_begins_again_and_who_is_not_gets_through()
    {
        using var game = GameHost.InBase();
        GoTo(game, 4, 0);
        var section = game.Do(() => Objects.Named("Raptors in the grass")!.Get<SneakSection>()!);
        var raptors = game.Do(() => Placed);
        Put(game, section.startPos!.Object);
        game.Run(0.5f);
        Assert.True(section.CurrentlySneaking);

        game.Do(() => raptors[0].Get<DinoAI>()!.StartMonitoring(Game.LocalRider!));
        Assert.True(game.Player.RunUntil(() => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 8));
        Assert.True(game.Player.RunUntil(() => !GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 15));
        game.Run(0.2f);
        Assert.InRange(game.Do(() => Vector3.Distance(Game.LocalRider!.Object.Position, section.startPos!.Object.Position)), 0, 2);
        Assert.All(raptors, static before => Assert.False(before.IsAlive));
        Assert.Equal(2, game.Do(() => Placed.Count));

        Put(game, section.endPos.Object);
        game.Run(0.5f);
        Assert.Equal(1, game.Do(() => Story.CurrentLevelQuestIndex));
    }

    [Fact]
    public void Who_is_killed_finds_the_fight_as_it_was()
    {
        using var game = GameHost.InBase();
        GoTo(game, 5, 0);
        var stranger = game.Do(() => Assert.Single(Placed));
        Assert.True(stranger.Get<Dino>()!.NPCRidden);

        game.Do(() => Game.LocalRider!.battleEntity.ApplyDamage(stranger.Get<BattleEntity>(), 100000));
        Assert.True(game.Player.RunUntil(() => !stranger.IsAlive, 20));
        game.Run(1);

        Assert.Equal(0, game.Do(() => Story.CurrentLevelQuestIndex));
        Assert.True(game.Do(() => Assert.Single(Placed).Get<Dino>()!.NPCRidden && !Game.LocalRider!.battleEntity.IsDead));
    }

    [Fact]
    public void Goods_are_handed_in_where_they_are_needed()
    {
        using var game = GameHost.InBase();
        GoTo(game, 6, 1);
        var bridge = game.Do(() => Assert.Single(Placed));
        game.Do(() => bridge.Get<ItemDropOff>()!.ItemsDroppedOff());
        Assert.Equal(2, game.Do(() => Story.CurrentLevelQuestIndex));

        game.Do(() => Objects.Named("Delivery")!.Get<ItemDropOff>()!.ItemsDroppedOff());
        Assert.Equal(7, game.Do(() => OversightModel.Instance.PlayerXpBank.PlayerLevel));
    }

    [Fact]
    public void Each_player_of_a_room_has_his_own_places()
    {
        var service = new ServiceHost();
        using var one = GameHost.InBase(service, "Rexa");
        using var other = GameHost.InBase(service, "Fern");
        foreach (var game in new[] { one, other })
            game.Do(() =>
            {
                OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(1);
                Story.SetCurrentQuestGroupIndex(1);
            });
        Together.Run(1, one, other);

        Put(one, one.Do(() => Placed[0]));
        Together.Run(2, one, other);

        Assert.Equal((2, 1), (one.Do(() => Story.CurrentLevelQuestIndex), other.Do(() => Story.CurrentLevelQuestIndex)));
        Assert.True(other.Do(() => Placed[0].IsAlive));
    }

    [Fact]
    public void The_story_gives_what_it_needs()
    {
        using var game = GameHost.InBase();
        var habitats = game.Do(() => HabitatManager.Instance);

        GoTo(game, 2, 2);
        Assert.Equal(5, game.Do(() => CraftingData.Instance!.CraftingResourcesAndCraftables.GetAmount(CraftingResourcesAndCraftableKeys.BASIC_TAMER)));

        game.Do(() => habitats.AddDino(Assets.Load<CharacterData>("species/TriceratopsA")!, 1));
        GoTo(game, 3, 0);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider!.MountedDino is not null, 5));

        GoTo(game, 4, 0);
        Assert.Null(game.Do(() => Game.LocalRider!.MountedDino));
        Assert.True(game.Do(() => GameManager.Instance!.PlayerVisibilityToggle));
        game.Run(5);
        Assert.False(game.Do(() => GameManager.Instance!.PlayerVisibilityToggle));

        Finish(game);
        Assert.True(game.Do(() => GameManager.Instance!.PlayerVisibilityToggle));
        Finish(game);
        Assert.True(game.Do(() => habitats.HasValidHabitat(HabitatClass.B)));

        GoTo(game, 7, 0);
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Path == SceneNames.JUNGLE_SCENE && !SceneLoader.loadingScene, 30));
        Assert.Contains(game.Do(() => habitats.GetAllInhabitants()), static dino => dino.characterData.species == Species.Ankylosaurus);
        Assert.Single(game.Do(() => Placed));
    }
}
