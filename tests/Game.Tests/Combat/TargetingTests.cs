namespace PexloGames.Tests;

/// <summary>Whom the player acts on, and how he gets there.</summary>
public sealed class TargetingTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();

    public void Dispose() => game.Dispose();

    static Rider Player => Game.LocalRider!;
    static RiderTargettingController Choice => Player.riderTargettingController;
    static ActionButton Button => ActionUI.instance!.mainActionButton;

    static Vector3 Ahead(float distance, float aside = 0)
    {
        var from = Player.riderAnim.Object;
        Navigation.Sample(from.Position + from.Forward * distance + from.Right * aside, out var place, 10);
        return place;
    }

    Dino Wild(string kind, float distance, float aside = 0)
    {
        var dino = game.Do(() => DinoSpawner.SpawnAIDino(Keeping.Wild(kind, 1), null, Ahead(distance, aside), Quaternion.Identity, true, isOwnedByPlayer: false));
        game.Frames(2); // then it would begin to walk about
        game.Do(dino.DisableDinoAI);
        return dino;
    }

    void Ride(string kind = "TriceratopsA")
    {
        game.Do(() => Player.MountInstant(DinoSpawner.SpawnOnline(new PlayerDino(Keeping.Wild(kind, 10)), Player, Player.Object.Position,
            Player.riderAnim.Object.Rotation)));
        game.Run(1);
    }

    [Fact]
    public void On_foot_the_nearest_one_can_be_tamed_and_what_lacks_for_that_is_offered()
    {
        var far = Wild("StegosaurusA", 13);
        game.Run(2);
        Assert.Same(far, game.Do(() => Choice.currentTargettable?.Object.Get<Dino>()));

        var near = Wild("VelociraptorA", 8, 2);
        game.Run(1);
        Assert.Same(near, game.Do(() => Choice.currentTargettable!.Object.Get<Dino>()));
        Assert.Equal(("gas_canister_A", true), game.Do(() => (Button.actionIconSprite.sprite, ActionUI.instance!.Showing)));

        game.Do(() =>
        {
            var canisters = TamingStateMachine.instance!.CaptureState.GetIdealCaptureItemForDino(near.dinoBlueprint!);
            canisters.UseSupply(canisters.Amount);
            canisters.AddSupply(2, true);
        });
        game.Run(0.1f);
        game.Player.Press(Key.Space);
        Assert.True(game.Do(() => Objects.First<NeedMoreCurrencyPopup>() is not null && Time.Scale == 0));
        game.Run(1);
        game.Do(static () => SupplyContainer.Instance.Gems.Amount = 100);
        game.Player.Click("NeedMoreCurrency/Sheet/Answers/Spend");
        Assert.Equal(6, game.Do(() => TamingStateMachine.instance!.CaptureState.GetIdealCaptureItemForDino(near.dinoBlueprint!).Amount));
    }

    [Fact]
    public void Who_walks_on_to_something_else_tames_nobody_from_afar()
    {
        Wild("StegosaurusA", 8);
        game.Run(1);
        game.Do(() =>
        {
            var herb = Objects.All<CraftingResource>().Where(static one => one.Amount > 0)
                .MinBy(one => MathF.Abs(Vector3.Distance(one.Object.Position, Player.Object.Position) - 45))!;
            Player.targetActionAI.PerformActionOnTargetWhenInRange(Player.riderAnim.Object, herb, 2, new TargetAction { actionToPerform = static () => { } });
        });
        Assert.True(game.Player.RunUntil(static () => Choice.currentTargettable is null && !ActionUI.instance!.Showing, 5));
        game.Player.Press(Key.Space);
        Assert.Equal((true, false), game.Do(static () => (Player.targetActionAI.HasTarget, TamingStateMachine.instance!.IsRunning)));
    }

    [Fact]
    public void Who_wants_no_canisters_and_hammers_on_is_asked_again_only_after_a_pause()
    {
        Wild("StegosaurusA", 8);
        game.Do(static () =>
        {
            foreach (var canister in CraftingData.Instance!.CraftingResourcesAndCraftables.tamingItems) canister.Amount = 0;
        });
        game.Run(2);
        game.Player.Press(Key.Space);
        game.Run(1);
        game.Player.Click("NeedMoreCurrency/Sheet/Answers/Close");
        for (int i = 0; i < 12; i++)
        {
            game.Run(0.5f);
            game.Player.Press(Key.Space);
            Assert.False(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup is NeedMoreCurrencyPopup));
        }
        Assert.Equal("It takes 4 Basic Canisters to tame it", game.Told);
        game.Run(3.5f);
        game.Player.Press(Key.Space);
        Assert.True(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup is NeedMoreCurrencyPopup));
    }

    /// <summary>He reads over it how many canisters it takes.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Whoever_wants_to_tame_one_that_attacks_him_hears_why_he_throws_none(bool isRidden)
    {
        var raptor = game.Do(() => DinoSpawner.SpawnAIDino(Keeping.Wild("VelociraptorA", 1), null, Ahead(12), Quaternion.Identity, true, isOwnedByPlayer: false));
        game.Frames(2);
        game.Do(() =>
        {
            raptor.NPCRidden = isRidden;
            raptor.AI!.StartAttacking(Player, showCutscene: false);
        });
        game.Run(0.3f);
        game.Player.Press(Key.Space);
        Assert.Equal("Nobody tames in a fight. Run away first", game.Told);
    }

    [Fact]
    public void Whoever_clicks_his_saddle_as_he_presses_to_tame_gets_on()
    {
        Ride();
        game.Do(() => Player.DismountInstant());
        Wild("StegosaurusA", 8);
        game.Do(static () => CraftingData.Instance!.CraftingResourcesAndCraftables.tamingItems[0].Amount = 4);
        game.Run(1);
        game.Do(static () =>
        {
            OwnMount.GetOnOrOff();
            Button.SimulatePress();
        });
        Assert.Equal((true, false), game.Do(static () => (Player.MountedDino is not null, TamingStateMachine.instance!.IsRunning)));
    }

    [Fact]
    public void From_the_saddle_one_press_leads_to_the_enemy_and_strikes_him()
    {
        var enemy = Wild("StegosaurusA", 15, 5);
        float health = game.Do(() => enemy.battleEntity!.CurrentHealth);
        Ride();
        game.Player.Press(Key.Space);
        game.Run(0.5f);
        Assert.Equal((true, true), game.Do(() => (Player.targetActionAI.HasTarget, Player.lockedOn)));

        Assert.True(game.Player.RunUntil(() => Player.targetActionAI.performingAction, 5));
        Assert.InRange(game.Do(() => Vector3.Distance(enemy.Object.Position, Player.MountedDino!.Object.Position)), 5, 9);

        game.Run(4);
        Assert.True(game.Do(() => enemy.battleEntity!.CurrentHealth) < health);
        Assert.False(game.Do(() => Player.targetActionAI.HasTarget));
        Assert.Equal((MoveMode.Tank, true), game.Do(() => (Player.joyPawn.moveMode, Player.joyPawn.CanMove)));
    }

    [Fact]
    public void He_gives_up_on_who_runs_as_fast_as_he()
    {
        Ride();
        var prey = Wild("VelociraptorA", 9);
        game.Do(() => Player.MoveToTargetAndPerformAbility(Player.CurrentBattleEntity.BasicAttack!, prey.battleEntity!));
        game.Frames(2);
        Assert.True(game.Do(() => Player.targetActionAI.HasTarget));
        for (int i = 0; i < 390; i++)
        {
            game.Do(() => prey.Object.Position = Player.Object.Position + Player.MountedDino!.Object.Forward * 9);
            game.Frames(1);
        }
        Assert.Equal((false, true), game.Do(() => (Player.targetActionAI.HasTarget, Player.joyPawn.CanMove)));
        Assert.True(game.Player.RunUntil(() => game.Told == "You can't catch up with it", 5));
    }

    [Theory]
    [InlineData("Trex", "StegosaurusA")]
    [InlineData("TriceratopsA", "AnkylosaurusA")]
    [InlineData("VelociraptorA", "BrontosaurusA")]
    public void He_catches_and_bites_who_flees_more_slowly(string mount, string kind)
    {
        var prey = game.Do(() =>
        {
            Player.joyPawn.MoveTo(new(-90, 8, -158));
            Keeping.Saddle(mount, level: 20);
            return DinoSpawner.SpawnAIDino(Keeping.Wild(kind, 2), null, Ahead(16), Player.Object.Rotation, true, isOwnedByPlayer: false);
        });
        game.Run(0.5f);
        float health = prey.battleEntity!.CurrentHealth;
        game.Do(() =>
        {
            prey.AI!.StartFleeing(Player);
            Player.MoveToTargetAndPerformAbility(Player.CurrentBattleEntity.BasicAttack!, prey.battleEntity);
        });
        Assert.True(game.Player.RunUntil(() => prey.battleEntity.CurrentHealth < health, 12));
        Assert.InRange(game.Do(() => Footprint.Of(prey.Object).DistanceTo(Player.MountedDino!.Object.Position) - Footprint.Of(Player.MountedDino.Object).Snout), 0, 3);
    }

    [Fact]
    public void Steering_ends_the_walk_unless_the_player_steered_already()
    {
        Wild("StegosaurusA", 17);
        Ride();
        game.Player.Press(Key.Space);
        game.Player.Hold(Key.W, 0.1f);
        Assert.False(game.Do(() => Player.targetActionAI.HasTarget));

        game.Do(() => Input.Set(Key.W, true));
        game.Run(0.7f);
        game.Player.Press(Key.Space);
        game.Run(0.2f);
        Assert.True(game.Do(() => Player.targetActionAI.HasTarget));
    }

    [Fact]
    public void A_tap_locks_on_an_enemy_until_another_tap_distance_or_death()
    {
        var (one, other) = (Wild("StegosaurusA", 12, -6), Wild("StegosaurusA", 12, 6));
        Ride();
        Tap(one);
        Assert.Equal((true, one.Object), Lock());
        Tap(other);
        Assert.Equal((true, other.Object), Lock());
        Tap(other);
        Assert.Equal((false, null), Lock());

        Tap(one);
        game.Do(() => one.Object.Position = Player.Object.Position - Player.Object.Forward * 21);
        game.Frames(2);
        Assert.Equal((false, null), Lock());

        Tap(other);
        game.Do(() => other.battleEntity!.ApplyDamage(Player.CurrentBattleEntity, 1e6f));
        game.Frames(3);
        Assert.Equal((false, null), Lock());
    }

    [Fact]
    public void When_the_locked_enemy_vanishes_the_next_one_is_found()
    {
        var (one, other) = (Wild("StegosaurusA", 12, -6), Wild("StegosaurusA", 14, 6));
        Ride();
        Tap(one);
        game.Do(one.DestroyDino);
        game.Run(0.2f);
        Assert.Equal((false, other.Object), game.Do(() => (Player.lockedOn, Choice.currentTargettable?.Object)));
    }

    [Fact]
    public void A_heavy_blow_that_was_never_struck_does_not_make_the_light_one_dear()
    {
        Wild("StegosaurusA", 14);
        Ride();
        game.Do(() => Input.Set(Key.Space, true));
        Assert.True(game.Player.RunUntil(() => Player.targetActionAI.HasTarget, 3));
        game.Do(() => Input.Set(Key.Space, false));
        game.Player.Hold(Key.W, 0.1f);

        var ridden = game.Do(() => Player.CurrentBattleEntity);
        game.Do(() => ridden.Stamina = 0.2f);
        Assert.True(game.Do(() => ridden.CanUseAbility(ridden.BasicAttack!)));
    }

    [Fact]
    public void The_button_arrives_in_its_place_even_if_it_begins_to_tremble_on_the_way()
    {
        Ride();
        var first = Wild("StegosaurusA", 12);
        game.Run(1);
        game.Do(first.DestroyDino);
        game.Run(1);
        Wild("StegosaurusA", 12);
        game.Run(2);
        Assert.Equal(0, game.Do(() => Button.Object.LocalPosition.X - Button.chargeFillSprite!.Object.LocalPosition.X), 3f);
    }

    [Fact]
    public void The_view_shows_the_fight_from_the_side_until_the_enemy_lies_there()
    {
        var enemy = Wild("StegosaurusA", 9);
        Ride();
        game.Player.Press(Key.Space);
        game.Run(3);
        Assert.InRange(DegreesFromBehind(), 40, 75);

        game.Do(() => enemy.battleEntity!.ApplyDamage(Player.CurrentBattleEntity, 1e6f));
        game.Run(2);
        Assert.InRange(DegreesFromBehind(), 40, 75);
        game.Run(2.5f);
        Assert.InRange(DegreesFromBehind(), 0, 15);

        float DegreesFromBehind() => game.Do(() => Numbers.Angle(GameCamera.Instance.Object.Forward.x0z(), Player.Object.Forward.x0z()));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_tap_on_one_far_away_leads_up_to_it_also_who_looks_from_above_on_his_way(bool rides, bool looksFromAbove)
    {
        var far = Wild("StegosaurusA", 32);
        if (rides) Ride();
        else game.Run(1);
        Tap(far);
        if (looksFromAbove)
        {
            game.Run(1);
            game.Player.Press(Key.Q);
        }
        Assert.True(game.Player.RunUntil(() => Choice.currentTargettable?.Object == far.Object && !Player.targetActionAI.HasTarget, 12));
        Assert.Equal(rides, game.Do(() => Player.lockedOn));
        Assert.True(game.Do(() => Player.joyPawn.CanMove));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_chooses_one_who_is_nearer_on_his_way_does_not_run_on(bool clicks)
    {
        var (far, near) = (Wild("StegosaurusA", 34, 4), Wild("StegosaurusA", 13, -6));
        Ride();
        Tap(far);
        Assert.Equal(far.Object, game.Do(() => Player.targetActionAI.target?.Transform));
        if (clicks) Tap(near);
        else
        {
            Assert.True(game.Player.RunUntil(() => Choice.targetTransform == near.Object, 2));
            game.Player.Press(Key.Space);
        }
        Assert.NotEqual(far.Object, game.Do(() => Player.targetActionAI.target?.Transform));
        Assert.Equal((true, near.Object), Lock());
    }

    /// <summary>Its collider is wider than its body.</summary>
    [Fact]
    public void What_he_sees_beside_his_waiting_mount_can_be_clicked()
    {
        Ride("Trex");
        var ore = game.Do(() => Objects.All<CraftingResource>().First(static thing => thing.Object.Name.StartsWith("Iron") && thing.Object.IsActive));
        game.Do(() => Player.joyPawn.MoveTo(Stroll.OnGround(ore.Object.Position + new Vector3(0, 0, -3))));
        game.Run(1);
        var mount = game.Do(() => Player.MountedDino!);
        game.Do(static () => Player.Dismount());
        game.Run(3);
        int beside = 0;
        for (int x = 40; x < 1280; x += 40)
            for (int y = 40; y < 720; y += 40)
            {
                Vector2 point = new(x, y);
                bool isBeside = game.Do(() =>
                {
                    var ray = Camera.Main!.RayThrough(point);
                    return Skin.DistanceTo(mount.dinoMeshRenderer!, ray) is null && Hits(ray, mount.clickableColliderTransform!) && Hits(ray, ore.Object);
                });
                if (!isBeside) continue;

                beside++;
                game.Player.Tap(point);
                game.Frames(2);
                Assert.Null(game.Do(static () => ContextWheelManager.Instance!.OpenDinoWheel));
            }
        Assert.NotEqual(0, beside);

        static bool Hits(Ray ray, SceneObject thing) =>
            Physics.Ray(ray.From, ray.Direction, out _, 50, LayerMask.Everything, accepts: collider => collider.Object == thing || collider.Object.Parent == thing);
    }

    [Fact]
    public void Whom_he_has_clicked_on_foot_he_locks_on_from_the_saddle_with_one_click()
    {
        var enemy = Wild("StegosaurusA", 12, 6);
        game.Run(1);
        Tap(enemy);
        Ride();
        game.Run(1);
        Tap(enemy);
        Assert.Equal((true, enemy.Object), Lock());
    }

    /// <summary>The mount's collider is larger than its body, and the enemy stands behind both.</summary>
    [Fact]
    public void One_click_means_either_the_mount_or_the_enemy_behind_it()
    {
        var enemy = Wild("StegosaurusA", 9, 2);
        Ride();
        List<string> meant = [];
        for (float height = 0.5f; height <= 4; height += 0.5f)
        {
            Tap(enemy, height);
            game.Run(0.3f);
            meant.Add(game.Do(static () => $"{(ContextWheelManager.Instance!.OpenDinoWheel is null ? "" : "mount")}{(Player.lockedOn ? "enemy" : "")}"));
            game.Do(static () =>
            {
                ContextWheelManager.Instance!.HideAll();
                LockOnController.Instance!.LockOffTarget();
            });
            game.Run(1.5f);
        }
        Assert.Contains("mount", meant);
        Assert.Contains("enemy", meant);
        Assert.DoesNotContain("mountenemy", meant);
    }

    [Fact]
    public void Choosing_allocates_nothing()
    {
        Wild("StegosaurusA", 12);
        Wild("VelociraptorA", 10, 4);
        Ride();
        game.Run(1);
        Assert.Equal(0, game.Allocates(() => Choice.HandleTarget(Choice.targetFinder!.FindTarget(Player))));
    }

    (bool, SceneObject?) Lock() => game.Do(() => (Player.lockedOn, LockOnController.Instance!.Target));

    void Tap(Dino dino, float height = 2)
    {
        var at = game.Do(() => GameCamera.Instance.Camera.ToScreen(dino.Object.Position + Vector3.UnitY * height));
        game.Player.Tap(new(at.X, at.Y));
        game.Frames(1);
    }
}
