using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class HealingTests
{
    [Fact]
    public void Medicine_heals_the_ridden_dinosaur_and_is_used_up()
    {
        using var game = GameHost.InBase();
        var (dino, record) = Ride(game);
        var medicine = game.Do(() => DinoHealer.Medicines[0]);
        int had = medicine.Amount;
        Assert.True(had > 0);

        game.Player.Press(Key.Digit4);
        Assert.Equal(had, medicine.Amount); // it is in good health

        game.Do(() => record.CurrentHealth = 1);
        game.Player.Press(Key.Digit4);
        Assert.Equal(had - 1, medicine.Amount);
        Assert.Equal(1 + MathF.Round(0.8f * record.Stats.TotalHealth), record.CurrentHealth, 1f);

        game.Player.Press(Key.Digit4); // too soon
        Assert.Equal(had - 1, medicine.Amount);

        // Simpler medicine does half as much, better medicine twice.
        game.Do(() => record.CurrentEvolutionLevel = 2);
        Assert.Equal(0.4f, game.Do(() => DinoHealer.GetHealingAmount(0, record)) / record.Stats.TotalHealth, 0.001f);
        Assert.Equal(1.6f, game.Do(() => DinoHealer.GetHealingAmount(2, record)) / record.Stats.TotalHealth, 0.001f);
        Assert.True(dino.IsAlive);
    }

    [Fact]
    public void The_buttons_tell_what_a_dose_is_now_also_after_meals_and_an_evolution()
    {
        using var game = GameHost.InBase();
        var record = AddHurtDino(game);
        game.Do(static () =>
        {
            foreach (var medicine in DinoHealer.Medicines[..^1]) medicine.Amount = 2;
            MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex);
        });
        game.Run(1);
        game.Do(static () => Objects.First<DinoHealingGridAnimation>()!.Toggle());
        game.Run(1);
        game.Player.Click("Master MedkitButton");
        game.Run(0.2f);
        Assert.Equal("You need more research to make this", game.Told);

        game.Do(() => record.experienceBasedLeveller.IncreaseLevel());
        game.Do(() => Assert.Equal($"+{Terms.Number(DinoHealer.GetHealingAmount(0, record))}HP", Objects.First<HealingUI>()!.primaryMedicineButton.healingAmountLabel.text));

        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        var (_, ridden) = Ride(game);
        game.Do(() => ridden.Evolve(1));
        game.Frames(2);
        game.Do(static () => Assert.Equal(DinoHealer.Medicines[1].SpriteName, Objects.First<QuickHealController>()!.dinoMedkitUI.medkitSprite.sprite));
    }

    [Fact]
    public void One_that_has_no_health_left_when_the_game_ends_can_be_healed_at_home()
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            StorySteps.GoTo(game, "Drive off raptors"); // before his first ride, it would wait by the road
            var record = AddHurtDino(game);
            game.Do(() => record.Ride());
            game.Run(1);
            game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(Game.LocalDinoBattleEntity, 100_000));
            game.Run(1);
        }
        using (var game = GameHost.InBase(saves: saves))
        {
            game.Run(2);
            game.Do(static () =>
            {
                var home = HabitatManager.Instance.builtHabitatsInScene[0].Dinos[0];
                Assert.True(DinoHealer.Instance!.HealDino(home, DinoHealer.Medicines[0]));
                Assert.False(home.Dead);
            });
        }
    }

    [Theory]
    [InlineData("Stop the strange riders")]
    [InlineData("Chase the newcomers out of the hay")] // nothing for young dinosaurs comes with it
    public void Whoever_has_lost_a_fight_of_the_story_gets_medicine_again_once_for_each_defeat_also_after_a_new_start(string task)
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.InBase(saves: saves))
        {
            StorySteps.GoTo(game, task);
            StorySteps.HearOut(game);
            StorySteps.Ride(game, "TriceratopsA");
            Assert.False(IsHelped(game)); // he has only used it up

            Lose(game);
            Assert.True(IsHelped(game));
            Assert.False(IsHelped(game));
            Lose(game);
        }
        using (var game = GameHost.InBase(saves: saves))
        {
            StorySteps.Ride(game, "TriceratopsA");
            game.Do(static () => Game.LocalDinoBattleEntity!.SetInCombat(true));
            Assert.False(IsHelped(game));
            game.Do(static () => Game.LocalDinoBattleEntity!.SetInCombat(false));
            Assert.True(IsHelped(game));
            Assert.False(IsHelped(game));
        }
        using (var game = GameHost.InBase(saves: saves)) Assert.Equal(0, game.Do(static () => DinoHealer.Medicines[0].Amount)); // nor does a new start bring any

        static void Lose(GameHost game)
        {
            if (game.Do(static () => Game.CurrentMountedDino is null)) StorySteps.Ride(game, "TriceratopsA");
            game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(StorySteps.Placed[0].Get<BattleEntity>()!, 100_000));
            Assert.True(game.Player.RunUntil(static () => Game.CurrentMountedDino is null, 30));
            game.Run(1);
        }

        static bool IsHelped(GameHost game) => game.Do(static () =>
        {
            var medicine = DinoHealer.Medicines[0];
            medicine.UseSupply(medicine.Amount);
            Assert.False(DinoHealer.Instance!.HealDino(HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/TriceratopsA")!, 1), medicine));
            int given = medicine.Amount;
            medicine.UseSupply(medicine.Amount);
            MainSceneUIManager.Instance!.ClearAllPopups();
            return given > 0;
        });
    }

    [Theory]
    [InlineData("Send the witnesses home", 2)]
    [InlineData("Stop the strange riders", 2)]
    public void Whoever_heals_his_dinosaur_with_the_last_medicine_after_a_defeat_does_not_come_back_without_any(string task, int expected)
    {
        using var game = GameHost.InBase();
        StorySteps.GoTo(game, task);
        StorySteps.HearOut(game);
        StorySteps.Ride(game, "TriceratopsA");
        game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(StorySteps.Placed[0].Get<BattleEntity>()!, 100_000));
        Assert.True(game.Player.RunUntil(static () => Game.CurrentMountedDino is null, 30));
        game.Run(1);
        Assert.Equal(expected, game.Do(static () =>
        {
            var medicine = DinoHealer.Medicines[0];
            medicine.Amount = 1;
            Assert.True(DinoHealer.Instance!.HealDino(HabitatManager.Instance.builtHabitatsInScene.SelectMany(static home => home.Dinos).First(static dino => dino.HealthNotFull()), medicine));
            return medicine.Amount;
        }));
    }

    [Theory]
    [InlineData(500, 600, 167)]
    [InlineData(500, 10, 3)]
    [InlineData(15250, 10, 5)]
    [InlineData(30000, 72000, 30000)]
    public void Big_dinosaurs_recover_more_slowly(float health, float seconds, int expected) => Assert.Equal(expected, HPRegen.PerTime(health, seconds));

    [Fact]
    public void A_hurt_dinosaur_lies_at_home_until_the_player_gives_it_medicine_on_its_page()
    {
        using var game = GameHost.InBase();
        var record = AddHurtDino(game);
        var dino = game.Do(() => HabitatManager.Instance.builtHabitatsInScene[0].Dinos[0]);
        game.Do(dino.EnableTamedDinoAI);
        Assert.Equal(DinoAIState.Injured, dino.AI!.aiState);

        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex));
        game.Run(1);
        game.Player.Click("DinoIndexPage/Place/Middle/Paper/Window/Healing/Chosen");
        game.Run(1);
        Assert.Equal(0.9f, record.HealthAsPercent, 0.01f);
        Assert.Equal(DinoAIState.Patrolling, dino.AI.aiState);
    }

    [Fact]
    public void Dinosaurs_recover_at_home_also_while_the_game_is_closed_but_not_outside()
    {
        using var game = GameHost.InBase();
        SetClock clock = new(new(2030, 1, 1, 12, 0, 0));
        game.Do(() =>
        {
            TimeProvider.Instance = clock;
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(3);
        });
        var record = AddHurtDino(game);
        float total = record.Stats.TotalHealth, had = record.CurrentHealth;

        game.Run(21);
        Assert.Equal(had + 2 * HPRegen.PerTick(total), record.CurrentHealth);

        had = record.CurrentHealth;
        game.Do(() => App.Pause(true));
        clock.Time = clock.Time.AddMinutes(5);
        game.Do(() => App.Pause(false));
        Assert.Equal(had + HPRegen.PerTime(total, 300), record.CurrentHealth);

        had = record.CurrentHealth;
        game.Do(() => record.PlayAs());
        game.Run(1);
        clock.Time = clock.Time.AddMinutes(5);
        game.Do(() => HabitatManager.Instance.ReturnToHabitat(Game.CurrentMountedDino!));
        game.Run(1);
        Assert.Equal(had + 1, game.Do(() => HabitatManager.Instance.GetAllInhabitants()[0].CurrentHealth)); // for its arrival
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Whoever_is_exchanged_far_from_home_recovers_there_and_not_under_the_rider(bool afterChangeOfRooms)
    {
        using var game = GameHost.InBase();
        SetClock clock = new(new(2030, 1, 1, 12, 0, 0));
        game.Do(() =>
        {
            TimeProvider.Instance = clock;
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(3);
            Keeping.Give("TriceratopsA");
        });
        AddHurtDino(game);
        var dinos = game.Do(() => HabitatManager.Instance.GetAllInhabitants());
        Ride(dinos[0]);
        game.Travel(SceneNames.JUNGLE_SCENE);
        if (afterChangeOfRooms)
        {
            game.Do(static () =>
            {
                TransDDOL.Instance!.SceneToLoad = SceneNames.JUNGLE_SCENE;
                TransDDOL.Instance.LoadSceneFromTrans();
            });
            foreach (bool isThere in (bool[])[false, true])
                Together.RunUntil(() => game.Do(() => Scenes.Active.Path == SceneNames.JUNGLE_SCENE && !SceneLoader.loadingScene) == isThere, game);
            dinos = game.Do(() => HabitatManager.Instance.GetAllInhabitants());
        }
        game.Do(() => dinos.ForEach(static dino => dino.CurrentHealth = 100));
        Ride(dinos[1]);
        clock.Time = clock.Time.AddMinutes(10);
        game.Travel(SceneNames.BASE_SCENE);
        game.Do(() => HabitatManager.Instance.ReturnToHabitat(Game.CurrentMountedDino!));
        int gain = HPRegen.PerTime(dinos[0].Stats.TotalHealth, 600);
        Assert.Equal((true, true), (dinos[0].CurrentHealth >= 100 + gain, dinos[1].CurrentHealth < 100 + gain / 2));

        void Ride(PlayerDino dino)
        {
            game.Do(() => dino.PlayAs());
            game.Run(1);
        }
    }

    [Fact]
    public void One_that_is_ridden_when_the_game_ends_recovers_from_then_on()
    {
        using var saves = new TemporaryFolder();
        SetClock clock = new(new(2030, 1, 1, 12, 0, 0));
        float had;
        using (var game = GameHost.InBase(saves: saves))
        {
            game.Do(() =>
            {
                TimeProvider.Instance = clock;
                OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(3);
            });
            var record = AddHurtDino(game);
            game.Do(() => record.PlayAs());
            game.Run(1);
            had = record.CurrentHealth;
        }
        clock.Time = clock.Time.AddMinutes(10);
        using (var game = GameHost.InBase(saves: saves, prepare: () => TimeProvider.Instance = clock))
        {
            var record = game.Do(() => HabitatManager.Instance.GetAllInhabitants()[0]);
            Assert.InRange(record.CurrentHealth, had + HPRegen.PerTime(record.Stats.TotalHealth, 600), had + HPRegen.PerTime(record.Stats.TotalHealth, 620));
        }
    }

    [Fact]
    public void An_injured_dinosaur_of_a_quest_takes_what_it_needs_once_and_from_nearby()
    {
        using var game = GameHost.InBase();
        int healed = 0;
        var (patient, medicine) = game.Do(() =>
        {
            var needed = DinoHealer.Medicines[0];
            HealQuest quest = new();
            quest.RequiredMedicine.Add(needed, 1);
            var blueprint = Keeping.Wild(DinosaurIDs.StegosaurusA, level: 3);
            var dino = DinoSpawner.SpawnDisplayDino(blueprint, null, Game.LocalRider!.Object.Position + new Vector3(8, 0, 0), Quaternion.Identity,
                worldPositionStays: true);
            var injured = dino.Object.Add<InjuredDino>();
            injured.Initialise(quest);
            injured.DinoHealed.Add(_ => healed++);
            return (injured, needed);
        });
        var isNear = game.Do(() =>
        {
            SceneObject rider = Game.LocalRider!.Object, body = patient.Object;
            var lies = body.Position;
            bool fromHere = patient.CanTarget(rider);
            body.Position += new Vector3(14, 0, 0);
            bool fromAfar = patient.CanTarget(rider);
            body.Position = lies;
            return (fromHere, fromAfar);
        });
        Assert.Equal((true, false), isNear);
        int had = medicine.Amount;
        game.Do(() =>
        {
            patient.Target(Game.LocalRider!.Object);
            patient.TargettableActionOnPressed!();
            patient.TargettableActionOnPressed!();
        });
        Assert.Equal((1, had - 1, false), (healed, medicine.Amount, patient.IsTargettable));
        var lay = game.Do(() => patient.Object.Position);
        game.Run(9);
        Assert.True(patient.IsAlive);
        Assert.True(Vector3.Distance(lay, game.Do(() => patient.Object.Position)) > 8, "It walks off before it is gone");
        game.Run(2);
        Assert.False(patient.IsAlive);
    }

    /// <summary>He rides past it while the camera looks over one shoulder already.</summary>
    [Fact]
    public void The_view_has_the_hurt_one_on_the_side_where_it_lies()
    {
        using var game = GameHost.InBase();
        StorySteps.Ride(game, "TriceratopsA");
        game.Do(static () =>
        {
            var (player, cameras) = (Game.LocalRider!.Object, GameCamera.Instance.riderCameras!);
            var patient = new SceneObject("Patient");
            cameras.LookOverShoulder(1, default);
            foreach (int side in new[] { -1, 1, -1 })
            {
                patient.Position = player.Position + player.Right * (4 * side);
                for (int frame = 0; frame < 4 * Time.FramesPerSecond; frame++) cameras.ChooseSide(player, patient);
                cameras.LookOverShoulder(1, default);
                Assert.Equal(side, Math.Sign(cameras.mountedFreeCam.shoulder.X));
            }
        });
    }

    static PlayerDino AddHurtDino(GameHost game)
    {
        var record = game.Do(() =>
        {
            Keeping.Give("TriceratopsA");
            var hurt = HabitatManager.Instance.GetAllInhabitants()[0];
            hurt.CurrentHealth = hurt.Stats.TotalHealth * 0.1f;
            return hurt;
        });
        game.Frames(2);
        return record;
    }

    static (Dino, PlayerDino) Ride(GameHost game)
    {
        var dino = game.Do(() => Keeping.Saddle("TriceratopsA", level: 5));
        game.Run(1);
        return (dino, (PlayerDino)dino.dinoBlueprint!);
    }
}
