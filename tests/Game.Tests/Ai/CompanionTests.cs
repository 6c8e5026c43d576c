namespace PexloGames.Tests;

public class CompanionTests
{
    [Fact]
    public void The_chosen_companion_comes_does_good_follows_and_travels_along()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            CompanionManager.SetSelectedCompanion(CompanionManager.LoadCompanionPrefab("Pip"));
            Rider.battleEntity.SpawnCompanion(CompanionManager.SelectedCompanionPrefab, null);
        });
        game.Run(1);
        var pip = game.Do(() => Objects.All<Companion>().Single());
        var home = game.Do(() => Rider.Object.Position);
        Assert.Equal(1.1f, game.Do(() => Rider.battleEntity.CompanionBuffAmount(CompanionBuff.SpeedBoost)), 3);
        Assert.False(game.Do(() => Rider.battleEntity.HasCompanionBuff(CompanionBuff.Healing)));
        Assert.InRange(Distance(), 0, 4.5f);

        game.Player.Hold(Key.W, 5);
        Assert.InRange(Distance(), 0, 16);
        game.Run(6);
        Assert.InRange(Distance(), 0, 4.5f);

        game.Do(() => EnvironmentSceneChanger.instance!.ChangeToScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal));
        game.Player.RunUntil(() => SceneLoader.loadingScene, 5);
        game.Player.RunUntil(() => !SceneLoader.loadingScene, 60);
        game.Run(3);
        Assert.True(pip.IsAlive);
        Assert.InRange(Distance(), 0, 6);

        // Back home he comes out not far from where he was on the map of the jungle.
        game.Do(() => Rider.joyPawn.MoveTo(home + new Vector3(0, 0, 25)));
        game.Run(3);
        game.Do(() => EnvironmentSceneChanger.instance!.ChangeToScene(new(SceneNames.BASE_SCENE), RoomType.Normal));
        game.Player.RunUntil(() => SceneLoader.loadingScene, 5);
        game.Player.RunUntil(() => !SceneLoader.loadingScene, 60);
        game.Run(3);
        Assert.InRange(Distance(), 0, 6);

        game.Do(() => Rider.battleEntity.SpawnCompanion(null, null));
        game.Run(0.5f);
        Assert.False(pip.IsAlive);

        float Distance() => game.Do(() => Vector3.Distance(pip.Object.Position, Rider.Object.Position));
    }

    [Theory]
    [InlineData("Pip")]
    [InlineData("Kite")]
    public void It_keeps_up_with_who_sits_high_in_the_saddle(string name)
    {
        using var game = GameHost.InBase();
        game.Do(() => Keeping.Saddle("BrontosaurusA", level: 25, evolution: 3));
        game.Run(1);
        game.Do(() => Rider.battleEntity.SpawnCompanion(CompanionManager.LoadCompanionPrefab(name), null));
        game.Run(1);
        game.Do(() => Rider.joyPawn.MoveTo(new(-90, 8, -158)));
        game.Run(2);
        Assert.InRange(game.Do(() => Vector3.Distance(Objects.All<Companion>().Single().Object.Position, Rider.Object.Position)), 0, 9);
    }

    [Fact]
    public void Who_lands_on_a_ledge_has_it_beside_him_again()
    {
        using var game = GameHost.InBase();
        game.Do(() => Rider.battleEntity.SpawnCompanion(CompanionManager.LoadCompanionPrefab("Pip"), null));
        foreach (float x in (ReadOnlySpan<float>)[228, 214, 205])
        {
            game.Do(() => Rider.joyPawn.MoveTo(Stroll.OnGround(new(x, 0, 440))));
            game.Run(3);
            Assert.InRange(game.Do(() => Vector3.Distance(Objects.All<Companion>().Single().Object.Position, Rider.Object.Position)), 0, 6);
        }
    }

    [Fact]
    public void It_keeps_out_of_the_legs_of_his_mount()
    {
        using var game = GameHost.InBase();
        var mount = game.Do(() =>
        {
            Rider.battleEntity.SpawnCompanion(CompanionManager.LoadCompanionPrefab("Pip"), null);
            return Keeping.Saddle("TriceratopsA", level: 5);
        });
        game.Run(3);
        float nearest = float.PositiveInfinity;
        for (int i = 0; i < 200; i++)
        {
            game.Run(0.2f);
            nearest = MathF.Min(nearest, game.Do(() => Footprint.Of(mount.Object).DistanceTo(Objects.All<Companion>().Single().Object.Position)));
        }
        Assert.InRange(nearest, -0.1f, 3);
    }

    [Fact]
    public void It_helps_the_mount_that_fights_for_its_owner()
    {
        using var game = GameHost.InBase();
        var mount = game.Do(() =>
        {
            Rider.battleEntity.SpawnCompanion(CompanionManager.LoadCompanionPrefab("Moss"), null);
            PlayerDino record = new(DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/TriceratopsA")!, 5, 1, -1, false));
            return DinoSpawner.SpawnOnline(record, Rider, Rider.Object.Position, Quaternion.Identity).battleEntity!;
        });
        game.Run(0.5f);
        Assert.Equal(1, game.Do(() => mount.CompanionBuffAmount(CompanionBuff.StaminaRegen)));
        game.Do(() => Rider.MountInstant(mount.Dino!));
        game.Run(0.5f);
        Assert.Equal(1.1f, game.Do(() => mount.CompanionBuffAmount(CompanionBuff.StaminaRegen)), 3);
    }

    [Fact]
    public void Others_see_it_too_also_who_comes_later()
    {
        using var service = new ServiceHost();
        using var ann = GameHost.InBase(service, "Ann");
        ann.Do(() =>
        {
            CompanionManager.SetSelectedCompanion(CompanionManager.LoadCompanionPrefab("Kite"));
            Rider.battleEntity.SpawnCompanion(CompanionManager.SelectedCompanionPrefab, null);
        });
        Together.Run(1, ann);
        ann.Do(() => CompanionManager.SetSelectedCompanion(null)); // on the page where she looks at them all, and keeps the old one
        using var bob = GameHost.InBase(service, "Bob");
        Together.Run(2, ann, bob);
        ann.Do(() => CompanionManager.SetSelectedCompanion(CompanionManager.LoadCompanionPrefab("Kite")));
        Assert.Equal("Kite", bob.Do(() => Objects.All<Companion>().Single().nickname));
        Assert.Equal(1, ann.Do(() => Objects.All<Companion>().Count()));

        ann.Line.IsPulled = true;
        Together.Run(10, ann, bob);
        Assert.Equal(0, bob.Do(() => Objects.All<Companion>().Count()));
        ann.Line.IsPulled = false;
        Together.RunUntil(() => ann.Do(() => Net.InRoom), ann, bob);
        Together.Run(2, ann, bob);
        Assert.Equal("Kite", bob.Do(() => Objects.All<Companion>().Single().nickname));

        ann.Do(() => Rider.battleEntity.SpawnCompanion(null, null));
        Together.Run(1, ann, bob);
        Assert.Equal(0, bob.Do(() => Objects.All<Companion>().Count()));
    }

    [Theory]
    [InlineData("Moss"), InlineData(null)]
    public void Who_chooses_another_one_as_soon_as_he_arrives_keeps_it(string? chosen)
    {
        using var game = GameHost.InBase(prepare: static () => CompanionManager.SetSelectedCompanion(CompanionManager.LoadCompanionPrefab("Pip")));
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.CharacterCustomizationView));
        game.Run(0.5f);
        game.Do(() =>
        {
            CompanionManager.SetSelectedCompanion(CompanionManager.LoadCompanionPrefab(chosen));
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
        });
        game.Run(5);
        Assert.Equal(chosen, game.Do(static () => Objects.All<Companion>().SingleOrDefault(static one => one.Object.GetAbove<Interface>() is null)?.nickname));
    }

    static Rider Rider => Game.LocalRider!;
}
