using static PexloGames.Tests.StorySteps;

namespace PexloGames.Tests;

/// <summary>When the people of the story speak and its films are shown: once, and where they belong.</summary>
public class StoryTalkTests
{
    /// <summary>Beside his picture, nobody else stands in the world with his face.</summary>
    [Fact]
    public void Whoever_speaks_where_he_stands_is_there_once()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Build a new habitat"); // in the village: first Mara speaks, and then Tobin
        Put(game, game.Do(static () => Objects.Named("Quests/Village square")!));
        HearGroup(game);
        game.Run(1);
        var people = game.Do(static () => Objects.Named("Quests/Village square")!.Children.Where(static one => one.Name is "Mara" or "Tobin").ToArray());
        Assert.Equal([true, false], game.Do(AreVanished));

        for (int presses = 0; presses < 9 && game.Do(static () => DialogueManager.Instance!.dialogueUI.currentDialogueDisplay!.nameLabel.text != "Tobin"); presses++)
        {
            game.Player.Press(Key.Space);
            game.Run(1);
        }
        Assert.Equal([false, true], game.Do(AreVanished));

        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        game.Run(1);
        Assert.Equal([false, false], game.Do(AreVanished));

        bool[] AreVanished() => [.. people.Select(static one => Dither.IsSeenThrough(one.GetBelow<Renderer>()!))];
    }

    [Fact]
    public void Who_has_said_the_last_words_is_there_again_while_his_picture_leaves()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            DialogueLine words = new() { speaker = Assets.Load<Character>("story/people/Player")!, text = "I'm through!" };
            DialogueManager.Instance!.PlayOrQueueConversation(new() { dialogueLines = [words] }, canSkip: true);
        });
        game.Run(3);
        Assert.Equal(1, Share());
        game.Player.Press(Key.Space);
        game.Run(0.4f);
        Assert.True(game.Do(static () => DialogueManager.Instance!.IsRunning));
        Assert.Equal(0, Share());

        float Share() => game.Do(static () => Dither.ShareOf(Game.LocalRider!.baseModelRef!));
    }

    [Fact]
    public void Who_speaks_right_before_the_player_vanishes_and_comes_back_as_he_was()
    {
        const float mostInFrame = 0.15f;

        using var game = GameHost.InBase();
        game.Run(1);
        var speaker = game.Do(static () =>
        {
            var one = Objects.Named("Quests/Before the glacier bridge")!.Children.First(static one => one.Name == "Tobin");
            one.ActiveSelf = true;
            return one;
        });
        Watch(120);
        float seenThrough = Share();
        Assert.InRange(seenThrough, 0.6f, 0.8f);

        game.Do(static () =>
        {
            DialogueLine words = new() { speaker = Assets.Load<Character>("story/people/Tobin")!, text = "Stand still, please." };
            DialogueManager.Instance!.PlayOrQueueConversation(new() { dialogueLines = [words] }, canSkip: true);
        });
        Watch(120);
        Assert.Equal(1, Share());

        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        Watch(120);
        Assert.Equal(seenThrough, Share());

        float Share() => game.Do(() => Dither.ShareOf(speaker));

        void Watch(int frames)
        {
            for (float before = Share(); frames > 0; frames--)
            {
                game.Do(() => speaker.Position = Stroll.OnGround(Vector3.Lerp(Camera.Main!.Object.Position, Game.LocalRider!.Object.Position, 0.6f)));
                game.Frames(1);
                float now = Share();
                Assert.InRange(now - before, -mostInFrame, mostInFrame);
                before = now;
            }
        }
    }

    [Fact]
    public void Who_comes_back_to_a_film_sees_all_of_it_and_opens_nothing_behind_the_loading_screen()
    {
        using var saves = new TemporaryFolder();
        using (var before = GameHost.InBase(saves: saves)) GoTo(before, "Open the pass road");
        using var game = new GameHost(saves: saves);
        game.Do(static () => Scenes.Load(SceneNames.INIT_SCENE));
        Assert.True(game.Player.RunUntil(static () => Scenes.Active.Path == SceneNames.BASE_SCENE, 20));
        game.Player.Press(Key.Escape);
        game.Run(0.5f);
        Assert.Equal((true, ViewNames.Follow), game.Do(static () => (LoadingScreenController.Instance!.HasCovered, PlayerScreen.Instance!.CurrentViewName)));
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 3));
    }

    [Fact]
    public void Who_does_an_objective_on_a_page_reads_there_what_comes_next()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Make canisters");
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting));
        game.Run(1);
        Finish(game);
        Assert.True(game.Player.RunUntil(() => Objects.All<Label>().Any(static label => label.text == "Done! Next: Tame a Stegosaurus"), 12));
    }

    [Fact]
    public void Who_has_made_the_tool_is_not_told_to_gather_for_it()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Gather herbs for the grip");
        HearOut(game);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Crafting));
        game.Run(1);
        game.Do(static () => Story.ItemCrafted(null, new(Quests.OfType<CraftQuest>().Single().RecipeToCraft.ID)));
        Assert.False(game.Player.RunUntil(static () => Objects.All<Label>().Any(static label => label.text.StartsWith("Done! Next")), 2));
    }

    [Fact]
    public void The_open_story_page_goes_on_with_the_story()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Make canisters");
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Story));
        game.Run(1);
        Finish(game);
        game.Run(0.1f);
        Assert.Equal("Tame a Stegosaurus", game.Do(static () => StoryUI.instance!.progressQuestsGrid.Object.GetBelow<QuestProgressItemUI>()!.questName.text));
    }

    [Fact]
    public void The_story_page_marks_what_he_can_do_while_his_research_runs()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Research saddles for hunters");
        HearOut(game);
        game.Do(static () => CraftingData.Instance!.Research.StartResearch(((ResearchQuest)Quests[0]).RecipeToResearch.ResearchID));
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Story));
        game.Run(1);
        Assert.Equal("Clear the lake road", game.Do(static () => StoryUI.instance!.progressQuestsGrid.Object.GetBelow<QuestProgressItemUI>()!.questName.text));
    }

    [Theory]
    [InlineData("Bring the map home", "The arch hums if you put your ear to it")]
    [InlineData("Look at the old arch", "The needle's stopped trembling. It's pointing straight at the arch.")] // and not the joke after it
    public void What_the_player_said_himself_stands_on_the_story_page_under_his_name(string task, string said)
    {
        using var game = GameHost.InBase();
        GoTo(game, task);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Story));
        game.Run(1);
        Assert.StartsWith($"{game.Do(static () => Net.PlayerName.DisplayName())}: {said}", game.Do(static () => StoryUI.instance!.lastWords.text));
    }

    [Fact]
    public void Who_has_made_something_leaves_the_page_before_anybody_speaks_and_hears_it_once_whenever_he_starts_again()
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            GoTo(game, "Make a canister");
            HearOut(game);
            game.Run(3);
            game.Do(() => MainSceneUIManager.Instance!.ClearAllPopups());
            game.Do(() => Story.GoQuestAction(Quests[0]));
            game.Do(() => Story.IncreaseQuestProgress(Quests[0]));
            Assert.Equal("Chase the Stegosaurus away", game.Do(() => Quest.AssetName));
            Assert.False(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 1.5f));
            game.Do(static () => Preferences.Protected.Save());
            Assert.True(game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentViewName == ViewNames.Follow && DialogueManager.Instance!.IsRunning,
                5)); // nothing more is to be made
        }
        using (var again = GameHost.InBase(saves: saves))
        {
            Assert.True(again.Player.RunUntil(() => DialogueManager.Instance!.currentConvo == Story.QuestsModel!.GetCurrentQuestGroup()!.ConversationBefore,
                5));
            again.Do(static () => DialogueManager.Instance!.StopConversationInstant());
            again.Run(1);
        }
        using (var later = GameHost.InBase(saves: saves))
        {
            later.Do(static () => Story.ResetCurrentQuests()); // as after a defeat
            Assert.False(later.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 3));
        }
    }

    /// <summary>He still strikes, and would skip the film with that.</summary>
    [Fact]
    public void Who_has_just_won_sees_the_film_when_he_has_calmed_down_and_hears_the_talk_after_it()
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA");
        GoTo(game, "Fly to the idol in the evening");
        HearOut(game);
        game.Run(1);
        game.Do(static () =>
        {
            Game.LocalDinoBattleEntity!.SetInCombat(true);
            Story.QuestsModel!.CheckQuantityMet(Quest, Quest.requiredProgress);
            Game.LocalDinoBattleEntity.SetInCombat(false);
        });
        Assert.False(game.Player.RunUntil(static () => IsFilmShown || DialogueManager.Instance!.IsRunning, 2));
        Assert.True(game.Player.RunUntil(static () => IsFilmShown || DialogueManager.Instance!.IsRunning, 5));
        Assert.True(game.Do(static () => IsFilmShown));
        HearGroup(game);
    }

    [Theory]
    [InlineData("Quests/Under the old arch", 5, 25)]
    [InlineData("Quests/Lake road", 0, 2)]
    public void Who_stands_in_the_picture_steps_aside_and_who_has_ridden_on_stays_where_he_is(string place, float least, float most)
    {
        using var game = GameHost.InBase();
        var before = game.Do(() =>
        {
            PlayerSpawner.instance!.MovePlayerToPosition(Objects.Named(place)!);
            return Game.LocalRider!.Object.Position;
        });
        GoTo(game, "Bring the map home");
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 5));
        Assert.InRange(game.Do(() => Vector3.Distance(before, Game.LocalRider!.Object.Position)), least, most);
    }

    /// <summary>In the midst of a fight he would suddenly be somewhere else.</summary>
    [Fact]
    public void Whom_a_film_leads_elsewhere_stays_where_he_is_until_it_begins()
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA");
        var before = game.Do(static () =>
        {
            Game.LocalDinoBattleEntity!.SetInCombat(true);
            return Game.LocalRider!.Object.Position;
        });
        GoTo(game, "Face the guards of the gate");
        Assert.InRange(game.Do(() => Vector3.Distance(before, Game.LocalRider!.Object.Position)), 0, 2);
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 5));
        Assert.InRange(game.Do(() => Vector3.Distance(before, Game.LocalRider!.Object.Position)), 50, 1000);
    }

    [Fact]
    public void Who_starts_the_game_with_a_film_sees_himself_in_it_in_his_own_clothes()
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            GoTo(game, "Face the guards of the gate");
            game.Do(static () => Preferences.Protected.Save());
        }
        using var again = new GameHost("Bootstrap", saves: saves);
        Assert.True(again.Player.RunUntil(static () => Objects.First<HeroExtra>() is not null, 30));
        Assert.NotNull(again.Do(static () => Objects.First<HeroExtra>()!.Object.GetBelow<CharacterAppearance>()!.CurrentCharacterAppearanceData.shirtMaterial));
    }

    [Theory]
    [InlineData("Drive off raptors")]
    [InlineData("Chase the newcomers out of the hay")] // after a film
    public void Who_is_sent_to_fight_while_he_stands_on_foot_hears_whom_before_he_is_told_to_get_on(string quest)
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA");
        game.Do(static () => Game.LocalRider!.DismountInstant());
        GoTo(game, quest);
        Assert.True(game.Player.RunUntil(static () => UIFramework.Instance!.IsShowingInfo || DialogueManager.Instance!.IsRunning, 40));
        Assert.False(game.Do(static () => UIFramework.Instance!.IsShowingInfo));
        HearGroup(game);
        Assert.False(game.Player.RunUntil(static () => UIFramework.Instance!.IsShowingInfo, 6)); // nobody reads it beside a talk
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        Assert.True(game.Player.RunUntil(static () => UIFramework.Instance!.IsShowingInfo, 3));
    }

    [Fact]
    public void A_talk_that_a_film_and_an_arrival_ask_for_is_heard_once()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Ride to the ring of stones");
        HearGroup(game);
        game.Do(() =>
        {
            Objects.First<QuestDialogueHandler>()!.PlayQuestDialogue();
            DialogueManager.Instance!.StopConversationInstant();
        });
        game.Run(0.5f);
        Assert.False(game.Player.RunUntil(() => DialogueManager.Instance!.IsRunning, 4));
    }

    [Theory]
    [InlineData("Pick herbs", false)]
    [InlineData("Pick herbs", true)]
    [InlineData("Sneak past the raptors", false)]
    public void No_film_begins_behind_what_the_player_has_open(string quest, bool isPage)
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            if (isPage) MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex);
            else Objects.First<ChatUI>()!.Show();
        });
        GoTo(game, quest);
        Assert.False(game.Player.RunUntil(static () => IsFilmShown, 3));
        game.Do(() =>
        {
            if (isPage) MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
            else Objects.First<ChatUI>()!.Hide();
        });
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 3));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_film_that_waits_holds_up_nobody_who_is_beaten(bool isAskedForBefore)
    {
        using var game = GameHost.InBase();
        if (isAskedForBefore)
        {
            game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
            GoTo(game, "Sneak past the raptors");
        }
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity!.ApplyDamage(Game.LocalRider.CurrentBattleEntity, 100000));
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 2));
        if (!isAskedForBefore)
        {
            Assert.True(game.Player.RunUntil(static () => !GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 25)); // he is carried home
            GoTo(game, "Sneak past the raptors");
        }
        HearGroup(game);
        Assert.True(game.Do(static () => PlayerScreen.IsShowingView(ViewNames.Follow) && !GameManager.Instance!.IsPlayerBeaten));
    }

    [Fact]
    public void After_a_film_of_another_place_the_player_sees_himself_at_once()
    {
        using var game = GameHost.InBase();
        Put(game, game.Do(() => Objects.Named("Quarry")!));
        GoTo(game, "Pick herbs");
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 5));
        game.Run(1);
        game.Do(static () => CutsceneSkipper.Instance!.SkipButtonCallback());
        game.Frames(2);
        game.Do(() =>
        {
            var eye = Camera.Main!.Object;
            var way = Game.LocalRider!.Object.Position - Camera.Main.Object.Position;
            Assert.InRange(way.Length(), 1, 12);
            Assert.InRange(Numbers.Angle(eye.Forward, way), 0, 40);
        });
    }

    [Fact]
    public void Other_players_do_not_stand_in_the_picture_of_a_film()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Pick herbs");
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 5));
        Assert.True(game.Do(static () => NetPlayersManager.instance!.IsHidingOtherPlayers));
        game.Do(static () => CutsceneSkipper.Instance!.SkipButtonCallback());
        game.Frames(2);
        Assert.False(game.Do(static () => NetPlayersManager.instance!.IsHidingOtherPlayers));
    }

    [Fact]
    public void News_makes_way_for_a_film_and_who_skips_that_twice_opens_nothing()
    {
        using var game = GameHost.InBase();
        game.Do(static () => Tell.News("It rains"));
        GoTo(game, "Pick herbs");
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 5));
        game.Frames(2);
        Assert.False(game.Do(static () => UIFramework.Instance!.IsShowingInfo));

        for (int i = 0; i < 2; i++)
        {
            game.Player.Press(Key.Escape);
            game.Run(0.5f);
            Assert.Equal(ViewNames.Follow, game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName));
        }
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 3));
    }

    [Fact]
    public void Nobody_speaks_to_who_was_beaten_in_a_film_before_he_is_up_again()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Pick herbs");
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 5));
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity!.ApplyDamage(Game.LocalRider.CurrentBattleEntity, 100000));
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 25));
        Assert.False(game.Do(static () => GameManager.Instance!.IsPlayerBeaten));
    }

    [Fact]
    public void Whoever_was_healed_gets_up_before_anybody_speaks()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Heal the young Brontosaurus");
        HearOut(game);
        game.Run(1);
        var patient = game.Do(static () => Assert.Single(InjuredDino.All));
        Put(game, patient.Object);

        game.Do(patient.HealDino);
        Assert.False(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 2.5f));
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 3));
    }

    /// <summary>Before the film, in its first pictures, and while somebody speaks of it. His large mount has left by then.</summary>
    [Theory]
    [InlineData(0, 180), InlineData(135, 120), InlineData(180, 120), InlineData(270, 240)]
    public void Who_gets_off_and_heals_somebody_has_him_in_the_picture(float side, float heading)
    {
        const float away = 9, mostDegrees = 40, free = 0.1f, gone = 0.9f;

        using var game = GameHost.InBase();
        GoTo(game, "Heal the young Brontosaurus");
        HearOut(game);
        game.Do(static () => Keeping.Saddle("StegosaurusA", level: 9, evolution: 3));
        var patient = game.Do(static () => Assert.Single(InjuredDino.All));
        game.Do(() =>
        {
            var place = Stroll.OnGround(patient.Object.Position + Vector3.Transform(Vector3.UnitZ * away, Turn.Yaw(side)));
            PlayerSpawner.instance!.MovePlayerToPosition(new("Beside it") { Position = place, Rotation = Turn.Yaw(heading) });
        });
        game.Run(1.5f);
        game.Do(static () => Game.LocalRider!.Dismount());
        game.Run(3.5f);
        Assert.InRange(DegreesAside(), 0, mostDegrees);

        game.Do(patient.HealDino);
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 1));
        for (int looks = 0; looks < 5; looks++)
        {
            game.Run(0.1f);
            Assert.InRange(DegreesAside(), 0, mostDegrees);
        }
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 6));
        Assert.InRange(DegreesAside(), 0, mostDegrees);

        var mount = game.Do(static () => Game.LocalRider!.lastMountedDino!);
        bool isSeen = game.Do(() => Dither.ShareOf(mount.Object) < free && IsInPicture(mount.Object));
        game.Run(1.5f);
        Assert.False(isSeen && game.Do(() => Dither.ShareOf(mount.Object) > gone), "The mount vanishes while somebody speaks");

        static bool IsInPicture(SceneObject animal) => Enum.GetValues<Point>().Select(point => animal.Get<EntityRigTracking>()!.Get(point).Alive())
            .Any(static part => part is not null && Camera.Main!.ToViewport(part.Position) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 });

        float DegreesAside() => game.Do(() =>
        {
            var eye = Camera.Main!.Object;
            return Numbers.Angle(eye.Forward.x0z(), (patient.Object.Position - eye.Position).x0z());
        });
    }

    [Fact]
    public void The_camera_shows_the_raptors_before_anybody_speaks_of_them()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Ride to the tall grass");
        Put(game, game.Do(() => Placed[0]));
        Assert.True(game.Player.RunUntil(() => IsFilmShown, 2));
        game.Run(1.5f);

        var eye = game.Do(() => GameManager.Instance!.cutsceneSequenceManager.cutsceneCamera.Object);
        Assert.InRange(game.Do(() => Numbers.Angle(eye.Forward, Placed[0].Get<Dino>()!.headJoint!.Position - eye.Position)), 0, 15); // its body is in the middle
        HearGroup(game);
        Assert.False(game.Do(() => IsFilmShown));
    }

    [Fact]
    public void The_stones_hum_before_anybody_speaks_and_it_is_evening_until_the_player_has_slept()
    {
        using var game = GameHost.InBase(withHerds: true);
        GoTo(game, "Ride to the ring of stones");
        HearOut(game);
        Put(game, game.Do(static () => Objects.Named("Quests/Ring of stones")!));
        Assert.True(game.Player.RunUntil(static () => Objects.Named("Evening at the stones/Film") is not null, 3));
        game.Run(3);
        Assert.True(game.Do(static () => IsFilmShown && !DialogueManager.Instance!.IsRunning));
        Assert.True(game.Player.RunUntil(static () => !IsFilmShown, 5));
        HearOut(game);
        Assert.True(game.Player.RunUntil(static () => Objects.First<Sky>()!.lamps == 1, 40));

        Finish(game);
        Assert.True(game.Player.RunUntil(static () => Objects.First<Sky>() is { lamps: 0 }, 40));
    }

    [Fact]
    public void If_the_first_hunter_falls_while_it_turns_another_roars()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        GoTo(game, "Stop the hunters");
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        var hunters = game.Do(() => Placed);
        game.Run(4);
        Put(game, game.Do(() => Objects.Named("Quests/River")!));
        game.Frames(3);
        game.Do(() => hunters[0].Get<BattleEntity>()!.Die(null, 0));
        Assert.True(game.Player.RunUntil(() => IsFilmShown, 8));
        Assert.False(game.Do(() => hunters[1].Get<Dino>()!.Dead));
    }

    [Fact]
    public void The_hunters_wait_until_the_player_is_near_then_roar_and_attack_when_all_is_said()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        GoTo(game, "Stop the hunters");
        game.Do(() => DialogueManager.Instance!.StopConversationInstant()); // what is said at the beginning of the rank
        var hunter = game.Do(() => Placed[0].Get<DinoAI>()!);
        Assert.False(game.Player.RunUntil(() => IsFilmShown, 5));

        Put(game, game.Do(() => Objects.Named("Quests/River")!));
        Assert.True(game.Player.RunUntil(() => IsFilmShown, 5));
        HearOut(game);
        Assert.True(game.Player.RunUntil(() => hunter.aiState == DinoAIState.Attacking, 2));
    }

    [Fact]
    public void The_hunters_let_whoever_came_on_foot_call_his_dinosaur_and_get_on()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        Ride(game, "TriceratopsA");
        GoTo(game, "Stop the hunters");
        game.Do(static () =>
        {
            DialogueManager.Instance!.StopConversationInstant();
            Game.LocalRider!.DismountInstant();
        });
        game.Run(1);
        Put(game, game.Do(static () => Objects.Named("Quests/River")!));
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 5));
        HearOut(game);
        List<string> told = [];
        Assert.False(game.Player.RunUntil(() =>
        {
            if (UIFramework.Instance!.CurrentInfo?.GetBelow<Label>() is { } words) told.Add(words.text);
            return Game.LocalRider!.IsAttacked;
        }, 5));
        Assert.Equal("Call your dinosaur with R", Assert.Single(told.Distinct()));

        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => OwnMount.CanMount, 15));
        game.Run(1);
        Assert.False(game.Do(static () => Game.LocalRider!.IsAttacked));
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider!.MountedDino is not null, 5));
        Assert.True(game.Player.RunUntil(static () => Placed.Any(static hunter => hunter.Get<DinoAI>()!.aiState == DinoAIState.Attacking), 5));
    }

    [Fact]
    public void Whoever_is_beaten_in_another_area_hears_how_to_travel_back_and_the_task_offers_it()
    {
        using var game = ToldOfHunters();
        game.Do(static () => Game.CurrentMountedDino!.battleEntity!.ApplyDamage(Game.LocalRider!.CurrentBattleEntity!, 100000));
        Assert.True(game.Player.RunUntil(static () => Game.IsPlayerAtHome && DialogueManager.Instance!.IsRunning, 30));
        for (int presses = 0; presses < 60 && !game.Do(IsToldOfWay); presses++)
        {
            if (game.Do(static () => DialogueManager.Instance!.IsRunning)) game.Player.Press(Key.Space); // he hears what the fight is for, and how he could win it
            game.Run(0.5f);
        }
        Assert.True(game.Do(IsToldOfWay));

        Ride(game, "TriceratopsA");
        game.Do(static () => Story.GoQuestAction(Quest));
        Assert.True(game.Do(static () => ZoneSelectPopup.Instance!.IsOpen));

        bool IsToldOfWay() => game.Told.EndsWith("click on your task to travel back");
    }

    static GameHost ToldOfHunters()
    {
        var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        game.SendHerdsAway();
        Ride(game, "TriceratopsA");
        GoTo(game, "Stop the hunters");
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        return game;
    }

    [Fact]
    public void Hunters_who_have_gone_home_all_come_again_for_whoever_is_back_in_the_saddle()
    {
        using var game = ToldOfHunters();
        var (river, away) = game.Do(static () => (Objects.Named("Quests/River")!, Objects.Named("Quests/Way to the fork/Arrival")!));
        Put(game, river);
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 5));
        HearOut(game);
        Assert.True(game.Player.RunUntil(static () => Game.LocalRider!.IsAttacked, 5));

        Put(game, away);
        Assert.True(game.Player.RunUntil(static () => !Game.LocalRider!.IsAttacked, 5));
        game.Run(20);
        Put(game, river);
        Assert.True(game.Player.RunUntil(static () => Placed.All(static hunter => hunter.Get<DinoAI>()!.aiState == DinoAIState.Attacking), 15));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(6)] // one of them has walked about
    public void Hunters_all_come_for_whoever_is_near_to_one_of_them(float away)
    {
        using var game = ToldOfHunters();
        Put(game, game.Do(static () => new SceneObject("Beside the river") { Position = Stroll.OnGround(new(23, 0, -121)) }));
        Assert.True(game.Player.RunUntil(static () => IsFilmShown, 5));
        var hunters = game.Do(static () => Placed);
        game.Do(() => hunters[0].Get<NavAgent>()!.Warp(hunters[0].Position - away * Vector3.UnitX));
        HearOut(game);
        Assert.True(game.Player.RunUntil(() => IsFilmShown || hunters.All(static hunter => Vector3.Distance(hunter.Position, Game.LocalRider!.Object.Position) < 10), 20));
        Assert.False(game.Do(static () => IsFilmShown)); // it would interrupt the fight with the first
    }

    [Fact]
    public void Hunters_who_are_met_or_struck_at_once_hold_still_until_all_is_said()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.JUNGLE_SCENE);
        GoTo(game, "Stop the hunters");
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        var hunter = game.Do(() => Placed[0].Get<DinoAI>()!);
        game.Do(() => Game.LocalRider!.joyPawn.MoveTo(Stroll.OnGround(hunter.Object.Position + hunter.Object.Forward * 7)));
        game.Run(1);
        game.Do(() => hunter.battleEntity.ApplyDamage(Game.LocalRider!.battleEntity, 10));

        Assert.False(game.Player.RunUntil(() => Game.LocalRider!.IsAttacked, 8));
        HearOut(game);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider!.IsAttacked, 2));
    }

    [Fact]
    public void The_shadow_shows_itself_guards_the_gate_and_lets_the_player_home()
    {
        using var game = GameHost.InBase();
        GoTo(game, "Travel into the snow");
        Travel(game, SceneNames.SNOW_SCENE);
        var glimpse = game.Do(() => Objects.First<ShadowMonster>()!);
        Assert.False(glimpse.evo3Mesh.Object.IsActive);
        game.Run(3);
        Assert.True(glimpse.evo3Mesh.Object.IsActive);
        game.Run(7);
        Assert.False(glimpse.Object.IsActive);

        GoTo(game, "Sneak past the shadow");
        Assert.True(game.Do(() => IsFilmShown));
        HearGroup(game);
        var shadow = game.Do(() => Assert.Single(Placed));
        Assert.True(shadow.Get<ShadowMonster>()!.shadowParticle.IsActive);
        Assert.False(shadow.Get<TargettableDino>()!.Enabled);

        GoTo(game, "Step into the light");
        game.Do(() => CutsceneSkipper.Instance!.SkipButtonCallback());
        HearGroup(game);
        Assert.True(game.Do(() => Objects.Named("In the gate/Light")!.IsActive));
        Put(game, game.Do(() => Placed[0]));
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Path == SceneNames.BASE_SCENE && !SceneLoader.loadingScene, 30));
    }

    [Theory]
    [InlineData("Sneak past the shadow", SceneNames.SNOW_SCENE, true)]
    [InlineData("Step into the light", SceneNames.SNOW_SCENE, true)]
    [InlineData("Heal the young Pteranodon", SceneNames.JUNGLE_SCENE, false)]
    [InlineData("Look at the empty tent beside the trail", SceneNames.JUNGLE_SCENE, false)]
    public void Who_leaves_before_a_talk_hears_it_where_it_belongs(string quest, string area, bool hasFilm)
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            Travel(game, area);
            GoTo(game, quest);
            game.Do(static () => Preferences.Protected.Save());
        }
        using (var again = GameHost.InBase(saves: saves))
        {
            Assert.False(again.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 4));
            Travel(again, area);
            if (hasFilm)
            {
                Assert.True(again.Player.RunUntil(static () => IsFilmShown, 2));
                again.Do(static () => CutsceneSkipper.Instance!.SkipButtonCallback());
            }
            HearGroup(again);
        }
    }

    [Fact]
    public void Who_is_called_away_in_a_talk_hears_it_where_it_belongs()
    {
        using var game = GameHost.InBase();
        Travel(game, SceneNames.SNOW_SCENE);
        GoTo(game, "Step into the light");
        var talk = game.Do(static () => Story.QuestsModel!.GetCurrentQuestGroup()!.ConversationBefore);
        bool IsHeard() => DialogueManager.Instance is { IsRunning: true } manager && manager.currentConvo == talk;
        for (int visits = 0; visits < 2; visits++)
        {
            Assert.True(game.Player.RunUntil(static () => IsFilmShown, 3));
            game.Do(static () => CutsceneSkipper.Instance!.SkipButtonCallback());
            HearGroup(game);
            Travel(game, SceneNames.BASE_SCENE);
            Assert.False(game.Player.RunUntil(IsHeard, 4));
            Travel(game, SceneNames.SNOW_SCENE);
        }
    }

    [Fact]
    public void The_story_stays_out_of_a_match_and_goes_on_afterwards()
    {
        using var game = GameHost.InBase();
        game.Do(() => Keeping.Give("TriceratopsA"));
        GoTo(game, "Step into the light");

        Travel(game, SceneNames.SNOW_SCENE, RoomType.Survival);
        Assert.False(game.Player.RunUntil(() => IsFilmShown, 2));

        Travel(game, SceneNames.SNOW_SCENE);
        Assert.True(game.Player.RunUntil(() => IsFilmShown, 2));
        Assert.False(game.Do(() => Objects.Named("Dominus at the old gate")!.Get<DinoMob>()!.Enabled));
    }
}
