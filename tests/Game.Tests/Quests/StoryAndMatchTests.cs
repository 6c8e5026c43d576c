namespace PexloGames.Tests;

/// <summary>A match never touches the story, nor the story a match.</summary>
public class StoryAndMatchTests
{
    static ProgressQuestController Story => OversightModel.Instance.StoryQuestController;
    static QuestObjective Quest => Story.GetCurrentQuestObjective()!;
    static PlayerDino Record => (PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!;

    static GameHost InSaddle(int rank, int group, string? saves = null)
    {
        var game = GameHost.InBase(saves: saves);
        game.Do(() =>
        {
            var record = Keeping.Give("TriceratopsA");
            record.SetIsSaddled(true);
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(rank);
            Story.SetCurrentQuestGroupIndex(group);
            record.Ride();
        });
        for (game.Run(2); game.Do(() => DialogueManager.Instance is { IsRunning: true } or { HasConversationsInQueue: true }); game.Run(2))
            game.Do(() =>
            {
                if (DialogueManager.Instance!.IsRunning) DialogueManager.Instance.StopConversationInstant();
                else MainSceneUIManager.Instance!.ClearAllPopups();
            });
        game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups()); // of the new rank
        game.Run(1);
        return game;
    }

    static void Travel(GameHost game, RoomType room, string area = SceneNames.BASE_SCENE)
    {
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new(area), room));
        Assert.True(game.Player.RunUntil(() => !SceneLoader.loadingScene, 60));
    }

    static void Defeat(Species species)
    {
        var breed = CharacterDataContainer.GetCharacterData((int)species);
        var blueprint = DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>($"species/{species}A") ?? breed, 1, 1, -1, storyAIDino: true);
        Game.LocalRider!.DefeatedDino(DinoSpawner.SpawnAIDino(blueprint, null, Game.LocalRider.Object.Position, Quaternion.Identity, worldPositionStays: false,
            isOwnedByPlayer: false));
    }

    [Theory]
    [InlineData(RoomType.TeamPvP)]
    [InlineData(RoomType.Survival)]
    public void Nothing_counts_in_a_match_and_what_was_reached_on_the_way_there_leads_on_afterwards(RoomType room)
    {
        using var game = InSaddle(2, 4);
        game.Do(() =>
        {
            Assert.Equal("Drive off raptors", Quest.AssetName);
            Defeat(Species.Velociraptor);
            SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), room);
            Defeat(Species.Velociraptor); // the last blow, while the picture goes dark
            Assert.Equal((true, 2), (Quest.Complete, OversightModel.Instance.PlayerXpBank.PlayerLevel));
        });
        Assert.True(game.Player.RunUntil(() => !SceneLoader.loadingScene, 60));
        game.Do(() => Defeat(Species.Velociraptor));
        Assert.False(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 5));
        int homes = game.Do(() =>
        {
            Assert.Equal(2, OversightModel.Instance.PlayerXpBank.PlayerLevel);
            return HabitatManager.Instance.GetNumberOfHabitats();
        });

        Travel(game, RoomType.Normal);
        game.Run(1);
        Assert.Equal((3, "Make canisters", homes + 1), game.Do(() => (OversightModel.Instance.PlayerXpBank.PlayerLevel, Quest.AssetName,
            HabitatManager.Instance.GetNumberOfHabitats())));
        Assert.True(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 8));
    }

    [Theory]
    [InlineData("Feed a Triceratops to level 2")]
    [InlineData("Let a Triceratops evolve")]
    public void What_he_does_for_his_dinosaurs_during_a_match_counts_when_he_is_back(string objective)
    {
        using var game = InSaddle(4, 3);
        StorySteps.GoTo(game, objective);
        StorySteps.HearOut(game);
        game.Run(0.5f);
        var quest = game.Do(() => Quest);

        Travel(game, RoomType.Survival, SceneNames.JUNGLE_SCENE);
        game.Do(() =>
        {
            if (quest is EvolveQuest) Record.Evolve(1);
            else Story.OnCharacterLevelledUp(Game.CurrentMountedDino!, new OnLevelChangedData(2, 1, 10));
            Assert.False(quest.Complete);
        });
        Travel(game, RoomType.Normal);
        Assert.True(game.Player.RunUntil(() => quest.Complete, 6));
    }

    [Fact]
    public void Who_closes_the_game_in_a_match_hears_what_follows_when_he_starts_it_again()
    {
        using var saves = new TemporaryFolder();
        using (var game = InSaddle(2, 4, saves))
        {
            game.Do(() =>
            {
                Defeat(Species.Velociraptor);
                SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Survival);
                Defeat(Species.Velociraptor);
            });
            Assert.True(game.Player.RunUntil(() => !SceneLoader.loadingScene, 60));
        }
        using (var game = GameHost.InBase(saves: saves))
        {
            Assert.True(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 8));
            Assert.Equal("Make canisters", game.Do(() => Quest.AssetName));
        }
    }

    [Theory]
    [InlineData("TriceratopsA", RoomType.Survival)] // with a page open
    [InlineData("PteranodonA", RoomType.TeamPvP)] // in the air
    public void Whatever_the_player_was_doing_all_is_as_before_after_a_match(string breed, RoomType room)
    {
        using var game = InSaddle(4, 3);
        game.Do(() =>
        {
            var record = Keeping.Give(breed);
            record.SetIsSaddled(true);
            record.CurrentHealth = 1000;
            record.Ride();
        });
        game.Run(1);
        var before = game.Do(State);
        void Leave()
        {
            bool flies = game.Do(() => Game.CurrentMountedDino!.canFly);
            if (flies) game.Player.Hold(Key.Shift, 2);
            else game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
            Assert.Equal(flies, game.Do(() => Game.LocalRider!.joyPawn.isFlying));
        }

        Leave();
        Travel(game, room, SceneNames.JUNGLE_SCENE);
        Assert.True(game.Player.RunUntil(() => MainSceneUIManager.Instance!.CurrentPopup is null, 30)); // the countdown
        Leave();
        Travel(game, RoomType.Normal);
        game.Run(3);
        Assert.Equal(before, game.Do(State));

        static string State() =>
            $"{OversightModel.Instance.PlayerXpBank.PlayerLevel} {Quest.AssetName}, {SupplyContainer.Instance.Gold.Amount} {SupplyContainer.Instance.Meat.Amount}, "
            + $"{Record.characterData.species} {Record.CurrentHealth} {Game.LocalRider!.PlayingAsDino} {Game.LocalRider.joyPawn.isFlying}, "
            + $"{MusicController.Instance!.GetPlayingClipName()} {MainSceneUIManager.Instance!.CurrentViewName} {MainSceneUIManager.Instance.CurrentPopup}";
    }

    [Fact]
    public void Who_goes_home_lying_defeated_sits_in_the_saddle_there_with_the_health_that_he_had()
    {
        using var game = InSaddle(4, 3);
        game.Do(() => Record.CurrentHealth = 1000);
        Travel(game, RoomType.TeamPvP, SceneNames.JUNGLE_SCENE);
        game.Do(() => Game.LocalDinoBattleEntity!.Die(null, 0));
        game.Run(2);

        Travel(game, RoomType.Normal);
        game.Run(12);
        Assert.Equal((1000f, false, ViewNames.Follow), game.Do(() => (Record.CurrentHealth, Game.LocalDinoBattleEntity!.IsDead,
            MainSceneUIManager.Instance!.CurrentViewName!.Value)));
    }

    [Fact]
    public void The_strength_that_a_match_lends_heals_nobody()
    {
        using var game = InSaddle(1, 4);
        game.Do(() =>
        {
            Record.CurrentHealth = 1000;
            Story.SetCurrentQuestGroupIndex(4);
        });
        Travel(game, RoomType.Survival, SceneNames.JUNGLE_SCENE);
        Travel(game, RoomType.Normal);
        Assert.Equal("Heal your first dinosaur", game.Do(() => Quest.AssetName));
    }

    [Fact]
    public void Whoever_is_speaking_when_the_player_leaves_for_a_match_begins_again_when_he_is_back()
    {
        using var game = InSaddle(1, 4);
        game.Do(() => Objects.First<QuestDialogueHandler>()!.PlayQuestDialogue());
        Assert.True(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 2));
        Travel(game, RoomType.Survival, SceneNames.JUNGLE_SCENE);
        Assert.False(game.Do(() => DialogueManager.Instance!.IsRunning));
        Travel(game, RoomType.Normal);
        Assert.True(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 5));
    }

    [Fact]
    public void What_is_to_be_done_next_is_announced_after_the_match()
    {
        using var game = InSaddle(9, 2);
        game.Run(8);
        bool IsAnnounced() => Objects.First<QuestNotifier>()!.Showing;
        Assert.False(game.Do(IsAnnounced));

        game.Do(() => Story.QuestsModel!.CheckQuantityMet(Quest, Quest.requiredProgress));
        Travel(game, RoomType.Survival, SceneNames.JUNGLE_SCENE);
        Assert.False(game.Player.RunUntil(IsAnnounced, 6));
        Travel(game, RoomType.Normal);
        Assert.True(game.Player.RunUntil(IsAnnounced, 5));
    }

    [Theory]
    [InlineData(RoomType.Survival), InlineData(RoomType.Normal)]
    public void A_new_rank_that_is_celebrated_when_he_leaves_comes_again_but_not_in_a_match(RoomType mode)
    {
        using var game = InSaddle(4, 3);
        game.Do(() => OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(5));
        bool Celebrates() => MainSceneUIManager.Instance!.CurrentPopup is RankUpPopup;
        Assert.True(StorySteps.SeesRankCard(game));

        Travel(game, mode, SceneNames.JUNGLE_SCENE);
        Assert.Equal(mode == RoomType.Normal, game.Player.RunUntil(Celebrates, 5));
        Travel(game, RoomType.Normal);
        Assert.True(game.Player.RunUntil(Celebrates, 5));
    }

    [Fact]
    public void Who_has_sold_the_first_dinosaur_gets_the_next_one_when_the_story_brings_it()
    {
        using var game = InSaddle(3, 0);
        game.Do(() =>
        {
            HabitatManager.Instance.ReturnToHabitat(Game.CurrentMountedDino!);
            Keeping.Give("StegosaurusA").SetIsSaddled(true); // or a beginner could not sell the first one
        });
        game.Run(1);
        Assert.Equal(2, game.Do(() => HabitatManager.Instance.builtHabitatsInScene.Count));
        game.Do(() =>
        {
            DinoSellHandler.Instance!.SellDino(HabitatManager.Instance.builtHabitatsInScene[0].Dinos[0]);
            new RideFirstDinoActivation().Activate();
        });
        game.Run(1);
        Assert.Equal(Species.Stegosaurus, game.Do(() => Game.CurrentMountedDino?.species));
    }

    [Fact]
    public void Who_has_fought_without_a_saddle_finds_the_mount_that_he_rode_before()
    {
        using var game = InSaddle(4, 3);
        game.Do(static () => HabitatManager.Instance.MoveOutOfHabitat(Keeping.Give("StegosaurusA").FacilityEntityID, Game.LocalRider!, progressQuest: false, playAsWild: true));
        Travel(game, RoomType.TeamPvP);
        Assert.Equal(Species.Stegosaurus, game.Do(static () => Game.CurrentMountedDino?.species));

        Travel(game, RoomType.Normal);
        Assert.Equal(Species.Triceratops, game.Do(static () => HabitatManager.Instance.NextOut?.characterData.species));
    }

    [Fact]
    public void Who_learns_in_a_match_keeps_his_share_of_health_and_fights_hide_others_again()
    {
        using var game = InSaddle(4, 3);
        float share = game.Do(() => (Record.CurrentHealth = 1000) / Record.Stats.TotalHealth);
        Travel(game, RoomType.Survival, SceneNames.JUNGLE_SCENE);
        game.Do(() =>
        {
            Record.LevelUp(1);
            DinoInfoWindow.ShowWindow(Game.CurrentMountedDino!, DinoInfoTabs.Abilities, isOwned: true);
        });

        Travel(game, RoomType.Normal);
        Assert.Null(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup)); // that body is gone
        Assert.Equal(share, game.Do(() => Record.HealthAsPercent), 3);
        Assert.True(game.Do(() =>
        {
            Game.LocalRider!.CurrentBattleEntity.SetInCombat(true);
            return NetPlayersManager.instance!.IsHidingOtherPlayers;
        }));
    }

    [Fact]
    public void Who_chooses_to_play_alone_in_a_match_is_back_in_the_story()
    {
        using var game = InSaddle(4, 3);
        Travel(game, RoomType.TeamPvP, SceneNames.JUNGLE_SCENE);
        game.Do(() => TransDDOL.Instance!.LoadMainSceneOffline());
        game.RunUntilHome();
        Assert.True(game.Do(() => NetworkRoomInfo.IsStoryRoom));
    }

    [Fact]
    public void The_levels_of_the_story_go_to_the_first_dinosaur_once_whoever_is_at_home()
    {
        using var game = InSaddle(5, 0);
        game.Do(() => Keeping.Give("TriceratopsA"));
        Travel(game, RoomType.Normal, SceneNames.JUNGLE_SCENE);
        Travel(game, RoomType.Normal);
        Assert.Equal([5, 1], game.Do(() => HabitatManager.Instance.GetAllInhabitants().Select(static dino => dino.Level).ToArray()));

        game.Do(() => Game.LocalDinoBattleEntity!.Spells[0].ResetLevel());
        Travel(game, RoomType.Survival, SceneNames.JUNGLE_SCENE);
        Travel(game, RoomType.Normal);
        Travel(game, RoomType.Normal, SceneNames.JUNGLE_SCENE);
        Travel(game, RoomType.Normal);
        Assert.Equal(0, game.Do(() => Game.LocalDinoBattleEntity!.Spells[0].BaseLevel));
    }
}
