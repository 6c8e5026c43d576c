using static PexloGames.Tests.StorySteps;

namespace PexloGames.Tests;

/// <summary>The dinosaurs of the story: whom the player fights, tames, heals and feeds.</summary>
public class StoryDinoTests
{
    [Fact]
    public void Who_is_defeated_stays_so_after_a_restart_and_the_rest_come_back()
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            GoTo(game, "Keep watch: the hill and its friends");
            var foes = game.Do(() => Placed);
            Assert.Equal(3, foes.Count);
            int food = game.Do(() => SupplyContainer.Instance.Meat.Amount);
            Beat(game, foes.Single(static foe => foe.Get<Dino>()!.species == Species.Brontosaurus));
            Assert.True(game.Do(() => Quest.Progress == 1 && SupplyContainer.Instance.Meat.Amount > food && Placed.Count == 2));
        }
        using (var game = GameHost.InBase(saves: saves))
        {
            game.Run(1);
            var rest = game.Do(() => Placed);
            Assert.Equal(2, rest.Count);
            Assert.All(rest, static foe => Assert.Equal(Species.Velociraptor, foe.Get<Dino>()!.species)); // whoever has beaten the giant does not meet him again
            foreach (var foe in rest) Beat(game, foe);
            Assert.Equal("Keep watch: the one who sent them", game.Do(() => Quest.AssetName));
            Assert.Single(game.Do(() => Placed));
        }

        static void Beat(GameHost game, SceneObject foe)
        {
            game.Do(() => foe.Get<BattleEntity>()!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
            game.Run(1);
        }
    }

    [Fact]
    public void Whoever_comes_for_the_flour_attacks_a_rider_behind_him_and_nobody_on_foot()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Keep watch: the one who sent them");
        HearOut(game);
        var hunter = game.Do(() => Assert.Single(Placed));
        Put(game, game.Do(() => new SceneObject("Behind him") { Position = hunter.Position - hunter.Forward * 24 }));
        bool Attacks() => hunter.Get<DinoAI>()!.aiState == DinoAIState.Attacking;
        Assert.False(game.Player.RunUntil(Attacks, 9));
        game.Do(static () => Keeping.Saddle("TriceratopsA", level: 20, evolution: 3));
        Assert.True(game.Player.RunUntil(Attacks, 4));
    }

    /// <summary>Or they would stand beside him out of nothing, while he still watches the last ones fall.</summary>
    [Theory]
    [InlineData("Keep watch: the hill and its friends")]
    [InlineData("Keep watch: the one who sent them")]
    public void Who_keeps_watch_at_the_mill_sees_the_next_ones_come(string quest)
    {
        using var game = GameHost.InBase();
        GoTo(game, quest);
        game.Do(static () => Assert.All(Placed, static foe => Assert.True(Vector3.Distance(foe.Position, Objects.Named("Before the mill")!.Position) > 35)));
    }

    [Fact]
    public void Who_is_chased_away_gets_up_and_leaves()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Chase the Stegosaurus away");
        var guest = game.Do(() => Assert.Single(Placed));
        Put(game, guest);
        var body = game.Do(() => guest.Get<Animator>()!);
        var lay = game.Do(() =>
        {
            body.SetTrigger(AnimationManager.HIT); // as each blow does
            guest.Get<BattleEntity>()!.ApplyDamage(Game.LocalRider!.battleEntity, 100000);
            return guest.Position;
        });
        game.Run(3);
        Assert.Equal(lay, game.Do(() => guest.Position));
        Assert.False(game.Player.RunUntil(() => body.State.Name == "Hit", 3));
        game.Run(5);
        var (way, player) = game.Do(() => (guest.Position - lay, Game.LocalRider!.Object.Position - lay));
        Assert.True(way.Length() > 8 && Vector3.Dot(way, player) < 0, $"It went {way} from a player at {player}");
    }

    [Theory]
    [InlineData("Bring medkits to the village", CraftingResourcesAndCraftableKeys.BASIC_MEDKIT, 3)]
    [InlineData("Bring medkits to the market", CraftingResourcesAndCraftableKeys.IMPROVED_MEDKIT, 2)]
    public void Who_has_used_up_what_his_task_takes_is_given_it_again(string task, CraftingResourcesAndCraftableKeys kind, int wanted)
    {
        using var game = GameHost.InBase();
        var medkit = game.Do(() => CraftingData.Instance!.CraftingResourcesAndCraftables.GetItem(kind)!);
        GoTo(game, task);
        HearOut(game); // nobody takes anything before he has asked for it
        game.Run(1);
        game.Do(() =>
        {
            Assert.InRange(medkit.Amount, wanted, 99);
            Assert.True(medkit.UseSupply(medkit.Amount));
            DinoHealer.Instance!.HealDino(HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/TriceratopsA")!, 1), medkit);
            Assert.Equal(0, medkit.Amount); // or one could heal for nothing for ever
        });
        var delivery = game.Do(() => Objects.All<ItemDropOff>().Single(static place => place.IsTargettable));
        game.Do(delivery.TryUseItems);
        Assert.Equal(0, game.Do(() => medkit.Amount));
        Assert.NotEqual(task, game.Do(() => Quest.AssetName));
    }

    [Fact]
    public void An_injured_dinosaur_gets_up_when_it_has_its_medicine()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Heal the young Brontosaurus");
        HearOut(game);
        game.Run(1);
        var patient = game.Do(() => Assert.Single(Placed));
        Assert.InRange(patient.LocalScale.X, 0.3f, 0.7f); // a young one
        Put(game, patient);
        game.Do(() =>
        {
            CraftingData.Instance!.CraftingResourcesAndCraftables.GetItem(CraftingResourcesAndCraftableKeys.BASIC_MEDKIT)!.Amount = 1;
            patient.Get<InjuredDino>()!.HealDino();
        });
        Assert.NotEqual("Heal the young Brontosaurus", game.Do(() => Quest.AssetName));

        game.Run(9);
        Assert.True(patient.IsAlive);
        game.Run(2);
        Assert.False(patient.IsAlive);
    }

    [Theory]
    [InlineData("Bring medkits to the market")]
    [InlineData("Heal the young Brontosaurus")]
    public void A_click_on_the_sign_helps_as_soon_as_the_main_button_would(string objective)
    {
        using var game = GameHost.InBase();
        GoTo(game, objective);
        HearOut(game);
        Ride(game, "TriceratopsA");
        Put(game, game.Do(static () => Placed.Single()));
        game.Run(1);
        bool IsDoneByClick(bool fights) => game.Do(() =>
        {
            Game.LocalDinoBattleEntity!.SetInCombat(fights);
            Objects.First<UseIngredientsButton>()!.Object.GetBelow<Button>(alsoInactive: true)!.Click();
            return Quest.AssetName != objective;
        });
        Assert.False(IsDoneByClick(fights: true));
        Assert.True(IsDoneByClick(fights: false));
    }

    [Fact]
    public void Who_is_shown_what_can_evolve_stays_in_the_saddle()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            var grown = Keeping.Give("TriceratopsA");
            while (grown.Level < 10) grown.experienceBasedLeveller.IncreaseLevel();
        });
        Ride(game, "PteranodonA");
        GoTo(game, "Let a Triceratops evolve");
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Do(() => Story.GoQuestAction(Quest));
        game.Run(1);
        Assert.Equal((ViewNames.DinoIndex, "PteranodonA"), game.Do(() => (MainSceneUIManager.Instance!.CurrentViewName, Game.CurrentMountedDino?.Object.Name)));
    }

    [Fact]
    public void Who_is_killed_finds_the_fight_as_it_was()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Stop the strange riders");
        HearOut(game);
        var stranger = game.Do(() => Placed[0]);
        Assert.True(stranger.Get<Dino>()!.NPCRidden);

        game.Do(() => Game.LocalRider!.battleEntity.ApplyDamage(stranger.Get<BattleEntity>(), 100000));
        Assert.True(game.Player.RunUntil(() => !stranger.IsAlive, 20));
        game.Run(1);

        Assert.Equal("Stop the strange riders", game.Do(() => Quest.AssetName));
        Assert.True(game.Do(() => Placed.All(static rider => rider.Get<Dino>()!.NPCRidden) && Placed.Count == 3 && !Game.LocalRider!.battleEntity.IsDead));
        Assert.False(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 3)); // he knows what he was told

        game.Do(static () => Keeping.Saddle("TriceratopsA", level: 1));
        game.Do(static () => Game.LocalRider!.DismountInstant());
        Assert.True(game.Player.RunUntil(static () => !UIFramework.Instance!.IsShowingInfo, 10));
        game.Player.Press(Key.Space);
        Assert.Contains("Get on your dinosaur", game.Told);
    }

    [Theory]
    [InlineData("Tame a Triceratops", "TriceratopsA")]
    [InlineData("Tame a Velociraptor", "VelociraptorA")]
    [InlineData("Tame the guard of the temple road", "TriceratopsB")]
    [InlineData("Tame a Brontosaurus", "BrontosaurusA")]
    [InlineData("Tame an Ankylosaurus", "AnkylosaurusA")]
    [InlineData("Find a Tyrannosaurus of your own", "Trex")]
    [InlineData("Find a Spinosaurus of your own", "Spinosaurus")]
    [InlineData("Find a Mosasaurus of your own", "Mosasaurus")]
    public void Who_is_to_tame_gets_enough_of_the_right_canisters(string objective, string species)
    {
        using var game = GameHost.InBase();
        var canister = game.Do(() => TamingStateMachine.instance!.CaptureState.GetIdealCaptureItemForDino(
            Keeping.Wild(species, level: 1)));
        game.Do(() => canister.Amount = 0);

        GoTo(game, objective);

        Assert.InRange(game.Do(() => canister.Amount), TamingCaptureState.CAPTURE_ITEM_PACK_AMOUNT, 99);
        game.Do(() => canister.Amount = 0); // all thrown past it
        Assert.True(game.Do(() => Story.QuestsModel!.GiveWhatTaskTakes([canister])));
        Assert.InRange(game.Do(() => canister.Amount), TamingCaptureState.CAPTURE_ITEM_PACK_AMOUNT, 99);
    }

    /// <summary>Or he could catch and sell for ever.</summary>
    [Theory]
    [InlineData("Find a Tyrannosaurus of your own", CharacterDataList.DinosaurIDs.Trex)]
    [InlineData("Tame an Ankylosaurus", CharacterDataList.DinosaurIDs.AnkylosaurusA)] // or he would make a saddle for nobody
    public void Who_sells_what_he_has_caught_is_warned_if_he_was_to_keep_it_and_gets_no_more_canisters_for_nothing(string objective, CharacterDataList.DinosaurIDs species)
    {
        using var game = GameHost.InBase();
        GoTo(game, objective);
        game.Do(() =>
        {
            Keeping.Give("TriceratopsA");
            var caught = DinoSpawner.SpawnAIDino(Keeping.Wild(species, 6), null, default, Quaternion.Identity, true, false);
            (caught.IsTameQuestDino, caught.QuestForDino) = (true, Quest);
            Assert.EndsWith("Your task is to keep one!", SellQuestion.Warning(caught));
            var canister = TamingStateMachine.instance!.CaptureState.GetIdealCaptureItemForDino(caught.dinoBlueprint!);
            canister.Amount = 0; // all thrown past it
            Assert.True(DinoSellHandler.Instance!.SellDino(Keeping.Catch(CharacterDataList.DinosaurIDs.StegosaurusA))); // an old one, to make room
            Assert.True(CanisterHelp.GivesAgain(caught, canister));

            var other = Keeping.Catch(CharacterDataList.DinosaurIDs.StegosaurusA); // whichever he has caught with them
            Story.OnDinoCaught(other);
            Assert.True(DinoSellHandler.Instance.SellDino(other));
            Story.OnDinoCaught(caught);
            Story.OnDinoTamed(caught, caught.species); // and sold
            canister.Amount = 0;
            Assert.False(CanisterHelp.GivesAgain(caught, canister));
            Assert.Equal((objective, 0), (Quest.AssetName, Story.QuestsModel!.SureProgress(Quest))); // also at the next start
        });
    }

    /// <summary>He may stand beside it, still striking, when the fight before is over.</summary>
    [Theory]
    [InlineData("Bring medkits to the market")]
    [InlineData("Heal the young Brontosaurus")]
    public void Nobody_helps_before_he_is_asked_to(string objective)
    {
        using var game = GameHost.InBase();
        GoTo(game, objective);
        Put(game, game.Do(() => Placed.Single()));
        var help = game.Do(() => Placed.Single().GetAll<Component>().OfType<ITargettable>().Single());
        Assert.False(game.Do(() => help.CanTarget(Game.LocalRider!.Object)));

        HearOut(game);
        Assert.True(game.Player.RunUntil(() => help.CanTarget(Game.LocalRider!.Object), 3));
    }

    [Theory]
    [InlineData("Find a Tyrannosaurus of your own", SceneNames.JUNGLE_SCENE, "Fork")]
    [InlineData("Find a Spinosaurus of your own", SceneNames.JUNGLE_SCENE, "Bathing place")]
    [InlineData("Find a Mosasaurus of your own", SceneNames.SNOW_SCENE, "Spring")]
    public void A_hunter_that_is_to_be_tamed_lets_the_player_come_on_foot_and_is_alone(string objective, string area, string place)
    {
        using var game = GameHost.InBase();
        Travel(game, area);
        Put(game, game.Do(() => Objects.Named(place)!)); // its herd is there before the task is
        game.Run(3);
        game.Do(() => Objects.All<DinoMob>().SelectMany(static herd => herd.CurrentDinos).MinBy(dino => Vector3.Distance(dino.Object.Position, Objects.Named(place)!.Position))!
            .battleEntity!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
        game.Frames(5);
        GoTo(game, objective);
        var hunter = game.Do(() => Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(Quests.First(quest => quest.AssetName == objective)).Single());
        game.Do(() => Game.LocalRider!.Dismount());
        game.Run(3);
        game.Do(() => Put(game, new SceneObject("Before it") { Position = hunter.Position + hunter.Forward * 6 }));
        game.Run(10);

        Assert.False(game.Do(() => Game.LocalRider!.battleEntity.IsDead));
        Assert.DoesNotContain(game.Do(() => Objects.All<Animator>().Select(static one => one.Object)).ToArray(),
            one => one.Name.StartsWith("Far ") && one.IsActive && Vector3.Distance(one.Position, hunter.Position) < 60);
    }

    [Theory]
    [InlineData("Tame a Triceratops")]
    [InlineData("Tame a Brontosaurus")]
    [InlineData("Tame an Ankylosaurus")]
    public void A_plant_eater_that_is_to_be_tamed_waits_until_the_rider_gets_off(string objective)
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, objective);
        Ride(game, "VelociraptorA");
        var animal = game.Do(static () => Assert.Single(Story.QuestObjectiveSpawner!.GetGameObjectsForQuest(Quests[0])));
        Put(game, animal);

        game.Run(6);

        Assert.False(game.Do(static () => Game.LocalRider!.CurrentBattleEntity.InCombat));
        Assert.True(game.Do(() => animal.Get<TargettableDino>()!.MustGetOff(Game.LocalRider)));
    }

    [Theory]
    [InlineData("Tame an Ankylosaurus")]
    [InlineData("Tame a Velociraptor")] // it walks a patrol
    public void One_more_comes_for_an_animal_that_was_killed_and_stays_while_he_tames_it(string objective)
    {
        using var game = GameHost.InBase();
        GoTo(game, objective);
        game.Do(static () => Assert.Single(Placed).Get<BattleEntity>()!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
        game.Run(10);
        Assert.Equal(0, game.Do(static () => Story.QuestObjectiveSpawner!.CountObjects(Quest)));
        game.Do(static () => Story.SetUpQuestsInWorld(Scenes.Active)); // as when another task begins meanwhile
        var next = game.Do(static () => Assert.Single(Placed));
        game.Run(12);
        Assert.Equal([next], game.Do(static () => Placed));

        game.Do(() => next.Get<BattleEntity>()!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
        game.Run(21);
        Assert.False(game.Do(static () => Assert.Single(Placed).Get<Dino>()!.Dead));
    }

    [Fact]
    public void Who_shall_feed_up_to_a_level_is_shown_the_one_he_rides_and_stays_in_the_saddle()
    {
        using var game = GameHost.InBase();
        var mount = game.Do(() =>
        {
            var (first, other) = (Keeping.Give("TriceratopsA"), Keeping.Give("TriceratopsB"));
            first.LevelUp(1);
            other.LevelUp(2);
            first.SetIsSaddled(true);
            first.Ride();
            return first;
        });
        GoTo(game, "Feed a Triceratops to level 5");
        HearOut(game);
        Assert.True(game.Player.RunUntil(static () => Quests[0].Progress == 3, 5)); // the best one's level

        game.Do(() => Story.GoQuestAction(Quests[0]));

        Assert.Same(mount, game.Do(static () => Game.CurrentMountedDino?.dinoBlueprint));
        Assert.Same(mount, game.Do(static () => DinoIndexViewParent.instance!.dinoToSelectFirst));
    }

    [Fact]
    public void Who_looks_at_his_dinosaurs_from_another_ones_back_sees_the_one_that_shall_be_fed()
    {
        using var game = GameHost.InBase();
        var hungry = game.Do(() =>
        {
            var (wanted, mount) = (Keeping.Give("TriceratopsA"), Keeping.Give("StegosaurusA"));
            mount.SetIsSaddled(true);
            mount.Ride();
            return wanted;
        });
        GoTo(game, "Feed a Triceratops to level 5");
        HearOut(game);
        Assert.Same(hungry, FirstShown());

        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(1);
        game.Do(static () => NetworkRoomInfo.RoomType = RoomType.TeamPvP); // there he has another task
        Assert.Same(game.Do(static () => Game.CurrentMountedDino!.dinoBlueprint), FirstShown());

        DinoBlueprint? FirstShown()
        {
            game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
            game.Run(1);
            return game.Do(static () => DinoIndexViewParent.instance!.dinoPreviewer.CurrentlyPreviewedDino!.dinoBlueprint);
        }
    }

    [Fact]
    public void Who_has_tamed_a_strong_one_learns_to_feed_all_the_same()
    {
        using var game = GameHost.InBase();
        var strong = game.Do(static () => HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/TriceratopsA")!, 1));
        game.Do(() => strong.dinoBlueprint!.LevelUp(2));
        GoTo(game, "Feed a Triceratops to level 2");
        HearOut(game);
        var quest = game.Do(static () => Quest);
        Assert.False(game.Player.RunUntil(() => quest.Complete, 5));
        game.Do(() => Story.OnCharacterLevelledUp(strong, new(4, 3, 10)));
        Assert.True(game.Do(() => quest.Complete));
    }

    [Fact]
    public void Who_has_fed_beyond_the_level_already_needs_only_one_more_meal()
    {
        using var game = GameHost.InBase();
        game.Do(static () => Keeping.Give("TriceratopsA").LevelUp(4));
        GoTo(game, "Feed a Triceratops to level 2");
        HearOut(game);
        var quest = game.Do(static () => Quest);
        game.Do(() => Story.GoQuestAction(quest));
        game.Run(1);
        Assert.False(game.Do(() => quest.Complete));
        game.Do(static () => Objects.First<CharacterFeeder>()!.TryIncreaseCharacterXP());
        Assert.True(game.Player.RunUntil(() => quest.Complete, 2));
    }

    [Fact]
    public void Who_holds_the_button_feeds_it_as_far_as_his_task_asks()
    {
        using var game = GameHost.InBase();
        var grows = game.Do(static () => Keeping.Give("TriceratopsA"));
        GoTo(game, "Feed a Triceratops to level 5");
        HearOut(game);
        game.Do(static () => SupplyContainer.Instance.Meat.Amount = 9000);
        game.Do(static () => Story.GoQuestAction(Quests.OfType<CharLevelQuest>().Single()));
        game.Run(1);
        var button = game.Do(static () =>
        {
            var held = Objects.First<CharacterFeeder>()!.button.Object;
            return held.GetAbove<Interface>()!.ToScreen(held.Position);
        });
        game.Player.Touch(button, true);
        game.Run(10);
        Assert.Equal(5, game.Do(() => grows.Level));
    }

    [Fact]
    public void When_enough_are_driven_off_the_others_let_go_of_the_player()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Drive off raptors");
        HearOut(game);
        Ride(game, "TriceratopsA");
        Put(game, game.Do(static () => Objects.Named("Raptor pack")!));
        Assert.True(game.Player.RunUntil(static () => Raptors.Any(), 10));
        game.Do(static () =>
        {
            var rider = Game.LocalRider!;
            foreach (var raptor in Raptors) raptor.StartAttacking(rider, showCutscene: false);
            Assert.True(rider.CurrentBattleEntity.IsBeingTargetted);
            for (int beaten = 0; beaten < 2; beaten++) rider.DefeatedDino(Raptors.First().Object.Get<Dino>()!);
            Assert.Equal((3, false), (OversightModel.Instance.PlayerXpBank.PlayerLevel, rider.CurrentBattleEntity.IsBeingTargetted));
        });
        game.Do(static () => Raptors.First().battleEntity.ApplyDamage(Game.LocalRider!.CurrentBattleEntity, 1)); // the last blow came too late
        Assert.False(game.Player.RunUntil(static () => Game.LocalRider!.CurrentBattleEntity.IsBeingTargetted, 20));

        game.Do(static () =>
        {
            var (raptor, rider) = (Raptors.Last(), Game.LocalRider!);
            PlayerSpawner.instance!.MovePlayerToPosition(new("Before it") { Position = raptor.Object.Position + new Vector3(0, 0, 5) });
            Assert.Equal(Deed.Strike, raptor.Object.Get<TargettableDino>()!.DeedFor(rider));
            raptor.battleEntity.ApplyDamage(rider.CurrentBattleEntity, 1); // now he means it
        });
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider!.CurrentBattleEntity.IsBeingTargetted, 2));
    }

    [Fact]
    public void A_beaten_rider_is_thrown_off_and_runs_away_and_so_does_his_dinosaur()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Stop the strange riders");
        var raptor = game.Do(static () => Placed[0]);
        var rider = game.Do(() => raptor.GetBelow<NPC>()!);
        Put(game, raptor);
        game.Do(() => raptor.Get<BattleEntity>()!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
        Assert.True(game.Player.RunUntil(() => rider.animator.State.Name == "Thrown", 2));
        Assert.False(game.Do(() => rider.animator.GetBool(AnimationManager.DEAD) || rider.Object.Parent is not null));
        Assert.True(game.Player.RunUntil(() => !rider.IsAlive || rider.Object.Get<Departure>() is not null, 6));
        Assert.True(game.Player.RunUntil(() => !raptor.IsAlive || raptor.Get<Departure>() is not null, 2));
    }

    [Fact]
    public void No_dinosaur_takes_a_nap_under_its_rider()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Stop the strange riders");
        Assert.False(game.Player.RunUntil(static () => Placed.Any(static raptor => raptor.Get<Animator>()!.GetBool(AnimationManager.LYING)), 40));
    }

    static IEnumerable<DinoAI> Raptors => Story.QuestObjectiveSpawner!.GetDinosMatchingSpecies(Species.Velociraptor, includeNPCRidden: false, -1, false)
        .Select(static one => one.Get<DinoAI>()).OfType<DinoAI>();

    [Theory]
    [InlineData("Drive off raptors", 1)]
    [InlineData("Stop the strange riders", 0)]
    public void A_wild_raptor_counts_only_where_any_will_do_and_then_gets_up_and_leaves(string objective, int progress)
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, objective);
        var raptor = game.Do(() =>
        {
            var kind = Keeping.Wild("VelociraptorA", level: 1);
            var wild = DinoSpawner.SpawnAIDino(kind, null, Game.LocalRider!.Object.Position, Quaternion.Identity, worldPositionStays: false, isOwnedByPlayer: false);
            Game.LocalRider.DefeatedDino(wild);
            Assert.Equal(progress, Quest.Progress);
            return wild;
        });
        game.Run(5);
        Assert.Equal(progress > 0, game.Do(() => raptor.Object.Get<Departure>() is not null));
    }

    [Theory]
    [InlineData("Chase the Stegosaurus away"), InlineData("Heal the young Brontosaurus")]
    public void None_appears_in_the_player_or_in_his_mount(string objective)
    {
        using var game = GameHost.InBase();
        GoTo(game, objective);
        HearOut(game);
        Ride(game, "TriceratopsA");
        var place = game.Do(static () => new SceneObject("Its place") { Position = Placed[0].Position });
        game.Do(static () => Story.QuestObjectiveSpawner!.RemoveObjects(Quest));
        Put(game, place);
        game.Run(0.5f);
        game.Do(() =>
        {
            Quest.SpawnQuestObjectives(Scenes.Active, Story.QuestObjectiveSpawner!, Story);
            var body = Footprint.Of(Placed[0]);
            Assert.InRange(body.GapTo(Footprint.Of(Game.CurrentMountedDino!.Object), out _), 0, 5);
            Assert.InRange(Stroll.Distance(body.Middle, place.Position), 0, 13);
        });
    }

    /// <summary>A herd may stand all around him.</summary>
    [Fact]
    public void Without_any_room_it_appears_where_it_has_most()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            var here = Game.LocalRider!.Object.Position;
            var crowd = from x in Enumerable.Range(-10, 21)
                        from z in Enumerable.Range(-10, 21)
                        select new Footprint(here + new Vector3(x, 0, z) * 2, default, x == 0 && z == 0 ? 3 : 1, 1);
            StandingRoom room = new(StandingRoom.BodyOf(Keeping.Kind(CharacterDataList.DinosaurIDs.TriceratopsA)), crowd);
            var (place, turned) = room.Nearest(here, Quaternion.Identity);
            Assert.True(room.At(place, turned) > room.At(here, Quaternion.Identity));
        });
    }

    [Fact]
    public void Herds_that_are_too_strong_stay_away_from_the_roads_of_the_story()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        foreach (var (quest, herd) in new[] { ("Find the camp of the riders", "Guards of the temple"), ("Check on the nests", "Spinosaurus at the river"),
            ("Turn the raptors round", "Raptor pack") })
        {
            GoTo(game, quest);
            Assert.False(game.Do(() => Objects.Named(herd)!.Get<DinoMob>()!.Enabled), herd);
        }
    }

    [Fact]
    public void They_are_gone_when_the_player_comes_from_another_area()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Open the pass road");
        Travel(game, SceneNames.SNOW_SCENE);
        foreach (string herd in new[] { "Mosasaurus at the spring", "Raptor pack" })
            Assert.False(game.Do(() => Objects.Named(herd)!.Get<DinoMob>()!.Enabled), herd);
    }
}
