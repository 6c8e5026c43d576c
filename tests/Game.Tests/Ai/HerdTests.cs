using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class HerdTests
{
    [Fact]
    public void A_herd_is_there_while_the_player_is_near_and_replaces_who_dies()
    {
        using var game = GameHost.InBase(withHerds: true);
        var herd = game.Do(() => Objects.All<DinoMob>().Single(mob => mob.Object.Name == "Stegosaurus herd"));
        GoTo(herd.Object.Position + new Vector3(60, 0, 0));
        int all = herd.m_totalDinos;
        Assert.Equal(all, herd.CurrentDinos.Count);
        var area = game.Do(() => herd.Object.GetAbove<Area>()!.DinoRuntimeSet!);
        Assert.All(herd.CurrentDinos, dino =>
        {
            Assert.Equal(Species.Stegosaurus, dino.species);
            Assert.InRange(dino.dinoBlueprint!.Level, 1, 3);
            Assert.Contains(dino, area.items);
            Assert.InRange(Vector3.Distance(dino.Object.Position, herd.Object.Position), 0, 50);
        });

        var food = game.Do(() => SupplyContainer.Instance.Meat);
        int had = food.Amount;
        var victim = herd.CurrentDinos[1];
        game.Do(() => victim.battleEntity!.ApplyDamage(Game.LocalRider!.Object.GetBelow<BattleEntity>(), 100000));
        game.Run(2);
        Assert.Equal(all - 1, herd.CurrentDinos.Count);
        Assert.True(food.Amount > had);
        game.Run(herd.m_spawnDelaySeconds);
        Assert.Equal(all, herd.CurrentDinos.Count);

        var members = herd.CurrentDinos.ToArray();
        var mount = game.Do(() =>
        {
            PlayerDino record = new(DinoBlueprint.CreateDinoBlueprint(CharacterDataContainer.GetCharacterData(3), 5, 2, -1, storyAIDino: false));
            return DinoSpawner.SpawnOnline(record, Game.LocalRider!, Game.LocalRider!.Object.Position + new Vector3(4, 0, 0), Quaternion.Identity);
        });
        foreach (var action in new Action<Rider>[] { rider => rider.Mount(mount), rider => rider.Dismount() })
        {
            game.Do(() => action(Game.LocalRider!));
            game.Run(4);
            Assert.Equal(members, herd.CurrentDinos);
        }

        game.Do(() => herd.CurrentDinos[0].battleEntity!.ApplyDamage(Game.LocalRider!.battleEntity, 100000));
        game.Frames(2);
        var lastSeen = herd.CurrentDinos.Select(dino => dino.Object.Position).ToArray();
        GoTo(herd.Object.Position + new Vector3(0, 0, herd.Object.Get<SphereCollider>()!.radius + 20));
        Assert.All(lastSeen, place => Assert.Contains(Grazing(), body => Vector3.Distance(body.Position, place) < 3));
        game.Run(herd.m_spawnDelaySeconds);
        Assert.Empty(herd.CurrentDinos);
        Assert.Equal(all, Grazing().Length);

        // What grazes there from afar is what one meets.
        var far = game.Do(() => Enumerable.Range(0, all).Select(herd.GetMember).ToArray());
        (herd.riddenByNPC, herd.riderless) = (true, 0);
        herd.npcCharacterAppearanceProfileName = "Wanderers";
        GoTo(herd.Object.Position + new Vector3(60, 0, 0));
        Assert.All(herd.CurrentDinos, dino => Assert.NotNull(dino.saddleNodeNPC!.GetBelow<NPC>()));
        Assert.True(herd.CurrentDinos[0].NPCRidden);
        Assert.Equal(far, herd.CurrentDinos.Select(dino => new DinoMob.Member(dino.dinoBlueprint!.characterData, dino.dinoBlueprint.Level)));

        Assert.Empty(Grazing());
        Assert.All(herd.CurrentDinos, dino => Assert.Null(dino.Object.Get<Arrival>())); // nobody has to fade in

        SceneObject[] Grazing() => game.Do(() => herd.Object.Children.Where(body => body.Name.StartsWith("Far ") && body.ActiveSelf).ToArray());

        void GoTo(Vector3 place)
        {
            game.Do(() => Game.LocalRider!.joyPawn.MoveTo(place));
            for (int i = 0; i < 30; i++)
            {
                int before = herd.CurrentDinos.Count;
                game.Frames(1);
                Assert.InRange(herd.CurrentDinos.Count, 0, before + 1); // all at once would hold up the picture
            }
        }
    }

    [Fact]
    public void One_that_has_run_out_of_its_land_with_him_stays_until_he_is_far_away()
    {
        using var game = GameHost.InBase(withHerds: true);
        var herd = game.Do(() => Objects.All<DinoMob>().Single(mob => mob.Object.Name == "Stegosaurus herd"));
        float edge = herd.Object.Get<SphereCollider>()!.radius;
        GoTo(edge - 10);
        var hunted = herd.CurrentDinos[0];
        game.Do(() =>
        {
            hunted.DisableDinoAI();
            hunted.Object.Position = At(edge);
        });
        GoTo(edge + 10);
        Assert.Contains(hunted, herd.CurrentDinos);
        Assert.True(hunted.IsAlive);

        GoTo(edge - 10); // he has come back, and they are there for him as before
        game.Do(() => hunted.Object.Position = herd.Object.Position);
        game.Run(0.5f);
        Assert.True(hunted.IsAlive);

        GoTo(edge + 10);
        Assert.False(hunted.IsAlive);
        Assert.Empty(herd.CurrentDinos);

        Vector3 At(float distance) => Stroll.OnGround(herd.Object.Position + new Vector3(0, 0, distance));

        void GoTo(float distance)
        {
            game.Do(() => Game.LocalRider!.joyPawn.MoveTo(At(distance)));
            game.Run(0.5f);
        }
    }

    /// <summary>The index says where each kind lives, and nobody tames one that carries a rider.</summary>
    [Theory]
    [InlineData(SceneNames.JUNGLE_SCENE), InlineData(SceneNames.SNOW_SCENE)]
    public void One_of_each_kind_that_lives_in_an_area_can_be_tamed_there(string scene)
    {
        using var game = GameHost.InBase();
        game.Travel(scene);
        game.Run(1);
        var (kinds, herds) = game.Do(static () => (AreaProgressionData.Instance.areaList.Find(static area => area.scene.ScenePath == Scenes.Active.Path)!.dinoVarietiesInArea,
            Area.Areas[^1].dinoMobs));
        Assert.All(kinds, kind => Assert.Contains(herds, herd => herd.dinoIdsToSpawn.Contains((DinosaurIDs)kind.ID) && (!herd.riddenByNPC || herd.riderless > 0)));

        var ridden = herds.First(static herd => herd.riddenByNPC);
        game.Do(() =>
        {
            DevConsole.Instance!.Invisible(1);
            Game.LocalRider!.joyPawn.MoveTo(ridden.GetRandomSpawnPoint());
        });
        Assert.True(game.Player.RunUntil(() => ridden.CurrentDinos.Count == ridden.m_totalDinos, 5));
        var free = ridden.CurrentDinos.Single(static dino => !dino.NPCRidden);
        game.Do(() => PenManager.Instance!.AddToPen(free));
        game.Do(() => free.OnDinoTamed.Raise(free));
        game.Run(ridden.m_spawnDelaySeconds + 1);
        Assert.Single(ridden.CurrentDinos, dino => !dino.NPCRidden && dino != free);
    }

    [Theory]
    [InlineData(SceneNames.BASE_SCENE), InlineData(SceneNames.JUNGLE_SCENE), InlineData(SceneNames.SNOW_SCENE)]
    public void An_area_has_a_herd_for_each_rank_and_its_list_tells_what_can_be_gathered_there(string scene)
    {
        using var game = GameHost.InBase(withHerds: true);
        if (scene != SceneNames.BASE_SCENE) game.Travel(scene);
        game.Do(static () =>
        {
            var area = Area.Areas[^1];
            Assert.All(Enumerable.Range(1, DifficultyCurves.MAX_PLAYER_LEVEL), rank => Assert.NotNull(area.GetPositionInMobSpawnThatPlayerIsUpTo(rank)));

            var (real, listed) = (new AreaData(area), AreaProgressionData.Instance.GetAreaData(area)!);
            Assert.True(Yields(real) == Yields(listed), Yields(real));
        });

        static string Yields(AreaData area) => $"{area.totalResourceYield}: {string.Join(", ", area.averageResourceYields.OrderBy(static kind => kind.Key))}";
    }

    [Fact]
    public void Whoever_comes_back_to_where_one_grazes_does_not_stand_in_it()
    {
        using var game = GameHost.InBase(withHerds: true);
        var herd = game.Do(static () =>
        {
            Keeping.Saddle("Trex", level: 5);
            var herd = Objects.All<DinoMob>().Single(static mob => mob.Object.Name == "Brontosaurus herd");
            PlayerSpawner.instance!.MovePlayerToPosition(herd.Object.Children.First(static child => child.Name.StartsWith("Far ")));
            return herd;
        });
        game.Run(0.2f);
        Assert.Equal(herd.m_totalDinos, herd.CurrentDinos.Count);
        Assert.All(herd.CurrentDinos, dino => Assert.True(game.Do(() => Footprint.Of(dino.Object).GapTo(Footprint.Of(Game.CurrentMountedDino!.Object), out _)) > 0));
    }

    [Fact]
    public void A_rider_who_falls_with_his_dinosaur_lies_on_the_ground_of_any_slope()
    {
        using var game = GameHost.InBase();
        var riders = game.Do(static () =>
        {
            var slopes = Enumerable.Range(0, 400).Select(static _ => Stroll.OnGround(new(Chance.Range(-300, 300), 0, Chance.Range(-300, 300))))
                .Where(static place => Terrain.Active!.NormalAt(place).Y < 0.95f && Navigation.Sample(place, out var free, 1) && Stroll.Distance(place, free) < 0.1f);
            return slopes.Take(12).Select(static place =>
            {
                var dino = DinoSpawner.SpawnAIDino(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 3), null, place, Turn.Yaw(Chance.Range(0, 360)), true, isOwnedByPlayer: false);
                var rider = NPCSpawner.Instance.SpawnNPC((CharacterAppearanceProfile)CharacterScriptableManager.Instance.characterAppearanceDict["Wanderers"]);
                rider.MountDino(dino);
                dino.battleEntity!.ApplyDamage(Game.LocalRider!.battleEntity, 100000);
                return rider;
            }).ToList();
        });
        game.Run(1);
        Assert.All(riders, rider => Assert.True(game.Do(() => rider.Object.Parent is null && Navigation.Sample(rider.Object.Position, out _, 0.1f)), $"{rider.Object.Position}"));
    }

    [Theory]
    [InlineData(SceneNames.BASE_SCENE), InlineData(SceneNames.JUNGLE_SCENE)]
    public void From_afar_nobody_in_a_herd_stands_in_another(string scene)
    {
        using var game = GameHost.InBase(withHerds: true);
        if (scene != SceneNames.BASE_SCENE) game.Travel(scene);
        game.Run(2); // some have been near for a moment
        game.Do(static () =>
        {
            foreach (var herd in Objects.All<DinoMob>())
            {
                var bodies = herd.Object.Children.Where(static child => child.Name.StartsWith("Far ") && child.ActiveSelf)
                    .Select((body, i) => StandingRoom.BodyOf(herd.GetMember(i).Species).At(body.Position, body.Forward)).ToList();
                for (int i = 0; i < bodies.Count; i++) Assert.All(bodies.Take(i), other => Assert.True(other.GapTo(bodies[i], out _) >= 0, herd.Object.Name));
            }
        });
    }

    [Fact]
    public void Behind_a_page_herds_rest_and_fights_wait()
    {
        using var game = GameHost.InBase();
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal));
        Assert.True(game.Player.RunUntil(() => !SceneLoader.loadingScene && Scenes.Active.Name == "Jungle", 20));
        game.Run(2);
        var herd = game.Do(() => Objects.All<DinoMob>().First(mob => mob.riddenByNPC));
        game.Do(() => Game.LocalRider!.joyPawn.MoveTo(herd.GetRandomSpawnPoint()));
        Assert.True(game.Player.RunUntil(() => herd.CurrentDinos.Count == 3, 5));
        var attacker = herd.CurrentDinos[0];
        var victim = herd.CurrentDinos[1];
        var others = herd.CurrentDinos.Skip(2).ToArray();
        Assert.NotEmpty(others);
        game.Do(() =>
        {
            PlayerDino record = new(DinoBlueprint.CreateDinoBlueprint(CharacterDataContainer.GetCharacterData(3), 30, 3, -1, storyAIDino: false));
            Game.LocalRider!.MountInstant(DinoSpawner.SpawnOnline(record, Game.LocalRider!, attacker.Object.Position + new Vector3(0, 0, 9),
                Quaternion.Identity));
            foreach (var dino in others) dino.AI!.CanAttack = false;
            attacker.battleEntity!.ApplyDamage(Game.LocalRider.CurrentBattleEntity, 50);
            victim.battleEntity!.ApplyDamage(Game.LocalRider.CurrentBattleEntity, 100000);
        });
        game.Run(1);
        float health = attacker.battleEntity!.CurrentHealth;
        string sits = Pose(others[0]);
        Assert.True(Attacks());

        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        var places = others.Select(dino => dino.Object.Position).ToArray();
        game.Run(10);
        Assert.All(others, dino => Assert.False(dino.Object.IsActive));
        Assert.Equal(places, others.Select(dino => dino.Object.Position));

        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(0.1f);
        Assert.Equal((health, sits), (attacker.battleEntity.CurrentHealth, Pose(others[0])));
        Assert.False(victim.IsAlive);
        Assert.True(game.Player.RunUntil(() => Game.LocalRider!.CurrentBattleEntity.CurrentHealth < Game.LocalRider.CurrentBattleEntity.GetMaxHP(), 20));
        game.Run(20);
        Assert.All(others.Zip(places), pair => Assert.True(Vector3.Distance(pair.First.Object.Position, pair.Second) > 1));

        game.Do(() =>
        {
            others[0].AI!.BeingTamed = true;
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings);
            Assert.Equal((true, false), (others[0].Object.IsActive, attacker.Alive()?.Object.IsActive ?? false));
        });

        bool Attacks() => game.Do(() => attacker.AI!.currentAiState is AttackingState { attackTarget: not null });
        string Pose(Dino dino) => game.Do(() => dino.saddleNodeNPC!.GetBelow<NPC>()!.animator.State.Name);
    }
}
