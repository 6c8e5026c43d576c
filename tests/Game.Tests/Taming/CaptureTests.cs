using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

/// <summary>A player meets a wild dinosaur in the real base.</summary>
public sealed class CaptureTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();
    readonly Dino wild;

    public CaptureTests()
    {
        wild = game.Do(() =>
        {
            var rider = Game.LocalRider!;
            var dino = DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 3), null, rider.Object.Position + rider.Object.Forward * 9,
                Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
            return dino;
        });
        game.Run(0.5f);
    }

    static CraftableContainer Bag => CraftingData.Instance!.CraftingResourcesAndCraftables;

    public void Dispose() => game.Dispose();

    void StartWith(int canisters) => game.Do(() =>
    {
        Bag.GetItem(CraftingResourcesAndCraftableKeys.BASIC_TAMER)!.Amount = canisters;
        TamingStateMachine.instance!.StartTamingProccess(wild);
    });

    TamingStateName? State => game.Do(() => TamingStateMachine.instance is { IsRunning: true } machine ? machine.CurrentState : (TamingStateName?)null);

    [Fact]
    public void The_signs_of_the_base_make_way_for_whoever_tames()
    {
        var sign = game.Do(() =>
        {
            var flag = Objects.First<FacilityBuildNodeUIManager>()!.Object;
            Objects.Destroy(flag.Get<DisableBasedOnQuest>());
            flag.Get<UIFollowDistance>()!.target = wild.Object;
            return flag.Get<UIFollowDistance>()!;
        });
        game.Run(0.5f);
        Assert.True(sign.IsVisible);
        StartWith(canisters: 5);
        game.Run(1);
        Assert.False(sign.IsVisible);
    }

    [Fact]
    public void No_message_lies_on_the_bar_that_he_has_to_fill()
    {
        StartWith(canisters: 5);
        game.Run(1);
        game.Player.Press(Key.R);
        game.Run(0.5f);
        game.Do(static () =>
        {
            var (message, sign) = (UIFramework.Instance!.CurrentInfo!.GetAllBelow<Sprite>().First(), Objects.Named("Catching/Calm/Plate")!.Get<Sprite>()!);
            Assert.InRange(MathF.Abs(message.Object.Position.Y - sign.Object.Position.Y), (message.Size.Y + sign.Size.Y) / 2, 1000);
        });
    }

    [Theory]
    [InlineData(600, 1000, "TriceratopsA", 3), InlineData(1280, 720, "BrontosaurusA", 1), InlineData(1920, 540, "Trex", 3)]
    public void Whoever_tames_stands_in_a_picture_of_any_shape_and_the_sign_hides_nothing_of_the_animal(int width, int height, string kind, int evolution)
    {
        game.Do(() => Screen.Resize(width, height));
        var animal = game.Do(() =>
        {
            wild.Dismiss();
            foreach (var canister in Bag.tamingItems) canister.Amount = 5;
            var (rider, breed) = (Game.LocalRider!, Assets.Load<CharacterData>("species/" + kind)!);
            return DinoSpawner.SpawnAIDino(DinoBlueprint.CreateDinoBlueprint(breed, 3, evolution, -1, storyAIDino: true), null, rider.Object.Position + rider.Object.Forward * 9,
                Turn.Yaw(60), worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Run(2);
        game.Do(() => TamingStateMachine.instance!.StartTamingProccess(animal));
        game.Run(4);
        game.Do(() =>
        {
            Camera eye = Camera.Main!, interfaceEye = UIFramework.Instance!.uiCamera!;
            Assert.InRange(eye.ToViewport(Game.LocalRider!.trackingPoints.Get(Point.Head).Position).X, 0.1f, 0.9f);

            var plate = Objects.First<CaptureUIParent>()!.captureFollowTarget.Object.Find("Plate")!.Get<Widget>()!;
            for (int i = 0; i < 15; i++) // five in each of three rows
            {
                var at = interfaceEye.ToViewport(plate.Object.PointToWorld(new(plate.Size * new Vector2(i % 5 / 4f - 0.5f, i / 5 / 2f - 0.5f), 0)));
                var way = eye.FromViewport(at with { Z = 5 }) - eye.Object.Position;
                Assert.Null(Skin.DistanceTo(animal.dinoMeshRenderer!, new(eye.Object.Position, way.Normalised()), margin: 0));
            }
        });
    }

    [Fact]
    public void One_that_is_only_coming_is_neither_offered_nor_named_before_it_can_be_seen()
    {
        game.Do(() => wild.Object.Add<Arrival>());
        game.Run(0.5f);
        Assert.Equal((false, false), OfferedAndNamed());
        game.Run(1.5f);
        Assert.Equal((true, true), OfferedAndNamed());

        (bool, bool) OfferedAndNamed() => game.Do(() =>
            (Game.LocalRider!.riderTargettingController.currentTargettable?.Object == wild.Object, wild.battleEntity!.Overlay.Object.Get<Widget>()!.alpha > 0));
    }

    [Theory]
    [InlineData(1, "1/4")]
    [InlineData(9, "4/4")]
    public void The_button_counts_the_canisters_that_he_has_by_now(int canisters, string shown)
    {
        game.Run(0.5f);
        game.Do(() => Bag.GetItem(CraftingResourcesAndCraftableKeys.BASIC_TAMER)!.Amount = canisters);
        game.Frames(2);
        Assert.Contains(shown, game.Do(static () => ActionUI.instance!.quantityRequirementLabel!.text));
    }

    [Fact]
    public void Four_canisters_calm_a_simple_dinosaur_and_it_comes_to_live_with_the_player()
    {
        SoundTests.Ears ears = new();
        game.Do(() => AudioListener.Speakers = ears);
        game.Do(() =>
        {
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
            Keeping.Catch(DinosaurIDs.TriceratopsA); // whoever has no other needs this one for his first tasks
        });
        StartWith(canisters: 5);
        for (int i = 0; i < 3; i++)
        {
            game.Run(3);
            game.Player.Click("Catching/Throw");
        }
        game.Run(3);
        Assert.Equal((TamingStateName.Success, 1), (State, game.Do(() => Bag.GetAmount(CraftingResourcesAndCraftableKeys.BASIC_TAMER))));
        Assert.False(game.Do(static () => GameCamera.Instance.InteractablesRaycaster.Enabled)); // whoever throws once more must not open the wheel of his mount

        game.Run(4);
        game.Player.Click("CaptureSuccess/Sheet/Answers/Sell"); // by mistake: he is asked first
        game.Run(1);
        game.Player.Click("Confirm/Sheet/Answers/DeclineButton");
        game.Run(1);
        Assert.Single(game.Do(static () => TamingStateMachine.instance!.SuccessState.successPopup.turntable.Object.Children.ToArray())); // he still sees it
        float Solid() => game.Do(static () => 1 - TamingStateMachine.instance!.SuccessState.successPopup.turntable.Object.GetBelow<SkinnedRenderer>()!.OwnMaterials[0].Float("_DitherAmount"));
        Assert.Equal(1, Solid());
        game.Player.Click("CaptureSuccess/Sheet/Answers/Habitat");
        game.Run(0.1f);
        Assert.InRange(Solid(), 0.01f, 0.99f); // it fades with its card
        game.Run(1);
        game.Do(() =>
        {
            Assert.Equal((3, 3), (Assert.Single(HabitatManager.Instance.GetAllInhabitants()).characterData.ID,
                HabitatManager.Instance.GetAllInhabitants()[0].Level));
            Assert.Equal(ViewNames.Follow, MainSceneUIManager.Instance!.CurrentViewName);
            var cameras = GameCamera.Instance.riderCameras!;
            Assert.All([cameras.mountedFreeCam, cameras.walkingFreeCam], static camera => Assert.Same(Game.LocalRider!.Object, camera.follow)); // and not his head
        });
        Assert.Null(State);
        Assert.Single(ears.Begun, "ui_tamed"); // not again after the question
    }

    [Fact]
    public void Far_from_home_one_good_canister_is_enough_and_the_dinosaur_waits_in_the_pen()
    {
        game.Do(() =>
        {
            PenManager.Instance!.ClearPen();
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1);
        });
        StartWith(canisters: 0);
        game.Run(8);
        game.Player.Click("CaptureSuccess/Sheet/Answers/Pen");
        game.Run(1);
        Assert.Null(State);
        Assert.Equal((false, false, 9), game.Do(() => (wild.IsAlive, Game.LocalRider!.CurrentBattleEntity.InCombat, PenManager.Instance!.FreePlaces)));
        Assert.Equal("Triceratops is waiting in your pen", game.Told);
    }

    [Fact]
    public void He_does_not_hide_whom_he_tames_though_he_has_clicked_on_it_and_another_one_attacks_him()
    {
        var at = game.Do(() => GameCamera.Instance.Camera.ToScreen(wild.Object.Position + Vector3.UnitY * 1.5f));
        game.Player.Tap(new(at.X, at.Y));
        game.Frames(1);
        Assert.Equal(wild.Object, game.Do(static () => LockOnController.Instance!.Target));
        StartWith(canisters: 4);
        game.Run(1);
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(true));
        game.Run(3);
        float apart = game.Do(() => MathF.Abs(Side(wild.Object) - Side(Game.LocalRider!.Object)));
        Assert.Equal(TamingStateName.Capture, State);
        Assert.InRange(apart, 10, 60);

        static float Side(SceneObject seen)
        {
            var eye = GameCamera.Instance.Object;
            return Numbers.AngleAbout(eye.Forward with { Y = 0 }, (seen.Position - eye.Position) with { Y = 0 }, Vector3.UnitY);
        }
    }

    [Fact]
    public void On_a_slope_the_camera_awaits_him_where_he_will_stand()
    {
        var eye = game.Do(() =>
        {
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1);
            (wild.Object.Position, wild.Object.Rotation) = (Stroll.OnGround(new(-5, 0, 22)), Quaternion.Identity);
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Below it") { Position = Stroll.OnGround(new(-5, 0, 31)) });
            return Objects.First<Greeting>()!.eye;
        });
        StartWith(canisters: 0);
        Assert.True(game.Player.RunUntil(() => eye.Enabled, 9));
        float first = game.Do(() => eye.Object.Position.Y);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider!.RigIK.rightHandWeight > 0, 9));
        Assert.Equal(game.Do(() => eye.Object.Position.Y), first, 1f);
        game.Run(1);
        var place = game.Do(() => wild.Object.Position);
        Assert.Equal(game.Do(() => Stroll.OnGround(place).Y), place.Y, 0.1f); // also after its last step
    }

    [Fact]
    public void Before_he_is_asked_he_lays_a_hand_on_its_snout_and_afterwards_he_walks_on()
    {
        game.Do(() =>
        {
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1);
            var player = Game.LocalRider!.Object; // at its flank, as whoever has sneaked up to it
            (wild.Object.Position, wild.Object.Rotation) = (player.Position + player.Forward * 2.5f, Turn.Look(player.Right));
        });
        StartWith(canisters: 0);
        bool wasInView = true; // a camera within its body would have to hide it
        bool staysOpen = true; // or the rock in which the camera stands would flash up as it sets out
        Assert.True(game.Player.RunUntil(() =>
        {
            wasInView &= Footprint.Of(wild.Object).DistanceTo(Camera.Main!.Object.Position) > 0.5f;
            staysOpen &= Camera.Main.opensWay || !GameCamera.Instance.Brain.IsBlending;
            return Game.LocalRider!.RigIK.rightHandWeight == 1;
        }, 9));
        Assert.True(wasInView && staysOpen);
        var (snout, player) = game.Do(() => (wild.battleEntity!.RigPoint(Point.Mouth).Position, Game.LocalRider!.Object.Position));
        Assert.InRange(Vector3.Distance(snout with { Y = 0 }, player with { Y = 0 }), 0.5f, 1); // not in his chest
        Assert.False(game.Do(() => TamingStateMachine.instance!.SuccessState.successPopup.IsOpen));

        game.Run(3);
        game.Player.Click("CaptureSuccess/Sheet/Answers/Pen");
        game.Run(1);
        Assert.Equal(0, game.Do(() => Game.LocalRider!.RigIK.rightHandWeight));
        game.Player.Hold(Key.W, 1);
        Assert.True(Vector3.Distance(player, game.Do(() => Game.LocalRider!.Object.Position)) > 1);
    }

    /// <summary>Its branches are wider than the trunk that the player runs into.</summary>
    [Fact]
    public void No_tree_hangs_before_it_while_he_lays_his_hand_on_its_snout()
    {
        const float branches = 1.2f;

        var eye = game.Do(static () =>
        {
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1);
            return Objects.First<Greeting>()!.eye;
        });
        StartWith(canisters: 0);
        Assert.True(game.Player.RunUntil(() => eye.Enabled, 9));
        var trunk = game.Do(() =>
        {
            var tree = new SceneObject("Tree") { Position = Vector3.Lerp(eye.Object.Position, wild.Object.Position + Vector3.UnitY * 1.5f, 0.5f) };
            tree.Add<BoxCollider>().size = new(0.2f);
            tree.SetLayer((int)Layers.Tree, true);
            return tree.Position;
        });
        Assert.True(game.Player.RunUntil(() => Game.LocalRider!.RigIK.rightHandWeight > 0, 9));
        var (from, to) = game.Do(() => (eye.Object.Position, wild.Object.Position + Vector3.UnitY * 1.5f));
        Assert.True(Enumerable.Range(0, 20).Min(i => Vector3.Distance(trunk, Vector3.Lerp(from, to, i / 20f))) > branches);
    }

    [Fact]
    public void Nobody_else_is_in_the_picture_while_he_lays_his_hand_on_its_snout()
    {
        var other = game.Do(() =>
        {
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1);
            return DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.VelociraptorA, level: 3), null, wild.Object.Position + Vector3.UnitX * 9, Quaternion.Identity,
                worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Frames(2);
        game.Do(other.DisableDinoAI);
        SceneObject[] passers = [game.Do(static () => NPC.All.First(static one => one.Stands).Object), other.Object];
        StartWith(canisters: 0);
        foreach (var passer in passers)
        {
            Assert.True(game.Player.RunUntil(() =>
            {
                passer.Position = Stroll.OnGround(Vector3.Lerp(Camera.Main!.Object.Position, wild.battleEntity!.RigPoint(Point.Mouth).Position, 0.8f));
                return Game.LocalRider!.RigIK.rightHandWeight > 0;
            }, 9));
            game.Run(0.4f);
            Assert.True(game.Do(() => IsGone(passer)));
        }
        Assert.False(game.Do(() => IsGone(wild.Object)));

        game.Run(4);
        game.Player.Click("CaptureSuccess/Sheet/Answers/Pen");
        game.Run(1);
        Assert.All(passers, passer => Assert.False(game.Do(() => IsGone(passer))));

        static bool IsGone(SceneObject body) => Dither.IsSeenThrough(body.GetBelow<SkinnedRenderer>()!);
    }

    [Fact]
    public void One_that_got_away_steps_off_whom_it_stood_over_before_it_roars()
    {
        var player = game.Do(static () => Game.LocalRider!);
        game.Do(() =>
        {
            wild.Object.Position = player.Object.Position + Vector3.UnitX;
            wild.AI!.StartAttacking(player, showCutscene: true);
        });
        Assert.True(game.Player.RunUntil(static () => GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying, 5));
        game.Run(2);
        Assert.InRange(game.Do(() => Footprint.Of(wild.Object).DistanceTo(player.Object.Position)), 0, 5);
    }

    [Theory]
    [InlineData(DinosaurIDs.VelociraptorA), InlineData(DinosaurIDs.PteranodonA), InlineData(DinosaurIDs.Trex), InlineData(DinosaurIDs.BrontosaurusA)]
    public void Who_carries_his_head_high_holds_his_brow_to_the_hand_and_does_not_graze(DinosaurIDs kind)
    {
        game.Do(() =>
        {
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 9);
            Bag.GetItem(CraftingResourcesAndCraftableKeys.BASIC_TAMER)!.Amount = 0; // or he would throw that
            var rider = Game.LocalRider!;
            TamingStateMachine.instance!.StartTamingProccess(DinoSpawner.SpawnAIDino(Keeping.Wild(kind, level: 3), null,
                rider.Object.Position - rider.Object.Forward * 9, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false));
        });
        for (int thrown = 1; thrown < 9 && !game.Player.RunUntil(() => State == TamingStateName.Success, 3); thrown++) game.Player.Click("Catching/Throw");
        Assert.True(game.Player.RunUntil(() => Game.LocalRider!.RigIK.rightHandWeight == 1, 9));
        game.Run(0.7f);
        var (touched, player) = game.Do(() => (Game.LocalRider!.RigIK.rightHandTarget!.Position, Game.LocalRider.Object.Position));
        Assert.InRange(Vector3.Distance(touched with { Y = 0 }, player with { Y = 0 }), 0.4f, 1.1f);
        Assert.InRange(touched.Y - player.Y, 0.7f, 1.9f);
    }

    [Fact]
    public void Who_has_filled_his_habitat_before_the_lesson_gets_a_place_for_the_first_one_he_tames()
    {
        StorySteps.GoTo(game, "Tame a Triceratops");
        StorySteps.HearOut(game);
        game.Run(2);
        game.Do(() =>
        {
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A);
            while (HabitatManager.Instance.HasValidHabitat(HabitatClass.A)) HabitatManager.Instance.AddDino(wild.characterData, 1);
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1);
        });
        int before = game.Do(static () => HabitatManager.Instance.InhabitantCount);
        StartWith(canisters: 0);
        game.Run(8);
        game.Player.Click("CaptureSuccess/Sheet/Answers/Habitat");
        game.Run(1);
        Assert.Equal(before + 1, game.Do(static () => HabitatManager.Instance.InhabitantCount));
    }

    /// <summary>What he is asked there, what he sees and who leads him end with his journey.</summary>
    [Theory]
    [InlineData("recipe", RoomType.Normal), InlineData("recipe", RoomType.Survival)] // he has no canister, and the time stands still
    [InlineData("throw", RoomType.Normal), InlineData("greeting", RoomType.Normal), InlineData("greeting", RoomType.Survival), InlineData("question", RoomType.Normal)]
    public void Whoever_leaves_while_he_tames_plays_on_elsewhere(string moment, RoomType mode)
    {
        bool hasTamed = moment is "greeting" or "question";
        game.Do(() =>
        {
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, moment == "recipe" ? 0 : 1);
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.IRON, 3);
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.EMBER, 2);
        });
        StartWith(canisters: 0);
        if (hasTamed) Assert.True(game.Player.RunUntil(static () => TamingStateMachine.instance!.CurrentState == TamingStateName.Success, 9));
        game.Run(moment == "question" ? 5 : 0.5f);
        game.Travel(SceneNames.JUNGLE_SCENE, mode);
        game.Run(1);
        Assert.Equal((null, 1, null, ViewNames.Follow),
            (State, game.Do(static () => Time.Scale), game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup), game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName!.Value)));
        Assert.Equal(hasTamed ? 9 : 10, game.Do(static () => PenManager.Instance!.FreePlaces));

        var place = game.Do(static () => Game.LocalRider!.Object.Position);
        game.Player.Hold(Key.W, 1);
        Assert.True(Vector3.Distance(place, game.Do(static () => Game.LocalRider!.Object.Position)) > 1);
    }

    [Fact]
    public void A_gate_into_which_he_is_led_asks_him_nothing()
    {
        void StandIn<T>() where T : Component => game.Do(static () => Game.LocalRider!.joyPawn.Object.Position = Objects.First<T>()!.Object.Position + Vector3.UnitY);
        StartWith(canisters: 5);
        game.Run(1);
        foreach (var stand in (Action[])[StandIn<ChangeSceneGate>, StandIn<ChangeSceneCollider>])
        {
            stand();
            game.Run(0.2f);
            Assert.Equal((TamingStateName.Capture, null), (State, game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup)));
        }
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_was_led_into_a_gate_is_asked_if_he_goes_on_through_it(bool goesOn)
    {
        StartWith(canisters: 5);
        game.Run(1);
        var pawn = game.Do(static () => Game.LocalRider!.joyPawn);
        game.Do(() =>
        {
            var gate = Objects.First<ChangeSceneGate>()!.Object;
            pawn.Object.Position = gate.Position + Vector3.UnitY;
            pawn.Object.Rotation = goesOn ? gate.Rotation * Turn.Yaw(180) : gate.Rotation;
            wild.Dismiss();
        });
        game.Run(2);
        Assert.Equal((null, null), (State, game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup)));

        game.Player.Hold(Key.W, 0.5f);
        Assert.Equal(goesOn, game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup) is not null);
    }

    [Fact]
    public void Who_lets_go_of_the_key_as_he_enters_a_gate_beside_an_animal_is_asked()
    {
        var gate = game.Do(static () => Objects.First<ChangeSceneGate>()!.Object);
        game.Do(() =>
        {
            PlayerSpawner.instance!.MovePlayerToPosition(new("Before it") { Position = Stroll.OnGround(gate.PointToWorld(new(0, 0, 6))), Rotation = gate.Rotation * Turn.Yaw(180) });
            wild.Object.Get<NavAgent>()!.Warp(Stroll.OnGround(gate.PointToWorld(new(0, 0, -9))));
            wild.DisableDinoAI();
        });
        game.Run(1);
        game.Do(static () => Input.Set(Key.W, true));
        Assert.True(game.Player.RunUntil(() => gate.PointFromWorld(Game.LocalRider!.Object.Position).Z < 1.55f, 4));
        game.Do(static () => Input.Set(Key.W, false));
        game.Frames(1);
        Assert.Same(wild, game.Do(static () => TamingStateMachine.Faced(Game.LocalRider!)));
        Assert.Null(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup));
        Assert.True(game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentPopup is not null, 2));
    }

    [Fact]
    public void If_somebody_else_closes_the_question_where_it_shall_live_it_waits_in_the_pen()
    {
        game.Do(static () => Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1));
        StartWith(canisters: 0);
        game.Run(8);
        Assert.True(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup is CaptureSuccessPopup));
        game.Do(static () => MainSceneUIManager.Instance!.ClearAllPopups());
        game.Run(1);
        Assert.Equal((null, ViewNames.Follow, 9), (State, game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName!.Value), game.Do(static () => PenManager.Instance!.FreePlaces)));
    }

    /// <summary>Who has no other one like it needs it for his first tasks, and may not sell it.</summary>
    [Theory]
    [InlineData(DinosaurIDs.TriceratopsA, "you can only sell it", "Sell", 0)]
    [InlineData(DinosaurIDs.VelociraptorA, "From the pen it runs away", "Pen", -1)]
    public void When_all_places_are_taken_he_hears_what_he_can_do_and_does_it(DinosaurIDs others, string where, string answer, int placesLeft)
    {
        game.Do(() =>
        {
            for (int i = 0; i < 10; i++)
                PenManager.Instance!.Register(DinoSpawner.SpawnAIDino(Keeping.Wild(others, level: 1), null, new(0, 0, 200),
                    Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false));
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1);
        });
        StartWith(canisters: 0);
        game.Run(8);
        Assert.Contains(where, game.Do(() => Objects.Named("CaptureSuccess/Sheet/Where")!.Get<Label>()!.text));

        game.Player.Click("CaptureSuccess/Sheet/Answers/" + answer);
        game.Run(1);
        game.Player.Press(Key.Enter);
        game.Run(1);
        Assert.Null(State);
        Assert.Equal(placesLeft, game.Do(() => PenManager.Instance!.FreePlaces));
    }

    [Fact]
    public void A_place_in_the_pen_that_gets_free_while_he_thinks_takes_it_in()
    {
        var others = game.Do(() =>
        {
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1);
            return Enumerable.Range(0, 10).Select(_ =>
            {
                var other = DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 1), null, new(0, 0, 200), Quaternion.Identity, true, isOwnedByPlayer: false);
                PenManager.Instance!.Register(other);
                return other;
            }).ToArray();
        });
        StartWith(canisters: 0);
        game.Run(8);
        game.Do(() => PenManager.Instance!.RemoveCharacterInPen(others[0], destroyDino: true));
        game.Run(0.1f);
        game.Player.Click("CaptureSuccess/Sheet/Answers/Pen");
        game.Run(1);
        Assert.Equal((null, 0), (State, game.Do(() => PenManager.Instance!.FreePlaces)));
    }

    [Fact]
    public void A_habitat_that_is_finished_while_he_thinks_takes_it_in()
    {
        game.Do(static () => Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1));
        StartWith(canisters: 0);
        game.Run(8);
        game.Do(static () => HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.A));
        game.Run(0.1f);
        Assert.Contains("at home for good", game.Do(static () => Objects.Named("CaptureSuccess/Sheet/Where")!.Get<Label>()!.text));

        game.Player.Click("CaptureSuccess/Sheet/Answers/Habitat");
        game.Run(1);
        Assert.Equal(1, game.Do(static () => HabitatManager.Instance.InhabitantCount));
    }

    [Fact]
    public void Who_falls_before_he_says_where_it_shall_live_finds_it_in_his_pen()
    {
        int tamed = 0;
        game.Do(() =>
        {
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.MASTER_TAMER, 1);
            TamingStateMachine.instance!.SuccessState.DinoTamed.Add((_, _) => tamed++);
        });
        StartWith(canisters: 0);
        game.Run(5);
        Assert.Equal((TamingStateName.Success, 9), (State, game.Do(() => PenManager.Instance!.FreePlaces))); // it is his already, if the game ends now

        game.Do(() => Game.LocalRider!.battleEntity.ApplyDamage(wild.battleEntity!, 100_000));
        game.Run(1);
        Assert.Equal((null, 1, wild), (State, tamed, game.Do(() => PenManager.Instance!.pen!.Dinos.Single())));
    }

    [Theory]
    [InlineData("Spend", 100, 3), InlineData("Spend", 0, 0), InlineData("Close", 100, 0)]
    public void Who_has_nothing_to_throw_is_offered_more_and_the_game_goes_on_whatever_he_answers(string answer, int gems, int canistersLeft)
    {
        game.Do(() => SupplyContainer.Instance.Gems.Amount = gems);
        StartWith(canisters: 0);
        game.Run(1);
        Assert.Equal((0, true), game.Do(() => (Time.Scale, MainSceneUIManager.Instance!.CurrentPopup is NeedMoreCurrencyPopup)));

        game.Player.Click("NeedMoreCurrency/Sheet/Answers/" + answer);
        game.Run(3);
        Assert.Equal((1, canistersLeft), game.Do(() => (Time.Scale, Bag.GetAmount(CraftingResourcesAndCraftableKeys.BASIC_TAMER))));
        Assert.Equal(canistersLeft > 0 ? TamingStateName.Capture : null, State);
    }

    [Theory]
    [InlineData("Details/Recipe/Make", 0), InlineData("Close", 3)]
    public void Who_has_nothing_to_throw_but_what_it_takes_makes_one_before_anybody_asks_for_gems(string answer, int ironLeft)
    {
        game.Do(static () =>
        {
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.IRON, 3);
            Bag.AddAmount(CraftingResourcesAndCraftableKeys.EMBER, 2);
        });
        StartWith(canisters: 0);
        game.Run(1);
        game.Player.Click("CraftItem/Sheet/" + answer);
        game.Run(1);
        if (answer == "Close") game.Player.Click("NeedMoreCurrency/Sheet/Answers/Close"); // only now, and still with the game at rest
        game.Run(3);
        Assert.Equal((1, ironLeft, 0), game.Do(() => (Time.Scale, Bag.GetAmount(CraftingResourcesAndCraftableKeys.IRON), Bag.GetAmount(CraftingResourcesAndCraftableKeys.BASIC_TAMER))));
        Assert.Equal(ironLeft == 0 ? TamingStateName.Capture : null, State);
    }

    [Fact]
    public void After_the_last_one_of_a_better_kind_he_throws_the_others()
    {
        game.Do(static () => Bag.AddAmount(CraftingResourcesAndCraftableKeys.IMPROVED_TAMER, 1));
        StartWith(canisters: 4);
        game.Run(3);
        game.Do(static () => TamingStateMachine.instance!.CaptureState.SelectCaptureItem(Bag.GetItem(CraftingResourcesAndCraftableKeys.IMPROVED_TAMER)!));
        for (int i = 0; i < 2; i++)
        {
            game.Player.Click("Catching/Throw");
            game.Run(3);
        }
        Assert.Equal((TamingStateName.Success, 2), (State, game.Do(static () => Bag.GetAmount(CraftingResourcesAndCraftableKeys.BASIC_TAMER))));
    }

    [Fact]
    public void If_it_is_gone_before_he_answers_he_keeps_what_he_buys_and_plays_on()
    {
        game.Do(static () => SupplyContainer.Instance.Gems.Amount = 100);
        StartWith(canisters: 0);
        game.Run(1);
        game.Do(wild.DestroyDino);
        game.Run(1);
        game.Player.Click("NeedMoreCurrency/Sheet/Answers/Spend");
        game.Run(3);
        Assert.Equal((1, 4, ViewNames.Follow),
            game.Do(() => (Time.Scale, Bag.GetAmount(CraftingResourcesAndCraftableKeys.BASIC_TAMER), MainSceneUIManager.Instance!.CurrentViewName)));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_mount_that_waits_inside_the_wild_one_steps_out_of_it_and_waits_again(bool isLed)
    {
        var rider = game.Do(() => Game.LocalRider!);
        var own = game.Do(() =>
        {
            var dino = DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.Trex, level: 3), null, rider.Object.Position, Quaternion.Identity,
                worldPositionStays: true, isOwnedByPlayer: false);
            dino.Owner = rider;
            rider.MountInstant(dino);
            return dino;
        });
        game.Run(1);
        game.Do(rider.DismountInstant);
        if (isLed) game.Do(rider.ToggleLead);
        game.Run(isLed ? 4 : 1);
        game.Do(() => wild.AI!.navMeshAgent.Warp(own.Object.Position + own.Object.Forward));
        float Gap() => game.Do(() => Footprint.Of(own.Object).GapTo(Footprint.Of(wild.Object), out _));
        Assert.True(Gap() < -1);

        StartWith(canisters: 5);
        game.Run(7);
        bool isBehind = game.Do(() => Vector3.Distance(own.Object.Position, Camera.Main!.Object.Position) > Vector3.Distance(wild.Object.Position, Camera.Main.Object.Position));
        Assert.True(Gap() > (isBehind ? 0 : 2)); // it hides nobody, and is near enough to get on
        Assert.Equal((true, false), (game.Do(() => OwnMount.IsInReach(own, rider)), own.AI!.Enabled));

        game.Do(static () => TamingStateMachine.instance!.EndStateMachine());
        game.Run(0.5f);
        Assert.Equal(isLed, own.AI.aiState == DinoAIState.FollowingPlayer);
    }

    /// <summary>Each of them would send him back to the other.</summary>
    [Theory, InlineData(0.5f), InlineData(1.2f)]
    public void Who_stands_between_two_that_he_could_tame_stays_there_and_they_give_way(float gap)
    {
        var me = game.Do(() => Game.LocalRider!.Object);
        var here = game.Do(() =>
        {
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Meadow") { Position = Stroll.OnGround(new(-145, 0, 126)) });
            return me.Position;
        });
        Dino[] both = [wild, game.Do(() => DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 3), null, here - 8 * Vector3.UnitZ, Quaternion.Identity,
            worldPositionStays: true, isOwnedByPlayer: false))];
        game.Frames(2);
        game.Do(() =>
        {
            for (int i = 0; i < both.Length; i++)
            {
                both[i].DisableDinoAI(); // or one of them would attack him
                var legs = both[i].AI!.navMeshAgent;
                legs.Enabled = true;
                var way = (i == 0 ? 1 : -1) * Vector3.UnitZ;
                both[i].Object.Rotation = Turn.Look(Vector3.UnitX);
                legs.Warp(here + 8 * way);
                legs.Warp(both[i].Object.Position - way * (Footprint.Of(both[i].Object).DistanceTo(here) - gap));
            }
        });
        float furthest = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            game.Frames(1);
            furthest = MathF.Max(furthest, game.Do(() => Vector3.Distance(me.Position, here)));
        }
        Assert.InRange(furthest, 0, 0.05f);
        game.Do(() => Assert.All(both, one => Assert.InRange(Footprint.Of(one.Object).DistanceTo(me.Position), 1.4f, 1.7f)));
    }

    [Fact]
    public void Nobody_loses_it_while_a_window_covers_it()
    {
        StartWith(canisters: 1);
        game.Run(3);
        var question = game.Do(() => UIFramework.Instance!.Ask("?", "?", static () => { })!);
        game.Run(25);
        Assert.Equal(TamingStateName.Capture, State);

        game.Do(question.Hide);
        game.Run(25);
        Assert.Null(State);
    }

    [Theory, InlineData(0.1f), InlineData(4)]
    public void Who_is_put_into_a_saddle_tames_no_more_and_can_ride_on(float after)
    {
        StartWith(canisters: 9);
        game.Run(after);
        game.Do(static () => Keeping.Saddle("TriceratopsA", level: 3));
        game.Run(1);
        Assert.Equal((null, ViewNames.Follow, false), (State, game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName), game.Do(static () => GameCamera.Instance.InputDisabled)));
    }

    [Fact]
    public void If_he_falls_before_it_is_calm_it_walks_about_again()
    {
        StartWith(canisters: 1);
        game.Run(3);
        Assert.False(game.Do(() => wild.AI!.Enabled)); // stunned
        game.Do(() => Game.LocalRider!.battleEntity.ApplyDamage(wild.battleEntity!, 100_000));
        game.Run(1);
        Assert.Equal((null, true, 10), (State, game.Do(() => wild.AI!.Enabled), game.Do(() => PenManager.Instance!.FreePlaces)));
    }

    [Fact]
    public void Who_is_too_slow_is_attacked()
    {
        List<DinoAIState> minds = [];
        game.Do(() => wild.AI!.StateChanged.Add(minds.Add));
        StartWith(canisters: 1);
        game.Run(21);
        Assert.Equal(TamingStateName.Capture, State);

        game.Run(3);
        Assert.Null(State);
        Assert.Contains(DinoAIState.Attacking, minds);
        Assert.True(game.Do(() => wild.battleEntity!.Overlay.IsVisible)); // he sees who attacks him
    }
}

public class CanisterTests
{
    /// <summary>By the dinosaur's difficulty, with each kind of canister.</summary>
    [Theory]
    [InlineData(0, 4, 2, 2, 1, 1)]
    [InlineData(1, 24, 4, 3, 2, 2)]
    [InlineData(2, 36, 18, 4, 3, 3)]
    [InlineData(4, 60, 30, 20, 15, 4)]
    public void The_right_canister_needs_four(int difficulty, params int[] canisters) =>
        Assert.Equal(canisters,
            Enumerable.Range(0, 5).Select(item => (int)MathF.Ceiling((difficulty + 1) / TamingCaptureState.CaptureValue(item, difficulty) - 0.001f)));
}
