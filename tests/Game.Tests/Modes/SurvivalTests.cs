namespace PexloGames.Tests;

public sealed class SurvivalTests : IDisposable
{
    readonly Match match = new();

    public void Dispose() => match.Dispose();

    GameHost Enter(string name, int kind = 3)
    {
        var game = match.NewPlayer(name, kind);
        match.Travel(game, RoomType.Survival);
        return game;
    }

    static SurvivalPlayer Survivor(GameHost game) => game.Do(() => Game.LocalDinoBattleEntity!.SurvivalPlayer!);

    [Fact]
    public void Hunger_grows_until_somebody_eats()
    {
        var ann = Enter("Ann");
        var survivor = Survivor(ann);
        match.Run(10);
        Assert.InRange(survivor.hungerResource.Value, 80, 90);
        Assert.InRange(survivor.thirstResource.Value, 95, 99);
        Assert.Equal(1, survivor.points);

        ann.Do(() => Game.LocalRider!.joyPawn.Object.Position = Objects.All<Pickup>().First().Object.Position);
        match.RunUntil(() => survivor.hungerResource.Value == 100);
        Assert.Equal(15, ann.Do(() => PickupSpawner.Instance!.GetNumCurrentlySpawnedFood()));

        float health = ann.Do(() => survivor.BattleEntity!.GetHP());
        ann.Do(() => survivor.thirstResource.Value = 0);
        match.Run(3);
        Assert.InRange(health - ann.Do(() => survivor.BattleEntity!.GetHP()), health * 0.01f, health * 0.08f);
    }

    [Fact]
    public void No_call_lies_over_the_open_board()
    {
        var ann = Enter("Ann");
        match.RunUntil(() => ann.Do(static () => MatchCall.Instance!.Showing));
        foreach (float seen in (float[])[1, 0, 1])
        {
            match.Run(0.5f);
            Assert.Equal(seen, ann.Do(static () => MatchCall.Instance!.Object.Get<Widget>()!.alpha));
            ann.Player.Press(Key.Tab);
        }
    }

    [Fact]
    public void The_open_board_shows_how_the_others_play_on()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        match.Run(2);
        ann.Player.Press(Key.Tab);
        match.Run(1);
        Assert.Equal(["You 1", "Bob 1"], Rows());
        bob.Do(static () => Game.LocalDinoBattleEntity!.SurvivalPlayer!.AddPoints(9, networkPointChange: true));
        match.Run(1);
        Assert.Equal(["Bob 10", "You 1"], Rows());
        match.Leave(bob);
        match.Run(1);
        Assert.Equal(["You 1"], Rows());

        string[] Rows() => ann.Do(static () => Objects.First<SurvivalScoreboard>()!.playerScoreGrid.Object.GetAllBelow<PlayerScoreEntry>()
            .Select(static row => $"{row.playerName.text} {row.scoreLabel.text}").ToArray());
    }

    [Fact]
    public void He_is_told_how_to_eat_when_he_can_read_it_and_at_home_nobody_leads()
    {
        var ann = Enter("Ann");
        var leader = ann.Do(static () => Objects.First<SurvivalLeaderUI>()!);
        match.Run(1);
        Assert.False(leader.Showing); // the call stands there, and it's no news that he leads alone
        var bob = Enter("Bob", kind: 5);
        var his = bob.Do(static () => Objects.First<SurvivalLeaderUI>()!);
        match.RunUntil(() => his.Showing); // both have one point, and she had hers first
        Assert.False(leader.Showing);
        var hint = ann.Do(static () => Objects.First<SurvivalUI>()!.tutorialUIHungerLabel);
        ann.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.MenuShop));
        ann.Do(static () => Game.LocalDinoBattleEntity!.SurvivalPlayer!.hungerResource.Value = 20);
        match.Run(1);
        Assert.False(hint.Showing);
        ann.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        match.Run(1);
        Assert.True(hint.Showing);

        bob.Do(static () => Game.LocalDinoBattleEntity!.SurvivalPlayer!.AddPoints(9, networkPointChange: true));
        match.RunUntil(() => leader.Showing);
        Assert.False(hint.Showing); // they stand in the same place
        match.RunUntil(() => !leader.Showing);
        foreach (var game in match.Players)
        {
            game.Do(static () => HabitatManager.Instance.AddDino(CharacterDataContainer.GetCharacterData(7), 1).dinoBlueprint!.PlayAs());
            for (int i = 0; i < 10; i++)
            {
                match.Run(0.1f);
                Assert.False(leader.Showing); // it is still the same player
            }
        }
        ann.Do(static () => Game.LocalDinoBattleEntity!.SurvivalPlayer!.AddPoints(30, networkPointChange: true));
        match.RunUntil(() => leader.Showing);
        match.Travel(ann, RoomType.Normal, SceneNames.BASE_SCENE);
        Assert.False(leader.Showing);
    }

    /// <summary>Also if another one has as many points: of them it is the one who had them first.</summary>
    [Fact]
    public void All_know_who_leads_whoever_comes_falls_changes_his_dinosaur_or_is_lost_for_a_while()
    {
        GameHost ann = Enter("Ann"), bob = Enter("Bob", kind: 5), eve = Enter("Eve", kind: 7);
        Dictionary<GameHost, List<string>> told = match.Players.ToDictionary(static game => game, static _ => new List<string>());
        Listen(14);
        Expect([], ["Ann is in the lead!"], ["Ann is in the lead!"]);

        ann.Do(static () => HabitatManager.Instance.AddDino(CharacterDataContainer.GetCharacterData(7), 1).dinoBlueprint!.PlayAs());
        Listen(2);
        Expect([], [], []);

        Give(bob, 9);
        Listen(11);
        Expect(["Bob is in the lead!"], ["You're in the lead!"], ["Bob is in the lead!"]);
        Give(eve, 9);
        Listen(2);
        Expect([], [], []);

        bob.Line.IsPulled = true;
        match.RunUntil(() => ann.Do(static () => Net.Players.Count == 2));
        Listen(1);
        bob.Line.IsPulled = false;
        match.RunUntil(() => match.Players.All(static game => game.Do(static () => SurvivalPlayer.Ranking.Count() == 3)));
        Listen(10);
        Expect(["Eve is in the lead!"], ["Eve is in the lead!"], ["You're in the lead!"]);

        eve.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(Game.LocalDinoBattleEntity, 1e6f));
        Listen(12);
        Expect(["Bob is in the lead!"], ["You're in the lead!"], []);

        static void Give(GameHost game, int points) => game.Do(() => Game.LocalDinoBattleEntity!.SurvivalPlayer!.AddPoints(points, networkPointChange: true));

        void Listen(float seconds)
        {
            for (int i = 0; i < seconds * 10; i++)
            {
                match.Run(0.1f);
                foreach (var (game, heard) in told)
                    if (game.Do(static () => Objects.First<SurvivalLeaderUI>() is { Showing: true } news ? news.textLabel.text : null) is { } text
                        && heard.LastOrDefault() != text) heard.Add(text);
            }
        }

        void Expect(params string[][] news)
        {
            Assert.Equal(news, match.Players.Select(game => told[game].ToArray()));
            foreach (var heard in told.Values) heard.Clear();
        }
    }

    [Fact]
    public void Who_has_fallen_is_not_told_later_who_took_the_lead_meanwhile()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        match.Run(8);
        var (hers, leader) = (Match.OwnFighter(ann), ann.Do(static () => Objects.First<SurvivalLeaderUI>()!));
        ann.Do(() => hers.ApplyDamage(hers, 100000));
        match.Run(1);
        bob.Do(static () => Game.LocalDinoBattleEntity!.SurvivalPlayer!.AddPoints(9, networkPointChange: true));
        match.RunUntil(() => ann.Do(() => !hers.IsDead));
        for (int i = 0; i < 20; i++)
        {
            match.Run(0.3f);
            Assert.False(leader.Showing);
        }
    }

    [Fact]
    public void Whoever_is_left_leads_and_who_is_alone_in_the_next_room_is_not_told_so()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        match.Run(8);
        bob.Do(static () => Game.LocalDinoBattleEntity!.SurvivalPlayer!.AddPoints(9, networkPointChange: true));
        match.RunUntil(() => ann.Do(static () => Objects.First<SurvivalLeaderUI>()!.Showing));
        ann.Player.Press(Key.Tab);
        match.Run(0.5f);
        Assert.False(ann.Do(static () => Objects.First<SurvivalLeaderUI>()!.Showing)); // it would cover the scores
        match.Leave(bob);
        match.Run(1);
        Assert.False(ann.Do(static () => Objects.First<SurvivalLeaderUI>()!.Showing));
        ann.Player.Press(Key.Tab);
        match.RunUntil(() => ann.Do(static () => Objects.First<SurvivalLeaderUI>() is { Showing: true, textLabel.text: "You're in the lead!" }));

        match.Travel(ann, RoomType.Survival, SceneNames.BASE_SCENE);
        for (int i = 0; i < 30; i++)
        {
            match.Run(0.3f);
            Assert.False(ann.Do(static () => Objects.First<SurvivalLeaderUI>()!.Showing));
        }
    }

    [Fact]
    public void Who_comes_out_of_a_fight_sees_the_others()
    {
        var ann = match.NewPlayer("Ann");
        ann.Do(static () => Game.LocalDinoBattleEntity!.SetInCombat(true));
        Assert.True(ann.Do(static () => NetPlayersManager.instance!.IsHidingOtherPlayers));
        match.Travel(ann, RoomType.Survival);
        match.Run(1);
        Assert.False(ann.Do(static () => NetPlayersManager.instance!.IsHidingOtherPlayers));
    }

    [Fact]
    public void Who_arrives_first_neither_sees_nor_hurts_the_other_before_he_is_there()
    {
        var (ann, bob) = (match.NewPlayer("Ann"), match.NewPlayer("Bob", kind: 5));
        bob.Do(static () => Game.LocalRider!.battleEntity.SpawnCompanion(CompanionManager.LoadCompanionPrefab("Pip"), null));
        ann.Do(static () => Game.LocalDinoBattleEntity!.SetInCombat(true)); // in the story, a fight hides all others
        ann.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Survival));
        match.Run(1);
        bob.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Survival));
        match.RunUntil(() => ann.Do(static () => !SceneLoader.loadingScene));
        match.Run(0.3f);
        Assert.True(bob.Do(static () => SceneLoader.loadingScene));
        var his = Match.OwnFighter(bob);
        var copy = Match.Copy(his, ann).Object;
        Assert.Equal(((int)Layers.Invisible, true), (copy.Layer, ann.Do(IsCompanionHidden)));
        bob.Do(() => his.ApplyDamage(null, 500));
        match.RunUntil(() => bob.Do(static () => !SceneLoader.loadingScene));
        match.Run(0.3f);
        Assert.NotEqual((int)Layers.Invisible, copy.Layer);
        Assert.False(ann.Do(IsCompanionHidden));
        Assert.Equal(his.GetMaxHP(), his.GetHP());

        static bool IsCompanionHidden() => Objects.All<Companion>().Single().Object.IsHidden;
    }

    [Fact]
    public void Who_comes_home_and_is_hunted_long_stays_in_his_fight()
    {
        var ann = match.NewPlayer("Ann");
        ann.Do(static () => ((PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!).SetIsSaddled(true));
        match.Travel(ann, RoomType.Survival);
        match.Run(1);
        match.Travel(ann, RoomType.Normal, SceneNames.BASE_SCENE);
        bool Fights() => ann.Do(static () => Game.LocalDinoBattleEntity!.InCombat);
        ann.Do(static () => Game.LocalDinoBattleEntity!.AddTargetter(new("Hunter")));
        match.Run(14);
        Assert.True(Fights());
    }

    [Fact]
    public void Who_changes_his_dinosaur_stays_as_hungry_and_keeps_his_points_until_he_dies_or_goes_home()
    {
        var ann = Enter("Ann");
        (float Hunger, float Thirst, int Points) State() => (Survivor(ann).hungerResource.Value, Survivor(ann).thirstResource.Value, Survivor(ann).points);
        void Ride(int kind)
        {
            ann.Do(() =>
            {
                var record = HabitatManager.Instance.AddDino(CharacterDataContainer.GetCharacterData(kind), 1).dinoBlueprint!;
                record.PlayAs();
            });
            match.Run(0.2f);
        }

        match.Run(0.2f);
        ann.Do(() =>
        {
            var survivor = Game.LocalDinoBattleEntity!.SurvivalPlayer!;
            (survivor.hungerResource.Value, survivor.thirstResource.Value) = (40, 60);
            survivor.AddPoints(7, networkPointChange: true);
        });
        var before = State();
        Ride(5);
        Assert.Equal(before, State());

        ann.Do(() => Game.LocalDinoBattleEntity!.Die(null, 0));
        match.RunUntil(() => !Survivor(ann).IsDead);
        match.Run(0.2f);
        Assert.Equal((100, 100, 1), State());

        match.Travel(ann, RoomType.Normal, SceneNames.BASE_SCENE);
        Ride(7);
        match.Travel(ann, RoomType.Survival);
        match.Run(0.2f);
        Assert.Equal((100, 100, 1), State());
    }

    [Theory]
    [InlineData(0.5f), InlineData(4)]
    public void Who_gets_another_dinosaur_while_his_own_lies_dead_goes_on_with_it_after_his_results(float secondsAfterFall)
    {
        var ann = Enter("Ann");
        match.Run(1);
        ann.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(null, 1e6f));
        match.Run(secondsAfterFall);
        ann.Do(static () => Keeping.Give("StegosaurusA").PlayAs());
        match.RunUntil(() => ann.Do(static () => GameManager.Instance!.survivalUI.Showing));
        match.RunUntil(() => ann.Do(static () => GameManager.Instance is { survivalUI.Showing: false, IsPlayerBeaten: false }));
        var place = ann.Do(static () => Game.LocalRider!.Object.Position);
        ann.Player.Hold(Key.W, 1);
        Assert.InRange(Vector3.Distance(place, ann.Do(static () => Game.LocalRider!.Object.Position)), 2, 20);
    }

    [Fact]
    public void Prey_brings_points_and_a_death_turns_them_into_food()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        match.Run(2);
        var (hers, his) = (Survivor(ann), Survivor(bob));
        bob.Do(() => his.AddPoints(9, networkPointChange: true));
        match.Run(0.2f);
        var orb = bob.Do(static () => Objects.First<PointsOrb>()!);
        bob.Do(static () => Screen.Resize(1280, 1000)); // on its way to the counter
        match.Run(1);
        Assert.Equal((false, bob.Do(static () => Objects.First<SurvivalUI>()!.orbEndPosition.Position.AsVector2())), (orb.IsActive, orb.Object.Position.AsVector2()));
        var copy = ann.Do(() => NetView.Find(his.netView!.ViewId)!.Object.Get<SurvivalPlayer>()!);
        Assert.Equal((10, copy), (copy.points, ann.Do(() => SurvivalPlayer.leadingSurvivalPlayer)));

        int food = bob.Do(() => SupplyContainer.Instance.Meat.Amount), before = hers.points;
        bob.Do(() => his.BattleEntity!.ApplyDamage(Match.Copy(Match.OwnFighter(ann), bob), 100000));
        match.Run(1);
        Assert.Equal(before + 5, hers.points);
        Assert.Equal(food + 50, bob.Do(() => SupplyContainer.Instance.Meat.Amount));

        match.RunUntil(() => bob.Do(() => !his.IsDead));
        match.Run(2);
        Assert.Equal((1, his.BattleEntity!.GetMaxHP()), (his.points, bob.Do(() => his.BattleEntity!.GetHP())));

        ann.Do(() => hers.BattleEntity!.ApplyDamage(Match.Copy(his.BattleEntity!, ann), 100000));
        bob.Do(() => his.BattleEntity!.ApplyDamage(Match.Copy(hers.BattleEntity!, bob), 100000));
        match.Run(1);
        Assert.Equal((0, 0), (hers.points, his.points)); // the fallen do not lead
    }

    [Theory]
    [InlineData("Base", -20, 15)] // a lake
    [InlineData("Jungle", -42, -221)] // a brook
    [InlineData("Jungle", 25, -100)] // a river
    [InlineData("Jungle", 92, -34)] // a river, and other water a little nearer, behind a cliff
    [InlineData("Snow", -44, 68)] // a hole in the ice
    public void The_button_leads_to_the_water_and_the_dinosaur_drinks_until_it_is_steered(string area, float x, float z)
    {
        var ann = match.NewPlayer("Ann");
        match.Travel(ann, RoomType.Survival, "Assets/_SCENES/Environment/" + area);
        var survivor = Survivor(ann);
        ann.Do(() => Game.LocalRider!.joyPawn.MoveTo(new(x, Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(new(x, 0, z)), z)));
        match.Run(2);
        ann.Do(() => survivor.thirstResource.Value = 20);
        ann.Player.Press(Key.Space);
        match.RunUntil(() => survivor.thirstResource.Value > 30);
        ann.Do(() =>
        {
            var mouth = survivor.BattleEntity!.RigPoint(Point.Mouth).Position;
            var water = (TargettableWater)Game.LocalRider!.riderTargettingController.currentTargettable!;
            Assert.InRange(((water.NearestVertexTo(mouth) - mouth) with { Y = 0 }).Length(), 0, 1.5f);
            Assert.InRange(((mouth - new Vector3(x, 0, z)) with { Y = 0 }).Length(), 0, 40);
            Assert.DoesNotContain(Objects.All<UIFollowTarget>(), sign => sign.target == water.Transform); // it would lie on the dinosaur
        });

        ann.Player.Hold(Key.S, 0.2f);
        Assert.False(survivor.IsDrinking);

        if (area != "Base") return;

        // A tap on the lake beside him locks on to it, the next one lets go.
        foreach (bool isLocked in (bool[])[true, false])
        {
            var at = ann.Do(() =>
            {
                var water = Objects.All<TargettableWater>().MinBy(one => Vector3.Distance(one.TargetPosition, Game.LocalRider!.Object.Position))!;
                var way = ((water.TargetPosition - Game.LocalRider!.Object.Position) with { Y = 0 }).Normalised();
                return GameCamera.Instance.Camera.ToScreen(water.TargetPosition + way * 8 + Vector3.Cross(way, Vector3.UnitY) * 7);
            });
            ann.Player.Tap(new(at.X, at.Y));
            match.Run(0.1f);
            Assert.Equal(isLocked, ann.Do(() => Game.LocalRider!.lockedOn));
        }
    }

    [Theory]
    [InlineData(15, 10, true, "meat")]
    [InlineData(0, 0, true, "meat")]
    [InlineData(15, 10, false, "img_water")]
    public void Water_comes_before_food_only_where_some_is_near(float hunger, float thirst, bool isFarFromWater, string offered)
    {
        var ann = match.NewPlayer("Ann");
        match.Travel(ann, RoomType.Survival, "Assets/_SCENES/Environment/Snow");
        var survivor = Survivor(ann);
        ann.Do(() =>
        {
            var hole = new Vector3(-44, 0, 68);
            var place = isFarFromWater ? Objects.All<TargettableFood>().Select(static food => food.Object.Position + new Vector3(10, 0, 0)).MaxBy(at => Vector3.Distance(at, hole)) : hole;
            Game.LocalRider!.joyPawn.MoveTo(place with { Y = Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(place) });
            (survivor.hungerResource.Value, survivor.thirstResource.Value) = (hunger, thirst);
        });
        match.Run(1);
        Assert.Equal(offered, ann.Do(static () => Game.LocalRider!.riderTargettingController.currentTargettable?.ActionSprite));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_is_bitten_or_clicks_an_enemy_while_he_drinks_can_strike_at_once(bool isBitten)
    {
        var (ann, bob) = (match.NewPlayer("Ann"), match.NewPlayer("Bob", kind: 5));
        foreach (var game in match.Players) match.Travel(game, RoomType.Survival, SceneNames.BASE_SCENE);
        var (survivor, hers, his) = (Survivor(ann), Match.OwnFighter(ann), Match.OwnFighter(bob));
        ann.Do(() => Game.LocalRider!.joyPawn.MoveTo(new(-20, Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(new(-20, 0, 15)), 15)));
        match.Run(2);
        ann.Do(() => survivor.thirstResource.Value = 20);
        ann.Player.Press(Key.Space);
        match.RunUntil(() => survivor.IsDrinking);
        bob.Do(() => Game.LocalRider!.joyPawn.MoveTo(Match.Copy(hers, bob).Object.PointToWorld(isBitten ? new(0, 0, -7) : new(9, 0, 4))));
        ann.Do(() => survivor.BattleEntity!.ApplyDamage(hers, 10)); // from hunger
        match.Run(1);
        Assert.True(survivor.IsDrinking);

        if (isBitten)
        {
            bob.Do(() => his.UseBasicAttack(Match.Copy(hers, bob)));
            match.RunUntil(() => ann.Do(() => hers.LastAttackedBy != hers));
        }
        else
        {
            var at = ann.Do(() => GameCamera.Instance.Camera.ToScreen(Match.Copy(his, ann).RigPoint(Point.Center).Position));
            ann.Player.Tap(new(at.X, at.Y));
        }
        match.Run(0.5f);
        float before = his.GetHP();
        ann.Player.Press(Key.Space);
        match.Run(4);
        Assert.InRange(his.GetHP(), 1, before - 1);
    }

    [Theory]
    [InlineData("Base", -20, 15)]
    [InlineData("Jungle", 25, -100)]
    [InlineData("Snow", -44, 68)]
    public void Who_has_drunk_enough_and_is_hungry_is_led_to_food(string area, float x, float z)
    {
        var ann = match.NewPlayer("Ann");
        match.Travel(ann, RoomType.Survival, "Assets/_SCENES/Environment/" + area);
        ann.SendHerdsAway();
        var survivor = Survivor(ann);
        ann.Do(() => Game.LocalRider!.joyPawn.MoveTo(new(x, Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(new(x, 0, z)), z)));
        match.Run(2);
        ann.Do(() => survivor.thirstResource.Value = 80);
        ann.Player.Press(Key.Space);
        match.RunUntil(() => survivor.IsDrinking);
        ann.Do(() => survivor.hungerResource.Value = 50);
        match.RunUntil(() => !survivor.IsDrinking);
        for (int way = 0; way < 4 && survivor.hungerResource.Value < 50; way++)
        {
            match.Run(0.5f);
            ann.Player.Press(Key.Space);
            match.RunUntil(() => !ann.Do(() => Game.LocalRider!.targetActionAI.HasTarget));
        }
        Assert.True(survivor.hungerResource.Value > 50);
    }

    [Theory]
    [InlineData(10, 70, "meat")]
    [InlineData(10, 30, ActionButton.DRINK_SPRITE_NAME)]
    [InlineData(60, 70, ActionButton.DRINK_SPRITE_NAME)]
    public void Beside_water_who_starves_is_led_to_food_unless_he_is_thirsty_too(float food, float water, string button)
    {
        var ann = match.NewPlayer("Ann");
        match.Travel(ann, RoomType.Survival, SceneNames.BASE_SCENE);
        var survivor = Survivor(ann);
        ann.Do(() =>
        {
            Game.LocalRider!.joyPawn.MoveTo(new(-20, Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(new(-20, 0, 15)), 15));
            (survivor.hungerResource.Value, survivor.thirstResource.Value) = (food, water);
        });
        match.Run(2);
        Assert.Equal(button, ann.Do(() => Game.LocalRider!.riderTargettingController.currentTargettable?.ActionSprite));
    }

    [Theory]
    [InlineData(0), InlineData(3.5f), InlineData(5.5f)]
    public void A_dinosaur_with_its_back_to_the_water_turns_round_to_drink(float further)
    {
        var ann = match.NewPlayer("Ann");
        match.Travel(ann, RoomType.Survival, SceneNames.BASE_SCENE);
        var survivor = Survivor(ann);
        var pawn = ann.Do(() => Game.LocalRider!.joyPawn);
        ann.Do(() => pawn.MoveTo(new(-20, Terrain.Active!.Object.Position.Y + Terrain.Active.HeightAt(new(-20, 0, 15)), 15)));
        match.Run(2);
        ann.Player.Press(Key.Space);
        match.RunUntil(() => survivor.IsDrinking);
        var atWater = ann.Do(() => pawn.Object.Forward);
        ann.Do(() =>
        {
            Game.LocalRider!.targetActionAI.Cancel();
            if (further > 0) pawn.MoveTo(Stroll.OnGround(pawn.Object.Position + atWater * further));
            pawn.Object.Rotation = Turn.Yaw(180) * pawn.Object.Rotation;
            survivor.thirstResource.Value = 20;
        });
        match.Run(1);

        ann.Player.Press(Key.Space);
        match.RunUntil(() => survivor.thirstResource.Value > 30);

        Assert.InRange(ann.Do(() => Numbers.Angle(atWater, pawn.Object.Forward)), 0, 45);
    }

    [Fact]
    public void A_lost_connection_costs_neither_food_nor_points()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        var his = Survivor(bob);
        match.Run(1);
        Assert.Equal([1, 1], ann.Do(() => SurvivalPlayer.All.Select(player => player.points).ToArray()));
        static string[] Ranking(GameHost game) => game.Do(static () => SurvivalPlayer.Ranking.Select(static player => player.NickName).ToArray());
        Assert.Equal(["Ann", "Bob"], Ranking(ann));
        Assert.Equal(["Ann", "Bob"], Ranking(bob));

        bob.Line.IsPulled = true;
        match.RunUntil(() => bob.Do(() => !Net.InRoom));
        float hunger = his.hungerResource.Value;
        match.Run(4);
        Assert.Equal(hunger, his.hungerResource.Value);

        bob.Line.IsPulled = false;
        match.RunUntil(() => bob.Do(() => Net.InRoom));
        match.Run(1);
        Assert.Equal([1, 1], ann.Do(() => SurvivalPlayer.All.Select(player => player.points).ToArray()));
        Assert.Equal(Ranking(ann), Ranking(bob));
    }

    [Fact]
    public void Who_strikes_where_nobody_is_reads_so()
    {
        var ann = Enter("Ann");
        ann.Do(static () => Array.ForEach([.. Objects.All<Pickup>()], static food => Objects.Destroy(food.Object)));
        ann.Do(static () => Array.ForEach([.. Objects.All<TargettableWater>()], static water => Objects.Destroy(water)));
        match.Run(1);
        ann.Player.Press(Key.Space);
        Assert.Equal("No enemy is near enough for that", ann.Told);
    }

    [Theory]
    [InlineData(90, 8, "Your dinosaur isn't hungry yet")]
    [InlineData(30, 8, "")]
    [InlineData(30, 30, "")]
    public void Whoever_clicks_food_eats_it_or_is_told_why_not(float hunger, float ahead, string answer)
    {
        var ann = match.NewPlayer("Ann");
        match.Travel(ann, RoomType.Survival, SceneNames.SNOW_SCENE);
        ann.SendHerdsAway();
        var food = ann.Do(() =>
        {
            var found = Objects.First<TargettableFood>()!;
            PlayerSpawner.instance!.MovePlayerToPosition(new("Beside it") { Position = found.Object.Position - new Vector3(5, 0, ahead) });
            return found;
        });
        match.Run(1);
        ann.Do(() => Survivor(ann).hungerResource.Value = hunger);
        var at = ann.Do(() => GameCamera.Instance.Camera.ToScreen(food.Object.Position + Vector3.UnitY));
        ann.Player.Tap(new(at.X, at.Y));
        match.Run(0.1f);
        Assert.Equal(answer, ann.Told);
        if (answer == "")
        {
            match.RunUntil(() => !food.IsAlive);
            return;
        }
        ann.Do(Tell.Nothing);
        ann.Player.Press(Key.Space);
        Assert.Equal(answer, ann.Told);
    }

    [Theory]
    [InlineData("VelociraptorA", 1), InlineData("StegosaurusA", 1), InlineData("BrontosaurusA", 3), InlineData("PteranodonA", 3)]
    public void A_name_stands_just_over_the_body_in_his_own_game_and_in_that_of_others(string kind, int evolution)
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob"));
        ann.Do(() => Keeping.Give(kind, evolution).PlayAs());
        match.Run(2);
        var own = Match.OwnFighter(ann);
        float gap = ann.Do(() =>
        {
            var top = own.Object.Position + Vector3.UnitY * own.Dino!.dinoMeshRenderer!.mesh!.Bounds.Max.Y;
            return own.Overlay.Object.Position.Y - UIFramework.Instance!.uiCamera!.FromViewport(GameCamera.Instance.Camera.ToViewport(top)).Y;
        });
        Assert.InRange(gap, 10, 75);
        var copy = Match.Copy(own, bob);
        Assert.Equal(own.SignHeight, bob.Do(() => copy.SignHeight));
    }

    [Fact]
    public void Results_that_another_window_has_ended_do_not_come_back_to_stay()
    {
        var ann = Enter("Ann");
        var (fighter, results, other) = ann.Do(() => (Game.LocalDinoBattleEntity!, GameManager.Instance!.survivalUI, Objects.First<DisconnectedPopup>()!));
        ann.Do(() => fighter.ApplyDamage(fighter, 100000));
        match.RunUntil(() => results.Showing);
        match.Run(3.7f); // the trophy is swinging
        ann.Do(other.Show);
        match.Run(1);
        ann.Do(other.Hide);
        match.Run(12);
        Assert.Equal((false, null), ann.Do(() => (fighter.IsDead, MainSceneUIManager.Instance!.CurrentPopup)));

        ann.Do(() => results.PlaySequence(1, 5));
        Assert.Equal(Quaternion.Identity, ann.Do(() => results.survivalPointsSprite.Object.LocalRotation));
    }

    [Theory]
    [InlineData(RoomType.Normal), InlineData(RoomType.TeamPvP), InlineData(RoomType.Survival)]
    public void Who_falls_in_the_moment_of_leaving_is_up_again_where_he_arrives(RoomType next)
    {
        var ann = Enter("Ann");
        ann.Do(() =>
        {
            HabitatManager.Instance.GetAllInhabitants()[0].SetIsSaddled(true); // or he would go home on foot
            SceneLoader.PrepareAndLoadNewScene(new(SceneNames.BASE_SCENE), next);
        });
        match.Run(0.1f);
        ann.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(null, 1e6f));
        match.RunUntil(() => ann.Do(static () => !SceneLoader.loadingScene));
        match.Run(6);
        Assert.Equal((false, false, true, false), ann.Do(static () => (Game.LocalRider!.CurrentBattleEntity.IsDead, GameManager.Instance!.IsPlayerBeaten,
            GameManager.Instance.joypawnInputController.InputEnabled, GameManager.Instance.survivalUI.Showing)));
    }

    [Fact]
    public void The_view_stays_above_the_fallen_until_he_has_seen_his_results()
    {
        var ann = Enter("Ann");
        int had = ann.Do(static () => SupplyContainer.Instance.Meat.Amount);
        var (fighter, results, film) = ann.Do(() => (Game.LocalDinoBattleEntity!, GameManager.Instance!.survivalUI,
            GameManager.Instance!.cutsceneSequenceManager.cutsceneCamera));
        match.Run(1); // brings him a point, which is worth five food
        ann.Do(() => fighter.ApplyDamage(fighter, 100000));
        match.RunUntil(() => results.Showing);
        match.Run(1);
        Assert.Equal($"{had}", Purse());

        bool leftEarly = false;
        match.RunUntil(() =>
        {
            leftEarly |= results.Showing && !film.Enabled;
            return !results.Showing;
        });
        Assert.False(leftEarly);
        Assert.Equal($"{had + 5}", Purse());

        match.Run(3);
        Assert.Equal((false, false, ViewNames.Follow), ann.Do(() => (film.Enabled, fighter.IsDead, MainSceneUIManager.Instance!.CurrentViewName)));

        string Purse() => ann.Do(() => results.foodSupplyLabel!.numberDisplayLabel.Object.Get<Label>()!.text);
    }

    [Fact]
    public void A_master_who_does_nothing_does_not_keep_the_food()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        match.Run(1);
        ann.Do(static () => Net.IsPaused = true); // her line is fine, but she answers nobody
        bob.Do(static () => Game.LocalRider!.joyPawn.Object.Position = Objects.All<Pickup>().First().Object.Position);
        match.RunUntil(() => bob.Do(static () => Net.IsMaster));
        match.Run(1);
        Assert.InRange(bob.Do(static () => Objects.All<Pickup>().Count()), 10, 16);
    }

    /// <param name="next">The next master: the old one looks at another window. Null if she leaves.</param>
    [Theory]
    [InlineData("Bob")]
    [InlineData("Cid")]
    [InlineData(null)]
    public void Who_walks_to_food_gets_there_when_another_becomes_master(string? next)
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        Enter("Cid", kind: 7);
        var survivor = Survivor(bob);
        bob.SendHerdsAway();
        bob.Do(() =>
        {
            var food = Objects.All<TargettableFood>().First().Object.Position;
            Game.LocalRider!.joyPawn.MoveTo(Stroll.OnGround(food + new Vector3(20, 0, 0)));
            survivor.hungerResource.Value = 40;
        });
        match.Run(1);
        bob.Player.Press(Key.Space);
        match.Run(0.7f);
        Assert.True(bob.Do(static () => Game.LocalRider!.targetActionAI.target is TargettableFood));

        if (next is null) match.Leave(ann);
        else ann.Do(() => Net.SetMaster(Net.Players.Single(player => player.Name == next)));
        match.Run(8);
        Assert.InRange(survivor.hungerResource.Value, 50, 100);
    }

    [Fact]
    public void Food_lies_about_whoever_is_master()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        match.Run(2);
        Assert.Equal((16, 16), bob.Do(() => (Objects.All<Pickup>().Count(), PickupSpawner.Instance!.GetNumCurrentlySpawnedFood())));

        match.Leave(ann);
        match.RunUntil(() => bob.Do(() => Net.IsMaster));
        match.Run(1);
        Assert.Equal((16, 16), bob.Do(() => (Objects.All<Pickup>().Count(), PickupSpawner.Instance!.GetNumCurrentlySpawnedFood())));
        match.Travel(bob, RoomType.Normal, SceneNames.BASE_SCENE);
        Assert.Empty(bob.Do(() => Objects.All<Pickup>().ToArray()));
    }

    [Fact]
    public void Food_lies_about_however_often_the_master_changes()
    {
        GameHost[] games = [Enter("Ann"), Enter("Bob", kind: 5), Enter("Cid", kind: 7)];
        for (int i = 0; i < 7; i++)
        {
            match.Run(1);
            string next = i % 2 == 0 ? "Bob" : "Ann";
            games[i % 2].Do(() => Net.SetMaster(Net.Players.Single(player => player.Name == next)));
        }
        match.Run(2);
        Assert.Equal([16, 16, 16], games.Select(static game => game.Do(static () => Objects.All<Pickup>().Count())));
    }
}
