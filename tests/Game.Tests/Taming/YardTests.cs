using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

/// <summary>The pen and the habitats as they stand in the real base.</summary>
public sealed class YardTests : IDisposable
{
    readonly GameHost game = GameHost.InBase(texts: new Dictionary<string, string>
    {
        ["templates/ui/popups/Demolish"] = """{ "template": "ui/popups/Confirm", "HabitatSaleMenuManager": {} }""",
    });

    static HabitatManager Homes => HabitatManager.Instance;

    public void Dispose() => game.Dispose();

    Dino Catch(DinosaurIDs kind) => game.Do(() => Keeping.Catch(kind));

    [Theory]
    [InlineData(9.5f, 120), InlineData(8, 90)]
    public void A_habitat_that_grows_around_a_large_mount_lets_it_out(float away, float degrees)
    {
        var habitat = game.Do(static () =>
        {
            HabitatManager.Instance.BuildHabitatInstantly(HabitatClass.B);
            return HabitatManager.Instance.builtHabitatsInScene[^1];
        });
        game.Do(static () => Keeping.Saddle("BrontosaurusA", level: 29, evolution: 3));
        game.Run(2);
        game.Do(() =>
        {
            Game.LocalRider!.joyPawn.MoveTo(habitat.Object.Position + Vector3.Transform(Vector3.UnitZ * away, Turn.Yaw(degrees)));
            habitat.habitatData.FinishHabitatUpgrade();
        });
        game.Run(3);
        var from = At();
        game.Player.Hold(Key.W, 2);
        if (Vector3.Distance(from, At()) < 2) game.Player.Hold(Key.S, 2);
        Assert.InRange(Vector3.Distance(from, At()), 2, 30);

        Vector3 At() => game.Do(static () => Game.LocalRider!.Object.Position);
    }

    [Theory]
    [InlineData("TriceratopsA", 1, HabitatClass.A), InlineData("BrontosaurusA", 3, HabitatClass.A), InlineData("Trex", 3, HabitatClass.C)]
    public void Whoever_attacks_an_enemy_beyond_the_fence_gets_out_at_the_gate_and_round_to_it(string mount, int evolution, HabitatClass kind)
    {
        var enemy = game.Do(() =>
        {
            Homes.BuildHabitatInstantly(kind);
            var home = Homes.builtHabitatsInScene[^1].Object;
            var ridden = Keeping.Saddle(mount, level: 8, evolution);
            Game.LocalRider!.joyPawn.MoveTo(home.Position + home.Forward * -4);
            var wild = DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.StegosaurusA, level: 8), null, Stroll.OnGround(home.Position + home.Forward * -24), Quaternion.Identity,
                worldPositionStays: true, isOwnedByPlayer: false);
            return (Ridden: ridden.battleEntity!, Wild: wild.battleEntity!);
        });
        game.Run(1);
        game.Do(() =>
        {
            enemy.Wild.Dino!.DisableDinoAI();
            Game.LocalRider!.MoveToTargetAndPerformAbility(enemy.Ridden.BasicAttack!, enemy.Wild);
        });
        game.Run(0.2f);
        game.Do(() => enemy.Wild.Object.Position += Vector3.UnitX); // as somebody does who grazes
        Assert.True(game.Player.RunUntil(() => enemy.Wild.CurrentHealth < enemy.Wild.GetMaxHP(), 15));
    }

    [Theory]
    [InlineData(-48.5f, -94.8f, -58.6f, -77.9f), InlineData(-158.9f, -54.1f, -156.9f, -37.7f)]
    public void Whoever_attacks_goes_round_what_stands_before_the_enemy(float x, float z, float enemyX, float enemyZ)
    {
        var (ridden, wild) = game.Do(() =>
        {
            var ridden = Keeping.Saddle("TriceratopsA", level: 8);
            Game.LocalRider!.joyPawn.MoveTo(Stroll.OnGround(new(x, 0, z)));
            var wild = DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.StegosaurusA, level: 8), null, Stroll.OnGround(new(enemyX, 0, enemyZ)), Quaternion.Identity,
                worldPositionStays: true, isOwnedByPlayer: false);
            return (ridden.battleEntity!, wild.battleEntity!);
        });
        game.Run(0.5f);
        game.Do(() =>
        {
            wild.Dino!.DisableDinoAI();
            Game.LocalRider!.MoveToTargetAndPerformAbility(ridden.BasicAttack!, wild);
        });
        Assert.True(game.Player.RunUntil(() => wild.CurrentHealth < wild.GetMaxHP(), 15));
    }

    /// <summary>Rocks hold the mount's head, and a walker turns more slowly than the way.</summary>
    [Theory]
    [InlineData("TriceratopsA", HabitatClass.B, 10, 220), InlineData(null, null, 19, 300)]
    public void A_set_path_leads_from_the_edge_out_at_the_gate_and_round_the_fence(string? mount, HabitatClass? kind, float away, float degrees)
    {
        game.SendHerdsAway();
        var home = game.Do(() =>
        {
            if (mount is not null) Keeping.Saddle(mount, level: 8);
            if (kind is { } wanted) Homes.BuildHabitatInstantly(wanted);
            return kind is null ? PenManager.Instance!.pen!.Object : Homes.builtHabitatsInScene[^1].Object;
        });
        game.Run(2.5f); // a new habitat leads out whoever stands in its walls
        var (outward, pawn) = (Vector3.Transform(Vector3.UnitZ, Turn.Yaw(degrees)), game.Do(static () => Game.LocalRider!.joyPawn));
        game.Do(() =>
        {
            pawn.MoveTo(home.PointToWorld(outward * away));
            pawn.Object.Rotation = home.Rotation * Turn.Yaw(degrees);
        });
        game.Run(0.5f);
        var goal = game.Do(() => Stroll.OnGround(home.PointToWorld(outward * (away + 8))));
        game.Do(() => pawn.SetPath(goal));
        Assert.True(game.Player.RunUntil(() => Stroll.Distance(pawn.Object.Position, goal) < 4, 15));
    }

    [Theory]
    [InlineData(null, 0, HabitatClass.C, 3.8f, -10, 2, 9), InlineData(null, 0, HabitatClass.A, -8.5f, -2, -8.5f, 8)]
    [InlineData("BrontosaurusA", 3, HabitatClass.B, -20, 15, -9.2f, -0.5f)]
    public void A_set_path_leads_past_what_stands_in_a_habitat(string? mount, int evolution, HabitatClass kind, float x, float z, float goalX, float goalZ)
    {
        var goal = game.Do(() =>
        {
            Homes.BuildHabitatInstantly(kind);
            if (mount is not null) Keeping.Saddle(mount, level: 8, evolution);
            return Stroll.OnGround(Homes.builtHabitatsInScene[^1].Object.PointToWorld(new(goalX, 0, goalZ)));
        });
        game.Run(2.5f);
        var pawn = game.Do(static () => Game.LocalRider!.joyPawn);
        game.Do(() => pawn.MoveTo(Stroll.OnGround(Homes.builtHabitatsInScene[^1].Object.PointToWorld(new(x, 0, z)))));
        game.Run(0.5f);
        game.Do(() => pawn.SetPath(goal));
        Assert.True(game.Player.RunUntil(() => Stroll.Distance(pawn.Object.Position, goal) < 2, 8));
    }

    /// <summary>Those who live there would walk through it, or against it.</summary>
    [Theory]
    [InlineData(HabitatClass.A), InlineData(HabitatClass.B), InlineData(HabitatClass.C)]
    public void Ways_lead_round_all_that_a_habitat_has_in_any_level(HabitatClass kind)
    {
        const float within = 10.5f, step = 0.5f, thin = 0.1f;

        var home = game.Do(() =>
        {
            Homes.BuildHabitatInstantly(kind);
            return Homes.builtHabitatsInScene[^1];
        });
        List<string> crossed = [];
        for (int level = 0; level < 3; level++)
        {
            if (level > 0) game.Do(() => home.habitatData.FinishHabitatUpgrade());
            game.Run(2);
            game.Do(() =>
            {
                for (float x = -within; x <= within; x += step)
                    for (float z = -within; z <= within; z += step)
                    {
                        var place = Stroll.OnGround(home.Object.PointToWorld(new(x, 0, z)));
                        bool isWay = new Vector2(x, z).Length() < within && Navigation.Sample(place, out var free, 2) && Stroll.Distance(place, free) < thin;
                        if (isWay && Physics.WayOut(place + Vector3.UnitY, thin, LayerMask.Of("Obstacle"), TriggerRule.Ignore) != default) crossed.Add($"level {level}: {x} {z}");
                    }
            });
        }
        Assert.Empty(crossed);
    }

    [Fact]
    public void A_giant_gets_round_a_lamp_post_that_stands_in_its_line()
    {
        game.Do(static () => Keeping.Saddle("BrontosaurusA", level: 5, evolution: 3));
        var (pawn, lamp) = game.Do(static () => (Game.LocalRider!.joyPawn, Objects.Named("Places/Lamp 8")!.Position));
        foreach (float aside in (ReadOnlySpan<float>)[-1, -0.3f, 0.3f, 1])
        {
            var goal = game.Do(() => Stroll.OnGround(lamp + new Vector3(-8, 0, aside / 2)));
            game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Start") { Position = lamp + new Vector3(25, 0, aside), Rotation = Turn.Yaw(-90) }));
            game.Run(1.5f);
            game.Do(() => pawn.SetPath(goal));
            Assert.True(game.Player.RunUntil(() => Stroll.Distance(pawn.Object.Position, goal) < 2, 12), $"{aside} beside its middle");
        }
    }

    [Fact]
    public void Whoever_goes_to_its_food_eats()
    {
        var record = game.Do(static () => Keeping.Give("BrontosaurusA"));
        game.Run(1);
        var dino = game.Do(() => Objects.All<Dino>().Single(dino => dino.dinoBlueprint == record));
        var heaps = game.Do(() => dino.AI!.DinoHome!.Yard.Object.Parent!.GetAllBelow<EatableFood>().ToArray());
        for (int meal = 0; meal < 4; meal++)
        {
            game.Do(() => dino.AI!.EatFrom(heaps[meal % heaps.Length]));
            Assert.True(game.Player.RunUntil(() => dino.animator.GetBool("eating"), 20), $"Meal {meal}");
            game.Run(10);
        }
    }

    [Fact]
    public void Whoever_comes_home_does_not_appear_upon_the_player()
    {
        var (home, newcomer) = game.Do(static () =>
        {
            Homes.BuildHabitatInstantly(HabitatClass.A);
            var record = Keeping.Give("BrontosaurusA", evolution: 3);
            var home = Homes.GetHabitatWithID(Homes.GetHomeOf(record))!;
            return (home, home.Dinos.First(dino => dino.dinoBlueprint == record));
        });
        for (int i = 0; i < 40; i++)
            game.Do(() =>
            {
                var player = Game.LocalRider!;
                player.joyPawn.MoveTo(home.Yard.Object.Position + Vector3.Transform(Vector3.UnitZ * Chance.Range(0, 7), Turn.Yaw(Chance.Range(0, 360))));
                newcomer.LiveIn(home);
                Assert.True(Footprint.Of(newcomer.Object).DistanceTo(player.Object.Position) > 0.5f);
            });
    }

    [Fact]
    public void Whoever_is_put_somewhere_on_his_way_is_there_at_once()
    {
        var pawn = game.Do(static () => Game.LocalRider!.joyPawn);
        var start = game.Do(() => pawn.Object.Position);
        game.Do(() => pawn.SetPath(Stroll.OnGround(start + new Vector3(25, 0, 10))));
        game.Run(1.5f);
        game.Do(() => pawn.MoveTo(start));
        game.Run(0.1f);
        Assert.InRange(game.Do(() => Stroll.Distance(start, pawn.Object.Position)), 0, 0.3f);
    }

    [Fact]
    public void Rocks_that_a_habitat_gets_later_are_in_nobodys_way_before()
    {
        var home = game.Do(static () =>
        {
            Homes.BuildHabitatInstantly(HabitatClass.B);
            return Homes.builtHabitatsInScene[^1];
        });
        Assert.Equal((true, true), CanStand());
        game.Do(home.habitatData.FinishHabitatUpgrade);
        Assert.Equal((false, true), CanStand());
        game.Do(home.habitatData.FinishHabitatUpgrade);
        Assert.Equal((false, false), CanStand());

        (bool, bool) CanStand()
        {
            game.Frames(2);
            return game.Do(() => (IsFree(new(6.3f, 0, -6.7f)), IsFree(new(9, 0, -1.9f))));
        }

        bool IsFree(Vector3 place) => Navigation.Sample(home.Object.PointToWorld(place), out _, 0.5f);
    }

    [Theory]
    [InlineData("BrontosaurusA", 3), InlineData("TriceratopsA", 1)]
    public void Whoever_rides_out_of_a_full_habitat_does_not_wait_for_each_dinosaur_in_it(string mount, int evolution)
    {
        game.Do(() =>
        {
            Homes.BuildHabitatInstantly(HabitatClass.A);
            var home = Homes.builtHabitatsInScene[^1];
            for (int level = 0; level < 2; level++) home.habitatData.FinishHabitatUpgrade();
            for (int i = 0; i < 5; i++) Keeping.Give("BrontosaurusA", evolution: 3);
            foreach (var (i, dino) in home.Dinos.Index())
            {
                dino.Object.Get<NavAgent>()!.Warp(home.Object.PointToWorld(new(0, 0, 3.5f * i - 5)));
                dino.Object.Rotation = home.Object.Rotation * Turn.Yaw(90);
            }
            Keeping.Saddle(mount, level: 8, evolution);
            var pawn = Game.LocalRider!.joyPawn;
            pawn.MoveTo(home.Object.PointToWorld(new(0, 0, -9)));
            pawn.Object.Rotation = home.Object.Rotation;
            pawn.SetPath(home.Object.PointToWorld(new(0, 0, 24)));
        });
        Assert.True(game.Player.RunUntil(static () => Homes.builtHabitatsInScene[^1].Object.PointFromWorld(Game.LocalRider!.Object.Position).Z > 17, 8));
    }

    [Fact]
    public void In_a_full_pen_every_head_stays_inside_the_fence()
    {
        DinosaurIDs[] kinds = [DinosaurIDs.Trex, DinosaurIDs.TriceratopsA, DinosaurIDs.VelociraptorA];
        var dinos = Enumerable.Range(0, 10).Select(i => Catch(kinds[i % kinds.Length])).ToArray();
        var yard = game.Do(() => PenManager.Instance!.pen!.Yard);
        for (int look = 0; look < 20; look++)
        {
            game.Run(2);
            game.Do(() => Assert.All(dinos, dino => Assert.InRange((dino.headJoint!.Position - yard.Object.Position).x0z().Length(), 0, yard.radius)));
        }
    }

    [Fact]
    public void One_after_the_other_they_go_to_the_trough_and_leave_it_again()
    {
        Dino[] dinos = [Catch(DinosaurIDs.TriceratopsA), Catch(DinosaurIDs.VelociraptorA)];
        var food = game.Do(() => PenManager.Instance!.pen!.Object.GetBelow<EatableFood>()!);
        Assert.True(game.Player.RunUntil(() => food.currentEater is { } eater && eater.Object.Get<Dino>()!.animator.GetBool("eating"), 300));
        game.Do(() => Assert.InRange((dinos.Single(dino => dino.AI == food.currentEater).headJoint!.Position - food.Object.Position).x0z().Length(), 0, 2.5f));
        Assert.True(game.Player.RunUntil(() => food.currentEater is null && !food.DinoIsInTheWay(), 30));
    }

    [Fact]
    public void Who_was_promised_one_hears_that_it_has_come()
    {
        game.Do(static () =>
        {
            Homes.numBuildableHabitatNodes = 0;
            Homes.Promise(Keeping.Kind(DinosaurIDs.PteranodonA), 1);
        });
        Assert.True(Reads("Pteranodon is waiting until"));
        game.Do(static () => Homes.numBuildableHabitatNodes = 9);
        Assert.True(Reads("Pteranodon has a new home"));

        bool Reads(string words) => game.Player.RunUntil(() => game.Told.Contains(words), 20);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Nobody_walks_through_a_dinosaur_at_home(bool hasHabitat)
    {
        var dino = Catch(DinosaurIDs.TriceratopsA);
        game.Do(() =>
        {
            Homes.BuildHabitatInstantly(HabitatClass.A);
            if (hasHabitat) Assert.True(Homes.TryMoveToHabitat(dino));
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Beside it")
            {
                Position = dino.Object.Position + dino.Object.Right * 5, Rotation = Turn.Look(-dino.Object.Right),
            });
        });
        game.Run(0.2f);
        game.Player.Hold(Key.W, 1.5f);
        Assert.InRange(game.Do(() => Footprint.Of(dino.Object).DistanceTo(Game.LocalRider!.Object.Position)), 0, 1.5f);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void From_above_the_player_finds_the_pen_and_opens_the_wheel_of_a_dinosaur(bool byItsCountdown)
    {
        var dino = Catch(DinosaurIDs.TriceratopsA);
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Main));
        game.Run(2);
        game.Player.Click("Above/Places/Pen");
        game.Run(5);
        if (byItsCountdown) game.Player.Click("UI-PenTimerOverlay/Plate");
        else game.Player.Tap(game.Do(() => MainSceneUIManager.Instance!.mainCamera!.ToScreen(dino.Object.Position + Vector3.UnitY * 2).AsVector2()));
        game.Run(1);
        game.Player.Click("DinoWheelInPen/Wheel/CloseButton");
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void The_wheel_of_a_habitat_goes_with_it_and_with_the_peace(bool isSold)
    {
        game.Do(static () => Homes.BuildHabitatInstantly(HabitatClass.A));
        game.Frames(2);
        game.Do(static () => Homes.builtHabitatsInScene[0].habitatBuildNode!.habitatEntranceManager!.ToggleContextWheel()); // once more, before it goes
        game.Run(0.5f);
        Assert.True(IsWheelOpen());
        game.Do(() =>
        {
            if (isSold) Homes.RemoveHabitat(Homes.builtHabitatsInScene[0]);
            else Game.LocalRider!.CurrentBattleEntity.SetInCombat(true);
        });
        game.Frames(2);
        Assert.False(IsWheelOpen());

        bool IsWheelOpen() => game.Do(static () => Objects.All<UIContextWheelHabitatSerializable>().Any(static wheel => wheel.Showing));
    }

    [Fact]
    public void A_wheel_that_a_page_has_kept_from_opening_opens_with_the_next_click()
    {
        game.Do(static () => Homes.BuildHabitatInstantly(HabitatClass.A));
        game.Frames(2);
        game.Do(static () =>
        {
            Click();
            MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex);
        });
        game.Run(1);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(1);
        game.Do(Click);
        game.Frames(2);
        Assert.True(game.Do(static () => Objects.All<HabitatContextWheelUnit>().Any(static wheel => wheel.uIFollowHide.Enabled)));

        static void Click() => Homes.builtHabitatsInScene[0].habitatBuildNode!.habitatEntranceManager!.ToggleContextWheel();
    }

    /// <summary>The player sees it from above meanwhile, and then his rider again, whatever he answers. The hunter finds no room.</summary>
    [Theory]
    [InlineData(DinosaurIDs.StegosaurusA, "Accept", true), InlineData(DinosaurIDs.StegosaurusA, "Decline", false), InlineData(DinosaurIDs.Trex, "Accept", false)]
    public void From_the_dinosaur_index_too_one_of_the_pen_gets_a_home(DinosaurIDs kind, string answer, bool moves)
    {
        var dino = Catch(kind);
        game.Do(() =>
        {
            Homes.BuildHabitatInstantly(HabitatClass.A);
            MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex);
        });
        game.Run(1.5f);
        game.Do(() => DinoIndexViewParent.instance!.DinoSelected(dino.characterData, isOwned: false));
        game.Run(0.5f);
        game.Player.Click("DinoIndexPage/Place/Middle/Paper/Pen");
        game.Run(3);
        Assert.Equal(ViewNames.Main, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName));
        game.Player.Click($"Answers/{answer}Button");
        game.Run(6);
        Assert.Equal((ViewNames.Follow, moves), game.Do(() => (MainSceneUIManager.Instance!.CurrentViewName!.Value,
            Homes.GetAllInhabitants().Exists(one => one.characterData == dino.characterData))));
    }

    /// <summary>He touched another one last.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Who_has_no_room_for_a_dinosaur_enlarges_a_habitat_of_its_class(bool isInShop)
    {
        game.Do(() =>
        {
            SupplyContainer.Instance.Gems.Amount = 1000;
            Homes.BuildHabitatInstantly(HabitatClass.A);
            Homes.lastSelectedBuildableHabitatNode = Homes.builtHabitatsInScene[0].habitatBuildNode;
            for (int i = 0; i < 2; i++) Homes.AddDino(Keeping.Wild(DinosaurIDs.Trex, level: 1).characterData, 1);
        });
        if (isInShop) game.Do(() => Objects.First<DinoPurchaseHandler>()!.AttemptPlebianPurchase(Keeping.Kind(DinosaurIDs.Trex), 1));
        else Ask(Catch(DinosaurIDs.Trex));
        foreach (string button in new[] { "Answers/AcceptButton", "Recipe/Make", "NeedMoreCurrency/Sheet/Answers/Spend" }.Skip(isInShop ? 1 : 0))
        {
            game.Run(1.5f);
            if (button == "Recipe/Make") Assert.True(game.Do(IsReasonOverRecipe));
            game.Player.Click(button);
        }
        Assert.Equal(HabitatClass.C, game.Do(() => Assert.Single(Homes.builtHabitats, habitat => habitat.IsUpgrading).habitatClass));

        static bool IsReasonOverRecipe() => UIFramework.Instance is { CurrentInfo: { } reason, currentlySpawnedSystemDialogue: { } recipe }
            && reason.SiblingIndex > recipe.Object.SiblingIndex;

        void Ask(Dino dino) => game.Do(() =>
        {
            var question = PenManager.Instance!.penUIManager!.MoveDinoManager!;
            question.clickedDino = dino;
            question.dialogPanel.Show();
        });
    }

    [Fact]
    public void An_empty_habitat_is_torn_down_when_the_player_says_yes()
    {
        int before = game.Do(() => Homes.GetNumberOfHabitats());
        game.Do(() =>
        {
            Homes.BuildHabitatInstantly(HabitatClass.B);
            var dialog = UIFramework.Instance!.SpawnDialogPopup(Assets.Template("ui/popups/Demolish")!)!;
            dialog.Object.Get<HabitatSaleMenuManager>()!.ShowStableSalePopUp(Homes.builtHabitatsInScene[^1]);
        });
        game.Run(1);
        game.Player.Click("Demolish/Sheet/Answers/AcceptButton");
        game.Run(5);
        Assert.Equal(before, game.Do(() => Homes.GetNumberOfHabitats()));
    }
}
