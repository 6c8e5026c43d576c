namespace PexloGames.Tests;

/// <summary>What a new player is taught, from his first moment on.</summary>
public class FirstPlayTests
{
    const string ok = "Tutorials/Label/Ok/Button", medkit = "DinoIndexPage/Place/Middle/Paper/Window/Healing/Chosen",
        talents = "Your dinosaur can learn something. See what it is";

    [Fact]
    public void On_the_widest_screen_there_is_a_head_on_each_card()
    {
        using var game = new GameHost("Bootstrap");
        game.Do(static () => Screen.Resize(1920, 540));
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Start", 20));
        game.Run(2);
        game.Do(static () =>
        {
            SceneObject[] clipped = [.. Objects.All<ClippedModel>().Select(static model => model.Object)];
            Assert.NotEmpty(clipped);
            Assert.All(clipped, static model =>
            {
                var own = new PropertyBlock();
                model.Get<Renderer>()!.ReadBlock(own);
                Assert.True(own.TryVector(ShaderName.Id("_ClipCircle"), out var circle));
                Assert.InRange(model.Position.X, circle.X - circle.Z, circle.X + circle.Z);
            });
        });
    }

    [Fact]
    public void A_new_player_learns_to_ride()
    {
        using var game = new GameHost("Bootstrap");
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Start", 20));
        game.Run(2);
        game.Player.Click("Confirm");
        Assert.True(game.Player.RunUntil(static () => Objects.Named("Forward") is not null, 90));
        for (int page = 0; page < 3; page++)
        {
            game.Run(1);
            game.Player.Click("Forward");
        }
        Assert.True(game.Player.RunUntil(static () => Game.CurrentMountedDino is not null && DialogueManager.Instance is { IsRunning: true }, 5));
        ListenToTheEnd(game);
        WaitFor(game, "Hold W to ride, and steer with A and D, or pull the stick with the mouse");
        game.Player.Click("Popout/Plate/Go");
        AssertIsToldOnce(game);

        game.Player.Hold(Key.W, 2.5f);
        WaitFor(game, "This is your task, and the arrows lead you there. If you lose them, click here");

        game.Run(10);
        game.Player.Hold(Key.S, 1);
        Assert.NotNull(game.Do(static () => Shown)); // as long as he has not done it
        game.Player.Hold(Key.W, 6);
        Assert.False(game.Do(static () => DialogueManager.Instance!.IsRunning)); // the first ride is his own, down to the lake
        game.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(Objects.Named("Quests/Landing stage")!));
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance is { IsRunning: true }, 5));
    }

    [Fact]
    public void Crafting_is_taught_until_the_thing_is_made()
    {
        using var game = GameHost.InBase(learns: true);
        Begin<CraftQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Open Crafting");

        game.Player.Press(Key.M); // the words would lie on the places of the map
        game.Run(1);
        Assert.Null(game.Do(static () => Shown));
        game.Player.Press(Key.M);
        WaitFor(game, "Open Crafting");

        game.Player.Click("Ways/Bag");
        WaitFor(game, "These are the things you can make. You need one of them for your task");
        game.Player.Press(Key.Escape);
        game.Run(0.5f);
        game.Player.Click("Ways/Bag"); // he comes back at once, and may stay
        game.Run(2);
        Assert.Equal(ViewNames.Crafting, game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName));
        game.Player.Press(Key.Escape);
        WaitFor(game, "Open Crafting");
        game.Player.Press(Key.Q); // who looks on from above may go on doing so
        game.Run(1);
        game.Player.Click("Ways/Bag");
        game.Run(1);
        game.Player.Press(Key.Escape);
        game.Run(7);
        Assert.Equal(ViewNames.Main, game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName));
        game.Player.Press(Key.Q);
        WaitFor(game, "Open Crafting");
        game.Player.Click("Ways/Bag");
        WaitFor(game, "These are the things you can make. You need one of them for your task");
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(true)); // the words stay, and the button below them
        game.Run(1);
        Assert.Equal((true, 1), game.Do(static () => (Game.LocalRider!.CurrentBattleEntity.InCombat, Objects.First<TutorialUILabel>()!.panel.alpha)));
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(false));
        var canister = game.Do(static () => OversightModel.Instance.StoryQuestController.QuestsModel!.GetCurrentUncompletedQuests().OfType<CraftQuest>()
            .Single());
        foreach (var (card, words) in (ReadOnlySpan<(string, string)>)[("Stronger Canisters", "You need this for your task"), ("Basic Tamer", "Got everything you need? Then make it!")])
        {
            game.Player.Click("CraftingPage/Place/Middle/Lists/Pages/Taming/Cards/" + card);
            WaitFor(game, words);
        }
        game.Run(0.5f);
        game.Do(static () =>
        {
            var words = Objects.First<TutorialUILabel>()!.Covered!.Value;
            var where = Objects.Named("CraftingPage/Place/Middle/Paper/Recipe/Where")!;
            Assert.Equal(0, words.Within(FreePlace.Around(where.Position, where.Get<Widget>()!.Size)).Height);
        });
        game.Do(() => Assert.All(canister.RecipeToCraft.ingredients, static needed => Assert.True(needed.Key.Amount >= needed.Value)));
        game.Player.Click("CraftingPage/Place/Middle/Paper/Recipe/Make");
        Assert.True(game.Do(() => canister.Complete));
        game.Run(0.5f);
        game.Player.Click("CraftingPage/Place/Middle/Paper/Recipe/Make"); // one press too many
        game.Run(0.5f);
        Assert.Null(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup));
        Assert.True(game.Player.RunUntil(static () => Shown is null && !TutorialManager.Instance!.tutorialIsRunning, 10));
        game.Run(0.5f);
        Assert.Null(game.Do(static () => Objects.First<TutorialUILabel>()!.Covered)); // signs may stand there again
    }

    [Fact]
    public void Who_is_to_build_a_habitat_is_shown_the_button_for_it()
    {
        using var game = GameHost.InBase(learns: true);
        BeginGroup(game, "Build a new habitat", rank: 4);
        WaitFor(game, "You can build homes for dinosaurs here too");
        game.Player.Click("Ways/Bag");
        WaitFor(game, "Got everything you need? Then make it!");
    }

    [Fact]
    public void Whoever_opens_the_wheel_again_is_shown_what_to_press_there()
    {
        const string outside = "Follow the arrows to a herb with blue buds. Get off with R, or click your dinosaur";

        using var game = BesideHisDino();
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        string dino = game.Do(static () => TutorialDino.First!.Object.Name) + "/Clickable";
        Begin<CollectQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, outside);
        for (int time = 0; time < 2; time++)
        {
            game.Player.Click(dino);
            WaitFor(game, "Get off next to the herb: you can't reach it from the saddle");
            Assert.Equal("UI-UnMount Button", game.Do(static () => TutorialManager.Instance!.tutorialUIUnit.tutorialIndicator.targetTransform!.Name));
            game.Player.Click(dino);
            WaitFor(game, outside);
        }
    }

    [Theory]
    [InlineData(9)]
    [InlineData(2)] // just enough
    public void One_press_too_many_on_the_medkit_does_not_keep_the_player_on_the_page(int medkits)
    {
        using var game = BesideHisDino();
        game.Do(static () => HabitatManager.Instance.GetAllInhabitants()[0].CurrentHealth = 100);
        Begin<TutorialHealQuest>(game);
        ListenToTheEnd(game);
        game.Do(() =>
        {
            CraftingData.Instance!.CraftingResourcesAndCraftables.GetItem(CraftingResourcesAndCraftableKeys.BASIC_MEDKIT)!.Amount = medkits;
            HabitatManager.Instance.ReturnToHabitat(Game.CurrentOutOfHabitatDino.Alive()!); // there it may have one dose after the other
        });
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        game.Run(2);
        while (game.Do(static () => OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() is TutorialHealQuest))
        {
            game.Player.Click(medkit);
            game.Run(0.4f);
        }
        game.Player.Click(medkit);
        Assert.True(game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentViewName == ViewNames.Follow, 4));
    }

    /// <summary>His first gems are enough for an egg, and what hatches may need medicine that nobody has given him.</summary>
    [Theory]
    [InlineData("VelociraptorB", 1)]
    [InlineData("VelociraptorB", 3)]
    [InlineData("Trex", 2)]
    public void Whatever_he_has_fought_with_can_be_healed_when_he_learns_it(string kind, int evolution)
    {
        using var game = BesideHisDino();
        var hurt = game.Do(() => Keeping.Give(kind, evolution));
        game.Do(() => hurt.CurrentHealth = 1);
        Begin<TutorialHealQuest>(game);
        ListenToTheEnd(game);
        game.Do(() => DinoIndexViewParent.instance!.ShowDinoInIndexView(hurt));
        game.Run(2);
        for (int doses = 0; doses < 30 && game.Do(static () => OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() is TutorialHealQuest); doses++)
        {
            game.Player.Click(medkit);
            game.Run(0.4f);
        }
        Assert.True(game.Do(() => hurt.HealthAsPercent == 1));
    }

    [Fact]
    public void Who_gets_into_the_saddle_by_himself_is_not_told_how()
    {
        using var game = BesideHisDino();
        Begin<RideDinoQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Go to your dinosaur. Get on with R, or click it");

        game.Player.Click(game.Do(static () => TutorialDino.First!.Object.Name) + "/Clickable");
        WaitFor(game, "Climb into the saddle");
        game.Player.Click("UI-Ride Button/Disc");
        WaitFor(game, "Hold W to ride, and steer with A and D, or pull the stick with the mouse");

        game.Do(() => TutorialManager.Instance!.EndTutorial(false, true));
        Begin<RideDinoQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Hold W to ride, and steer with A and D, or pull the stick with the mouse");

        game.Player.Hold(Key.D, 2); // who only turns round has not ridden
        WaitFor(game, "Hold W to ride, and steer with A and D, or pull the stick with the mouse");
        game.Player.Press(Key.R);
        WaitFor(game, "Go to your dinosaur. Get on with R, or click it");
        game.Player.Press(Key.R);
        WaitFor(game, "Hold W to ride, and steer with A and D, or pull the stick with the mouse");
    }

    [Fact]
    public void What_he_was_taught_leaves_from_where_he_read_it_and_before_somebody_speaks()
    {
        using var game = BesideHisDino();
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        Begin<RideDinoQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Hold W to ride, and steer with A and D, or pull the stick with the mouse");
        var besideTheStick = game.Do(Words).objectToUpdatePos.Position;
        game.Do(static () => TutorialManager.Instance!.EndTutorial(false, true));
        game.Run(0.1f);
        Assert.Equal((true, besideTheStick), game.Do(static () => (Words().Covered is not null, Words().objectToUpdatePos.Position)));

        Begin<BattleQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Follow the arrows, and ride up to the Stegosaurus"); // low in the middle, where others speak
        game.Do(static () => DialogueManager.Instance!.PlayOrQueueConversation(new()
        {
            dialogueLines = [new() { speaker = Assets.Load<Character>("story/people/Mara")!, text = "Go on!" }],
        }, canSkip: true));
        Assert.True(game.Player.RunUntil(static () => Objects.Named("Dialogue/RightDialogue/Panel") is { IsActive: true }, 2));
        Assert.Null(game.Do(static () => Words().Covered));

        static TutorialUILabel Words() => Objects.First<TutorialUILabel>()!;
    }

    [Fact]
    public void Words_that_made_room_for_something_come_back_when_it_has_gone()
    {
        using var game = BesideHisDino();
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        Begin<RideDinoQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Hold W to ride, and steer with A and D, or pull the stick with the mouse");
        game.Run(1);
        var own = Place();
        var inWay = game.Do(static () =>
        {
            var words = Objects.First<TutorialUILabel>()!;
            var inWay = Interface.AddChild(words.objectToUpdatePos.Parent!, Assets.Template("ui/Badge")!);
            (inWay.Get<Widget>()!.width, inWay.Get<Widget>()!.height) = (60, 60);
            inWay.Get<Widget>()!.PutAt(words.objectToUpdatePos.LocalPosition.AsVector2());
            inWay.Add<StaysUncovered>();
            return inWay;
        });
        game.Run(1);
        Assert.True(Vector3.Distance(own, Place()) > 40);

        game.Do(() => Objects.Destroy(inWay));
        game.Run(3);
        Assert.True(Vector3.Distance(own, Place()) < 1);

        Vector3 Place() => game.Do(static () => Objects.First<TutorialUILabel>()!.objectToUpdatePos.Position);
    }

    [Fact]
    public void Who_looks_at_two_dinosaurs_before_he_rides_finds_all_buttons_on_both_wheels_afterwards()
    {
        using var game = BesideHisDino();
        game.Do(static () =>
        {
            for (int i = 0; i < 2; i++) Keeping.Give("TriceratopsA");
        });
        Begin<RideDinoQuest>(game);
        ListenToTheEnd(game);
        var atHome = game.Do(static () => Objects.All<Dino>().ToArray().Where(static dino => dino.dinoPositionStatus == Dino.DinoPositionStatus.isInHabitat).ToArray());
        foreach (var dino in atHome) CountButtons(dino);
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        game.Run(1);
        Assert.Equal([3, 3], atHome.Select(CountButtons));

        int CountButtons(Dino dino)
        {
            game.Do(() => ContextWheelManager.Instance!.ToggleContextWheel(new(ContextWheelType.DinoContextWheelInHabitat, clickedDino: dino)));
            game.Run(1);
            return game.Do(static () => ContextWheelManager.Instance!.OpenDinoWheel!.uIContextWheelHorseSerializable.activeButtons.Count);
        }
    }

    [Fact]
    public void Who_fights_tames_or_watches_a_film_is_not_asked_to_get_on()
    {
        using var game = BesideHisDino();
        Begin<RideDinoQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Go to your dinosaur. Get on with R, or click it");
        Assert.True(game.Do(IsCircleShown));

        foreach (var view in (ViewNames[])[ViewNames.Capture, ViewNames.Cutscene])
        {
            game.Do(() => MainSceneUIManager.Instance!.ChangeView(view));
            game.Run(1);
            Assert.Equal((null, false), game.Do(static () => (Shown, IsCircleShown())));
            game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
            WaitFor(game, "Go to your dinosaur. Get on with R, or click it");
        }

        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(true));
        game.Run(1);
        Assert.Equal((null, false), game.Do(static () => (Shown, IsCircleShown())));

        static bool IsCircleShown() => TutorialManager.Instance!.tutorialUIUnit.tutorialIndicator.emissionInstance is { Object.IsActive: true };
    }

    [Fact]
    public void Who_walks_away_from_his_dinosaur_is_told_to_call_it()
    {
        using var game = BesideHisDino();
        Begin<RideDinoQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Go to your dinosaur. Get on with R, or click it");
        game.Player.Hold(Key.S, 6);
        WaitFor(game, "Call your dinosaur with R");
        game.Player.Press(Key.R);
        WaitFor(game, "Go to your dinosaur. Get on with R, or click it");
    }

    [Fact]
    public void Whose_dinosaur_has_gone_home_before_he_could_ride_is_told_how_to_fetch_it()
    {
        using var game = BesideHisDino(); // as after a new start of the game
        game.Do(static () => HabitatManager.Instance.ReturnToHabitat(TutorialDino.First!));
        Begin<RideDinoQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Your dinosaur is resting at home. Press R twice to ride it");

        game.Do(static () => ResourceCollectionEmitter.SpawnCounter(Assets.Load<Supply>("crafting/items/Herb")!, 2, Game.LocalRider!.Object));
        game.Run(2);
        game.Do(static () =>
        {
            var total = Assert.Single(ResourceCollectionEmitter.allActiveSupplyUI).totalLabel;
            Assert.Equal(0, Objects.First<TutorialUILabel>()!.Covered!.Value.Within(FreePlace.Around(total.Object.Position, total.Size)).Height);
        });
    }

    [Fact]
    public void Who_travels_before_he_can_ride_learns_it_there_and_the_rest_at_home()
    {
        using var game = BesideHisDino();
        Begin<RideDinoQuest>(game);
        game.Travel(SceneNames.JUNGLE_SCENE);
        ListenToTheEnd(game);
        WaitFor(game, "Your dinosaur is resting at home. Press R twice to ride it");

        game.Player.Press(Key.R);
        game.Run(1);
        game.Player.Press(Key.R);
        WaitFor(game, "Hold W to ride, and steer with A and D, or pull the stick with the mouse");
        game.Do(static () => HabitatManager.Instance.TellRide(Game.CurrentMountedDino!)); // some steps further
        game.Run(4);
        Assert.Null(game.Do(static () => Shown)); // the next lesson begins in the valley

        game.Travel(SceneNames.BASE_SCENE);
        ListenToTheEnd(game);
        WaitFor(game, "This is your task, and the arrows lead you there. If you lose them, click here");
    }

    [Fact]
    public void The_first_fight_is_taught_from_the_saddle_to_the_heavy_blow_and_anew_to_whoever_leaves_in_the_middle()
    {
        using var game = BesideHisDino(withHerds: true);
        Begin<BattleQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Nobody fights on foot. Get on your dinosaur with R");
        game.Player.Press(Key.Digit1);
        AssertIsToldOnce(game);
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        WaitFor(game, "Follow the arrows, and ride up to the Stegosaurus");
        game.Player.Press(Key.Digit1);
        AssertIsToldOnce(game);
        game.Player.Press(Key.R);
        WaitFor(game, "Nobody fights on foot. Get on your dinosaur with R");
        game.Player.Press(Key.R);
        game.Do(static () => DinoSpawner.SpawnAIDino(Keeping.Wild("StegosaurusA", level: 1),
            null, Game.LocalRider!.Object.Position + 6 * Game.LocalRider.Object.Forward, Quaternion.Identity, worldPositionStays: false, isOwnedByPlayer: false));
        game.Run(2);
        WaitFor(game, "Follow the arrows, and ride up to the Stegosaurus"); // not to whoever grazes beside the way
        FightUntilTheBlock(game);

        game.Travel(SceneNames.JUNGLE_SCENE);
        game.Run(5);
        Assert.Equal((null, false, 1), game.Do(static () => (Shown, TutorialManager.Instance!.tutorialIsRunning, Time.Scale)));
        Assert.NotNull(game.Do(static () => Objects.Named("Status/Skills/Button")));

        game.Travel(SceneNames.BASE_SCENE);
        FightUntilTheBlock(game);
        game.Player.Press(Key.Q); // it lies beside the right key, and nobody blocks from above
        game.Player.Tap(game.Do(static () => Objects.Named("Corner/Slide/Main")!.GetAbove<Interface>()!.ToScreen(Objects.Named("Corner/Slide/Main")!.Position)));
        WaitFor(game, "Space strikes. Block with 3!");
        foreach (bool opens in new[] { true, false })
        {
            game.Player.Press(Key.Escape);
            Assert.True(game.Player.RunUntil(() => PlayerScreen.IsWorldInSight != opens, 2));
        }
        float health = game.Do(static () => Game.LocalDinoBattleEntity!.CurrentHealth);
        game.Player.Press(Key.Digit3);
        WaitFor(game, "Well blocked! Now hold the button until the ring is full: that makes a heavy blow");
        Assert.Equal(health, game.Do(static () => Game.LocalDinoBattleEntity!.CurrentHealth));
        game.Player.Hold(Key.Space, 2.3f);
        WaitFor(game, "That was a heavy blow! With full stamina your dinosaur can do even more, once it has learnt how");

        var guest = game.Do(static () => Objects.Named("Quest Dino StegosaurusA")!.Get<BattleEntity>()!);
        game.Run(1);
        game.Player.Click(ok);
        game.Run(1);
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(() => guest.IsDead, 5));
        Assert.True(game.Do(static () => Game.LocalDinoBattleEntity!.CurrentHealth < Game.LocalDinoBattleEntity.GetMaxHP())); // the next lesson heals
    }

    [Fact]
    public void Who_goes_on_striking_has_time_to_read_what_he_is_taught_meanwhile()
    {
        const string stamina = "Every blow takes stamina. The yellow bar shows how much is left";

        using var game = BesideHisDino(withHerds: true);
        Begin<BattleQuest>(game);
        ListenToTheEnd(game);
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        WaitFor(game, "Follow the arrows, and ride up to the Stegosaurus");
        StandBeforeTheGuest(game);
        WaitFor(game, "Click your enemy to keep it in sight, or strike with Space");
        int blowsBefore = 0, blowsMeanwhile = 0;
        for (; game.Do(static () => Shown) != stamina && blowsBefore < 40; blowsBefore++) Strike();
        for (; game.Do(static () => Shown) == stamina && blowsMeanwhile < 40; blowsMeanwhile++) Strike();
        Assert.InRange(blowsMeanwhile, 5, 8);

        void Strike()
        {
            game.Player.Press(Key.Space);
            game.Run(0.4f);
        }
    }

    [Fact]
    public void Who_rides_away_in_the_middle_of_the_first_fight_is_out_of_it_and_goes_on_where_he_was_also_on_another_dinosaur()
    {
        const string heavyBlow = "Well blocked! Now hold the button until the ring is full: that makes a heavy blow";

        using var game = BesideHisDino(withHerds: true);
        Begin<BattleQuest>(game);
        ListenToTheEnd(game);
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        var home = game.Do(static () => new SceneObject("Where he was") { Position = Game.LocalRider!.Object.Position });
        var besideTheOthers = game.Do(BlockButton);
        FightUntilTheBlock(game);
        game.Run(2);
        game.Do(static () => Screen.Resize(1024, 768)); // while the button lies in the middle
        game.Player.Press(Key.Digit3);
        WaitFor(game, heavyBlow);
        game.Run(2);
        Assert.InRange(Vector3.Distance(besideTheOthers, game.Do(BlockButton)), 0, 1);

        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(home));
        WaitFor(game, "Follow the arrows, and ride up to the Stegosaurus");
        Assert.True(game.Player.RunUntil(static () => !Game.LocalRider!.IsFighting, 15));
        game.Player.Press(Key.R);
        WaitFor(game, "Nobody fights on foot. Get on your dinosaur with R");
        game.Do(static () => Keeping.Give("AnkylosaurusA").Ride()); // as from the dino index
        WaitFor(game, "Follow the arrows, and ride up to the Stegosaurus");
        StandBeforeTheGuest(game);
        WaitFor(game, heavyBlow);
        game.Player.Hold(Key.Space, 2.3f);
        WaitFor(game, "That was a heavy blow! With full stamina your dinosaur can do even more, once it has learnt how");

        static Vector3 BlockButton() => Objects.First<BattleTutorial>()!.blockButton.Object.LocalPosition;
    }

    [Fact]
    public void Who_has_used_up_what_a_task_needs_gets_it_again_and_need_not_buy_it()
    {
        using var game = BesideHisDino();
        Begin<CraftQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Open Crafting");
        Use(CraftingResourcesAndCraftableKeys.IRON);
        game.Player.Click("Ways/Bag");
        WaitFor(game, "These are the things you can make. You need one of them for your task");
        game.Player.Click("CraftingPage/Place/Middle/Paper/Recipe/Make");
        Assert.True(game.Player.RunUntil(static () => OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() is BattleQuest, 5));

        game.Do(static () => HabitatManager.Instance.GetAllInhabitants()[0].CurrentHealth = 100);
        Begin<TutorialHealQuest>(game);
        ListenToTheEnd(game);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        game.Run(2);
        Use(CraftingResourcesAndCraftableKeys.BASIC_MEDKIT);
        for (int press = 0; press < 2; press++)
        {
            game.Player.Click(medkit);
            game.Run(2);
        }
        Assert.True(game.Do(static () => HabitatManager.Instance.GetAllInhabitants()[0].CurrentHealth > 100));
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));

        Begin<TameQuest>(game);
        ListenToTheEnd(game);
        Use(CraftingResourcesAndCraftableKeys.BASIC_TAMER);
        StandBeforeTheStray(game, 6);
        game.Run(2);
        game.Player.Press(Key.Space);
        game.Run(1);
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentViewName == ViewNames.Capture, 5));

        void Use(CraftingResourcesAndCraftableKeys all) => game.Do(() =>
        {
            var owned = CraftingData.Instance!.CraftingResourcesAndCraftables;
            Assert.True(owned.TakeAmount(all, owned.GetAmount(all)));
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_never_waits_for_the_heavy_blow_is_not_bitten_meanwhile_and_wins_with_quick_ones(bool justTaps)
    {
        using var game = BesideHisDino(withHerds: true);
        Begin<BattleQuest>(game);
        ListenToTheEnd(game);
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        FightUntilTheBlock(game);
        game.Player.Press(Key.Digit3);
        WaitFor(game, "Well blocked! Now hold the button until the ring is full: that makes a heavy blow");
        var (guest, health) = game.Do(static () => (Objects.Named("Quest Dino StegosaurusA")!.Get<BattleEntity>()!, Game.LocalDinoBattleEntity!.CurrentHealth));
        for (int tries = 0; tries < 4; tries++)
        {
            Assert.True(game.Do(() => Game.LocalDinoBattleEntity!.CurrentHealth >= health));
            game.Player.Hold(Key.Space, justTaps ? 0.1f : 1);
            if (!justTaps) Assert.Equal("Yes! Keep holding until the ring is full", game.Do(static () => Shown));
            game.Run(3);
        }
        for (int blows = 0; blows < 12 && !guest.IsDead; blows++)
        {
            game.Player.Press(Key.Space);
            game.Run(2.5f);
        }
        Assert.True(guest.IsDead);
    }

    [Fact]
    public void Who_clicks_quickly_through_a_talk_opens_nothing_behind_it()
    {
        using var game = BesideHisDino();
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        ListenToTheEnd(game);
        game.Run(1);
        game.Do(static () => DialogueManager.Instance!.PlayOrQueueConversation(new()
        {
            dialogueLines = [new() { speaker = Assets.Load<Character>("story/people/Mara")!, text = "Go on!" }],
        }, canSkip: true));
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 5));
        for (int click = 0; click < 12; click++)
        {
            ClickMount();
            Assert.Null(game.Do(static () => ContextWheelManager.Instance!.OpenDinoWheel));
        }
        Assert.False(game.Do(static () => DialogueManager.Instance!.IsRunning));

        for (int click = 0; game.Do(static () => ContextWheelManager.Instance!.OpenDinoWheel) is null; click++)
        {
            Assert.True(click < 8); // who still clicks means what he sees
            ClickMount();
        }

        void ClickMount()
        {
            game.Player.Tap(new(640, 300));
            game.Run(0.4f);
        }
    }

    [Fact]
    public void Who_is_on_foot_already_learns_to_gather_all_the_same()
    {
        using var game = BesideHisDino();
        Begin<CollectQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Follow the arrows to a herb with blue buds");
        game.Do(static () =>
        {
            var herb = Objects.All<CraftingResource>().ToArray().First(static one => one.Data == NonBundledReferenceManager.Instance!.resources[CraftingResourceEnum.HERB]).Object;
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Beside it") { Position = herb.Position + Vector3.UnitX });
        });
        WaitFor(game, "There it is! Hold the button until you've picked it");
    }

    [Fact]
    public void What_is_done_before_all_is_said_is_not_taught_any_more()
    {
        using var game = BesideHisDino();
        game.Do(static () => DialogueManager.Instance!.OnConversationFinished.Add(static (_, _) =>
        {
            var story = OversightModel.Instance.StoryQuestController;
            if (story.GetCurrentQuestObjective() is TutorialHealQuest quest) story.IncreaseQuestProgress(quest);
        }));
        Begin<TutorialHealQuest>(game);
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 5));
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        Assert.True(game.Player.RunUntil(static () => OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() is TameQuest, 1));
        game.Run(0.1f);
        Assert.False(game.Do(static () => TutorialManager.Instance!.tutorialIsRunning));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_lesson_about_a_page_waits_until_the_player_opens_it_unless_it_is_given_up(bool waits)
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            var lesson = Objects.First<CraftTutorial>()!;
            lesson.StartTutorial();
            Assert.NotSame(lesson, TutorialManager.Instance!.currentTutorial);
            if (!waits) lesson.Disable();
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting);
            Assert.Equal(waits, TutorialManager.Instance.currentTutorial == lesson);
        });
    }

    /// <summary>His first own habitat is shown to him from there.</summary>
    [Theory]
    [InlineData(false, ViewNames.Follow)]
    [InlineData(true, ViewNames.Main)]
    public void Whoever_looks_round_from_above_after_a_lesson_is_not_brought_back(bool looksRound, ViewNames after)
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Main);
            Objects.First<CraftTutorial>()!.RaiseTutorialFinished();
        });
        game.Run(3);
        if (looksRound) game.Player.Tap(new(640, 360));
        game.Run(4);
        Assert.Equal(after, game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName));
    }

    static bool ShowsArrows(GameHost game) => game.Do(static () => Objects.First<DrawNavPath>()!.line.Alive() is { Enabled: true, PointCount: > 0 });

    [Fact]
    public void The_canister_is_pointed_at_when_it_can_be_thrown_and_who_fails_is_led_there_again()
    {
        const string onTheWay = "Follow the arrows. Wild dinosaurs are shy: walk the last steps", there = "Near enough! Throw a canister";
        using var game = BesideHisDino();
        Begin<TameQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, onTheWay);
        game.Player.Press(Key.Space); // a stray key does not count
        WaitFor(game, onTheWay);

        var home = game.Do(static () => new SceneObject("Where he was") { Position = Game.LocalRider!.Object.Position });
        StandBeforeTheStray(game, 11);
        WaitFor(game, there);
        Assert.False(ShowsArrows(game));

        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(home));
        game.Run(2);
        game.Player.Press(Key.Space);
        game.Run(2);
        WaitFor(game, onTheWay);
        Assert.True(ShowsArrows(game));

        StandBeforeTheStray(game, 11);
        WaitFor(game, there);

        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(static () => PlayerScreen.IsShowingView(ViewNames.Capture), 5));
        game.Run(2);
        game.Player.Click(ok);
        Assert.True(game.Player.RunUntil(static () => TamingStateMachine.instance is { IsRunning: false }, 30)); // it gets away
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(home));
        WaitFor(game, onTheWay);

        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        WaitFor(game, "Follow the arrows. Wild dinosaurs are shy: get off, and walk the last steps");
        StandBeforeTheStray(game, 8);
        game.Player.Press(Key.R);
        WaitFor(game, there);
    }

    [Fact]
    public void Who_goes_on_past_the_hurt_dinosaur_is_told_to_help_it_only_where_he_can()
    {
        const string help = "It needs your help. Press Space";

        using var game = BesideHisDino();
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        BeginGroup(game, "Heal the young Brontosaurus", rank: 3);
        var home = game.Do(static () => new SceneObject("Where he was") { Position = Game.LocalRider!.Object.Position });
        for (int time = 0; time < 2; time++)
        {
            game.Do(static () =>
            {
                var hurt = InjuredDino.All[0].Object;
                PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Before it") { Position = hurt.Position + 9 * hurt.Forward });
            });
            WaitFor(game, help);
            game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(home));
            Assert.True(game.Player.RunUntil(static () => Shown is null, 2));
        }
    }

    [Fact]
    public void Whoever_closes_the_window_that_a_lesson_is_about_is_shown_how_to_open_it()
    {
        const string learn = "Choose a talent, and learn it for one point";

        using var game = BesideHisDino();
        BeginGroup(game, "Drive off raptors");
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        WaitFor(game, talents);
        game.Player.Click("Status/Skills/Button");
        WaitFor(game, learn);
        game.Player.Press(Key.Escape);
        WaitFor(game, talents);
        game.Player.Press(Key.K);
        WaitFor(game, learn);
        game.Player.Click("Abilities/Learning/Learn");
        game.Player.Press(Key.Escape);
        Assert.False(game.Player.RunUntil(static () => Shown == talents, 3));
    }

    [Fact]
    public void The_first_dinosaur_to_tame_does_no_harm_to_a_beginner_who_walks_right_up_to_it()
    {
        using var game = BesideHisDino();
        Begin<TameQuest>(game);
        ListenToTheEnd(game);
        StandBeforeTheStray(game, 6);

        Assert.False(game.Player.RunUntil(static () => Game.LocalRider!.battleEntity.InCombat, 12));
        game.Player.Press(Key.Space);
        Assert.True(game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentViewName == ViewNames.Capture, 5));
    }

    [Fact]
    public void Who_changes_his_room_in_a_lesson_hears_it_again_there()
    {
        using var game = BesideHisDino();
        BeginGroup(game, "Drive off raptors");
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        WaitFor(game, talents);
        game.Do(static () => TransDDOL.Instance!.LoadScene(SceneNames.MAIN_SCENE, SceneNames.TRANS_SCENE, LoadMode.Single));
        game.Run(1);
        WaitFor(game, talents);
    }

    [Fact]
    public void What_a_quest_can_do_without_is_told_to_riders_until_they_ride_on()
    {
        using var game = BesideHisDino();
        var openWay = game.Do(static () => new SceneObject("Open way") { Position = TutorialDino.First!.Object.Position, Rotation = TutorialDino.First.Object.Rotation });
        BeginGroup(game, "Drive off raptors");
        Assert.False(game.Player.RunUntil(static () => Shown == talents, 5));

        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        WaitFor(game, talents);
        game.Run(10);
        WaitFor(game, talents);
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(openWay));
        game.Player.Hold(Key.W, 9);
        Assert.True(game.Player.RunUntil(static () => Shown is null, 1));
        WaitFor(game, talents); // he rests, so he has time for it now
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(openWay));
        game.Player.Hold(Key.W, 9);
        Assert.True(game.Player.RunUntil(static () => Shown is null, 1));
        Assert.False(game.Player.RunUntil(static () => Shown == talents, 9)); // he does not want it
    }

    [Fact]
    public void Whose_second_dinosaur_waits_saddled_beside_him_is_not_sent_to_its_page()
    {
        using var game = BesideHisDino();
        StorySteps.Ride(game, "StegosaurusA");
        game.Do(static () => Game.LocalRider!.Dismount());
        game.Run(3);
        BeginGroup(game, "Ride to the tall grass", rank: 3);
        Assert.False(game.Player.RunUntil(static () => Shown == "Open the menu here. Your Stegosaurus is in the dino index", 8));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_who_still_has_his_second_dinosaur_is_sent_to_it(bool hasIt)
    {
        using var game = BesideHisDino();
        BeginGroup(game, "Ride to the tall grass", rank: 3);
        game.Do(() =>
        {
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
            if (hasIt) Keeping.Give("StegosaurusA");
            Game.LocalRider!.MountInstant(TutorialDino.First!);
        });
        Assert.Equal(hasIt, game.Player.RunUntil(static () => Shown == "Open the menu here. Your Stegosaurus is in the dino index", 8));
        if (!hasIt) return;

        game.Do(static () =>
        {
            CraftingData.Instance!.CraftingResourcesAndCraftables.GetCorrectSaddle(Species.Stegosaurus)!.Amount++;
            MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex);
        });
        const string saddling = "Its saddle is still in your bag. Put it on here";
        WaitFor(game, saddling);
        game.Do(static () => DinoIndexViewParent.instance!.DinoSelected(((PlayerDino)TutorialDino.First!.dinoBlueprint!).characterData, isOwned: true));
        Assert.True(game.Player.RunUntil(static () => Shown is null, 3)); // that button is about another one
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting));
        game.Run(1);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        WaitFor(game, saddling);
        game.Player.Click("Riding/Ride");
        WaitFor(game, "Now it can carry you. Ride it from here");
        game.Player.Click("Riding/Ride");
        Assert.True(game.Player.RunUntil(static () => Game.CurrentMountedDino is { species: Species.Stegosaurus }, 10));
    }

    [Theory]
    [InlineData("Feeding")]
    [InlineData("Evolving")]
    [InlineData("Saddling")]
    public void Words_about_a_button_of_the_dino_index_cover_none(string lesson)
    {
        using var game = BesideHisDino();
        game.Do(() =>
        {
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
            Keeping.Give("StegosaurusA");
            MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex);
            Objects.Named("Lessons/" + lesson)!.Get<InSceneTutorial>()!.StartTutorial();
        });
        Assert.True(game.Player.RunUntil(static () => Shown is not null, 3));
        game.Run(1);
        game.Do(static () =>
        {
            var words = Objects.First<TutorialUILabel>()!.Covered!.Value;
            Assert.All(Objects.Named("DinoIndexPage/Place/Middle")!.GetAllBelow<Button>(),
                button => Assert.True(words.Within(FreePlace.Around(button.Object.Position, button.Object.Get<Widget>()!.Size)) is { Width: 0 } or { Height: 0 }, button.Object.Path));
        });
    }

    /// <summary>Or he would give all his food to the one that his task is not about.</summary>
    [Theory]
    [InlineData("Feeding")]
    [InlineData("Evolving")]
    [InlineData("Healing")]
    public void No_button_is_pointed_at_while_it_is_about_another_dinosaur(string lesson)
    {
        using var game = BesideHisDino();
        var (own, other) = game.Do(static () =>
        {
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
            var own = HabitatManager.Instance.GetAllInhabitants()[0];
            return (own, Keeping.Give("StegosaurusA"));
        });
        if (lesson == "Feeding") Begin<CharLevelQuest>(game);
        if (lesson == "Evolving") Begin<EvolveQuest>(game);
        if (lesson == "Healing")
        {
            game.Do(() => own.CurrentHealth = 100);
            Begin<TutorialHealQuest>(game);
        }
        ListenToTheEnd(game);
        WaitFor(game, "Click here to see how your dinosaur is doing");
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        game.Run(2);
        string? words = game.Do(static () => Shown);
        Assert.NotNull(words);

        game.Do(() => DinoIndexViewParent.instance!.Select(other));
        Assert.True(game.Player.RunUntil(static () => Shown is null, 3));
        game.Do(() => DinoIndexViewParent.instance!.Select(own));
        WaitFor(game, words);
    }

    [Fact]
    public void Who_closes_the_window_too_soon_is_shown_the_way_again_and_who_looks_on_after_the_evolution_may_stay()
    {
        const string way = "Your dinosaur can become something greater. See what it takes", button = "DinoIndexPage/Place/Middle/Paper/Evolve";

        using var game = BesideHisDino();
        var own = game.Do(static () => HabitatManager.Instance.GetAllInhabitants()[0]);
        game.Do(() =>
        {
            while (own.Level < own.CurrentLevelCap) own.experienceBasedLeveller.IncreaseLevel();
        });
        Begin<EvolveQuest>(game);
        ListenToTheEnd(game);
        WaitFor(game, "Click here to see how your dinosaur is doing");
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        WaitFor(game, way);
        game.Player.Click(button);
        WaitFor(game, "Try it again and again, until the bar is full");
        game.Player.Press(Key.Escape);
        WaitFor(game, way);

        game.Player.Click(button);
        game.Run(1);
        while (own.CurrentEvolutionLevel == 1)
        {
            game.Do(static () => SupplyContainer.Instance.Meat.Amount = 500);
            game.Player.Click("DinoInfo/Sheet/Evolution/Next/Evolve");
            game.Run(0.4f);
        }
        game.Player.Click("DinoInfo/Sheet/Tabs/ToAbilities");
        Assert.False(game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentPopup is null, 7));
    }

    [Fact]
    public void What_a_later_task_needs_is_not_told_on_the_way_to_an_earlier_one()
    {
        using var game = BesideHisDino();
        BeginGroup(game, "Bring the map home", rank: 4);
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        Assert.False(game.Player.RunUntil(static () => Shown is not null, 4));

        game.Do(static () =>
        {
            var model = OversightModel.Instance.StoryQuestController.QuestsModel!;
            model.CheckQuantityMet(model.PresentQuest!, 1);
        });
        StorySteps.HearOut(game);
        WaitFor(game, "You can build homes for dinosaurs here too");
    }

    [Fact]
    public void Who_has_looked_at_his_story_is_not_sent_there_again()
    {
        const string story = "Your tasks are written down here";

        using var game = BesideHisDino();
        BeginGroup(game, "Ride to the quarry");
        game.Do(static () => Game.LocalRider!.MountInstant(TutorialDino.First!));
        WaitFor(game, story);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Story));
        WaitFor(game, "Whatever you do for the story brings you closer to the next rank");
        game.Player.Click(ok);
        game.Run(1);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        Assert.False(game.Player.RunUntil(static () => Shown == story, 8));
    }

    [Fact]
    public void Every_lesson_belongs_to_an_objective_of_the_story_and_can_be_read_in_every_language()
    {
        using var game = GameHost.InBase(learns: true);
        game.Do(static () =>
        {
            var lessons = Objects.First<StoryTutorials>()!;
            var objectives = lessons.progressQuestController.questListsForEachLevel.questListForEachLevel.SelectMany(static rank => rank.levelQuests)
                .SelectMany(static group => group.questObjectives);
            Assert.All(lessons.lessons.Keys, key => Assert.Contains(objectives, quest => quest.AssetName == key || quest.GetType().Name == key));
            Assert.All([.. lessons.offers, .. lessons.offersOnFoot, .. lessons.offersOfMounts.Keys, .. lessons.offersToLearn], key => Assert.Contains(key, lessons.lessons.Keys));

            Languages.Set("Deutsch");
            var steps = lessons.lessons.Values.SelectMany(static lesson => lesson.tutorialToRun.TutorialSteps)
                .Concat(lessons.Object.GetAllBelow<TutorialStepHost>().ToArray());
            Assert.All(steps.OfType<ITutorialUIStep>().Select(static step => step.LabelText).Append(Objects.First<CraftTutorial>()!.textElsewhere),
                static text => Assert.True(text == "" || Terms.Exists(text), text));
        });
    }

    static void StandBeforeTheStray(GameHost game, float metres) => game.Do(() =>
    {
        var stray = Objects.Named("Quest Dino TriceratopsA")!;
        PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Before it")
        {
            Position = stray.Position + metres * stray.Forward,
            Rotation = stray.Rotation * Turn.Yaw(180)
        });
    });

    static GameHost BesideHisDino(bool withHerds = false)
    {
        var game = GameHost.InBase(learns: true, withHerds: withHerds);
        game.Do(static () =>
        {
            var home = HabitatManager.Instance;
            home.AddDino(Keeping.Kind(CharacterDataList.DinosaurIDs.TriceratopsA), 1);
            home.GetAllInhabitants()[0].SetIsSaddled(true);
            home.GetAllInhabitants()[0].Ride();
            Game.LocalRider!.DismountInstant();
        });
        return game;
    }

    static void StandBeforeTheGuest(GameHost game) => game.Do(static () =>
    {
        var guest = Objects.Named("Quest Dino StegosaurusA")!.Position;
        var places = Enumerable.Range(0, 8).Select(turn => guest - Vector3.Transform(8 * Vector3.UnitZ, Turn.Yaw(turn * 45)));
        var free = places.First(place => Navigation.IsStraight(guest, place, Navigation.AllAreas)); // not on the roof of the barn
        PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Before it") { Position = free });
    });

    static void FightUntilTheBlock(GameHost game)
    {
        WaitFor(game, "Follow the arrows, and ride up to the Stegosaurus");
        StandBeforeTheGuest(game);
        WaitFor(game, "Click your enemy to keep it in sight, or strike with Space");
        game.Player.Press(Key.Space); // striking does that too
        WaitFor(game, "Every blow takes stamina. The yellow bar shows how much is left");
        game.Player.Tap(new(900, 200)); // nothing else can be done meanwhile, so that counts as an answer
        WaitFor(game, "Your enemy strikes back. Block when it does");
        game.Player.Click(ok);
        WaitFor(game, "Now! Block with 3!");
    }

    static void ListenToTheEnd(GameHost game)
    {
        game.Run(2);
        for (int line = 0; line < 60 && game.Do(static () => DialogueManager.IsAnybodyTalking || QuestDialogueHandler.IsTalkAhead || RankUpManager.HasNews
            || MainSceneUIManager.Instance!.CurrentPopup is RankUpPopup); line++)
        {
            if (game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup is DialogueUI or RankUpPopup)) game.Player.Press(Key.Space);
            game.Run(0.7f);
        }
    }

    /// <summary>The player comes to the first objective of that kind.</summary>
    static void Begin<T>(GameHost game) where T : QuestObjective => game.Do(() =>
    {
        var oversight = OversightModel.Instance;
        var ranks = oversight.StoryQuestController.questListsForEachLevel.questListForEachLevel;
        int rank = Array.FindIndex(ranks, static rank => rank.levelQuests.Any(static group => group.questObjectives.Any(static quest => quest is T)));
        if (oversight.PlayerXpBank.PlayerLevel != rank + 1) oversight.PlayerXpBank.DevSetPlayerLevel(rank + 1);
        oversight.StoryQuestController.SetCurrentQuestGroupIndex(Array.FindIndex(ranks[rank].levelQuests,
            static group => group.questObjectives.Any(static quest => quest is T)));
        var model = oversight.StoryQuestController.QuestsModel!;
        foreach (var earlier in model.GetCurrentUncompletedQuests().TakeWhile(static quest => quest is not T).ToArray())
            model.CheckQuantityMet(earlier, earlier.requiredProgress);
    });

    /// <summary>After all that is said and given before it.</summary>
    static void BeginGroup(GameHost game, string objective, int rank = 2)
    {
        game.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(rank);
            var story = OversightModel.Instance.StoryQuestController;
            story.SetCurrentQuestGroupIndex(Array.FindIndex([.. story.questListsForEachLevel.QuestListForEachLevel[rank - 1].LevelQuests],
                group => group.QuestObjectives[0].AssetName == objective));
        });
        ListenToTheEnd(game);
    }

    static void WaitFor(GameHost game, string words)
    {
        game.Player.RunUntil(() => Shown == words, 30);
        Assert.Equal(words, game.Do(static () => Shown));
        game.Run(1); // he reads it
    }

    /// <summary>The lesson is the answer. A message would only repeat it.</summary>
    static void AssertIsToldOnce(GameHost game)
    {
        game.Run(0.2f);
        Assert.Equal((false, true), game.Do(static () => (UIFramework.Instance!.IsShowingInfo, Shown is not null)));
    }

    /// <summary>What the player reads.</summary>
    static string? Shown =>
        TutorialManager.Instance is { tutorialUIUnit: { LabelParent.Showing: true, tutorialUILabel.panel.alpha: > 0 } unit }
        ? unit.tutorialUILabel.uILabel.text : null;
}
