namespace PexloGames.Tests;

/// <summary>What only shows when one plays for long, or without any patience.</summary>
public class LongPlayTests
{
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 3)]
    [InlineData(3, 9)]
    public void Whatever_he_clicks_he_can_play_on_and_loses_nothing(int seed, int rank)
    {
        using var player = new RandomPlayer(seed, rank);
        try
        {
            for (int deed = 0; deed < 100; deed++) player.Act();
            Assert.Empty(player.Complaints);
            Assert.Null(player.CalmDown());
            var (before, after) = player.StartAgain();
            Assert.Equal(before, after);
        }
        catch (Exception e)
        {
            throw new InvalidOperationException("After this:\n" + string.Join("\n", player.Deeds.TakeLast(30)), e);
        }
    }

    [Fact]
    public void Two_who_play_side_by_side_see_each_other_as_they_are()
    {
        using var service = new ServiceHost();
        using RandomPlayer one = new(1, 3, service), other = new(2, 9, service);
        (one.Other, other.Other) = (other, one);
        for (int deed = 0; deed < 40; deed++)
        {
            one.Act();
            other.Act();
        }
        Assert.True(one.Complaints.Count + other.Complaints.Count == 0, string.Join("\n", [.. one.Deeds, "", .. other.Deeds]));
    }

    [Fact]
    public void Pictures_between_two_steps_change_nothing_in_the_game()
    {
        using RandomPlayer steady = new(5, 9), fine = new(5, 9);
        for (int deed = 0; deed < 25; deed++) Assert.Equal(PlacesAfterDeed(steady, 1), PlacesAfterDeed(fine, 0.4f));

        static string[] PlacesAfterDeed(RandomPlayer player, float share)
        {
            player.Host.Do(() =>
            {
                Pictures.Painter ??= new IdlePainter();
                Inbetweens.Wanted = share;
            });
            player.Act();
            return player.Host.Do(static () => Objects.All<Camera>().Select(static one => one.Object).Concat(Objects.All<Animator>().Select(static one => one.Object))
                .Select(static one => $"{one.Path} {one.Position}").ToArray());
        }
    }

    [Fact]
    public void Nothing_of_an_earlier_main_scene_stays_or_listens()
    {
        using var game = GameHost.InBase(withHerds: true);
        (int, int) AfterReload()
        {
            game.Do(static () => GameManager.Instance!.TogglePlayerVisibility(false)); // as in a fight
            game.Do(static () => TransDDOL.Instance!.LoadMainScene());
            Arrive(game);
            return game.Do(static () => (Objects.All<Camera>().Count(), Objects.All<LightingController>().Count()));
        }
        Assert.Equal(AfterReload(), AfterReload());
        Assert.False(game.Do(static () => NetPlayersManager.instance!.IsHidingOtherPlayers));

        // An old page would log that its cards are gone.
        game.Do(static () => Array.ForEach(CraftingData.Instance!.Recipes.recipes, static recipe => recipe.UnlockIncludingPrereqs()));
    }

    /// <summary>A single listener that outlives its area would keep all of it in memory.</summary>
    [Fact]
    public void Who_travels_all_day_needs_no_more_memory()
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Do(static () =>
        {
            Keeping.Give("Trex").SetIsSaddled(true);
            Keeping.Give("StegosaurusA"); // stays at home
        });
        List<WeakReference[]> left = [];
        for (int journey = 0; journey < 5; journey++)
        {
            game.Do(static () => HabitatManager.Instance.GetAllInhabitants()[0].Ride());
            game.Run(2);
            game.Do(BeatWildOne);
            left.Add(game.Do(static () => Objects.All<Dino>().Cast<Component>().Append(Terrain.Active!).Select(static one => new WeakReference(one)).ToArray()));
            game.Travel(journey % 2 == 0 ? SceneNames.JUNGLE_SCENE : SceneNames.BASE_SCENE);
        }
        GC.Collect();
        Assert.DoesNotContain(left[1..3].SelectMany(static all => all), static one => one.IsAlive); // the first and the last are still named, by arrows that were drawn and the like

        static void BeatWildOne()
        {
            var rider = Game.LocalRider!;
            var wild = DinoSpawner.SpawnAIDino(Keeping.Wild("TriceratopsA", level: 1), null, rider.Object.Position + 6 * Vector3.UnitZ, Quaternion.Identity,
                worldPositionStays: true, isOwnedByPlayer: false);
            wild.battleEntity!.ApplyDamage(rider.CurrentBattleEntity, 100_000);
        }
    }

    [Fact]
    public void A_team_match_goes_on_in_a_new_main_scene()
    {
        using var match = new Match(withHerds: true);
        var game = match.NewPlayer("Ann");
        match.Travel(game, RoomType.TeamPvP);
        game.Do(static () =>
        {
            TransDDOL.Instance!.OfflineScene = true;
            TransDDOL.Instance.LoadScene(SceneNames.MAIN_SCENE, SceneNames.TRANS_SCENE, LoadMode.Single); // as on the way to another room of it
        });
        Arrive(game);
        Assert.True(game.Do(static () => Game.LocalRider!.PlayingAsDino));
    }

    static void Arrive(GameHost game)
    {
        game.Run(1);
        Assert.True(game.Player.RunUntil(static () => Scenes.Active.Name == "Base" && !SceneLoader.loadingScene && !TransDDOL.Instance!.isLoading, 30));
    }
}
