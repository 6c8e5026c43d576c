namespace PexloGames.Tests;

public class WorldEffectTests
{
    [Fact]
    public void Every_shared_effect_has_its_picture_and_clears_itself_away()
    {
        using var game = new GameHost("Place",
            new Dictionary<string, string> { ["scenes/Place"] = """{ "children": { "Effects": { "ParticleManager": {} } } }""" });
        game.Do(() =>
        {
            foreach (var effect in Enum.GetValues<ParticleEffects>()) Assert.NotNull(ParticleManager.Instance!.SpawnParticle(effect, Vector3.Zero, 0));
        });
        game.Run(3);
        Assert.Equal(["TutorialEmissionCircle", "TamingEmission"],
            game.Do(() => ParticleManager.Instance!.Object.Children.Select(child => child.Name).ToArray()));
    }

    [Fact]
    public void Spray_and_dust_spread_over_water_and_ground()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            Game.LocalRider!.joyPawn.MoveTo(Stroll.OnGround(new(0, 0, 22)));
            Keeping.Saddle("VelociraptorA", level: 9);
            var falling = DinoSpawner.SpawnAIDino(Keeping.Wild("Trex", level: 1), null, Stroll.OnGround(new(0, 0, -10)), Quaternion.Identity, true, isOwnedByPlayer: false);
            falling.battleEntity!.ApplyDamage(falling.battleEntity, 100000);
            Input.Set(Key.W, true);
        });
        foreach (string name in new[] { "Splash", "FallDust" })
        {
            Assert.True(game.Player.RunUntil(() => Left(name) is not null, 5), name);
            Assert.InRange(game.Do(() => Left(name)!.Forward.Y), 0.99f, 1.01f);
        }

        static SceneObject? Left(string name) => Scenes.All.SelectMany(static scene => scene.Roots).FirstOrDefault(root => root.Name == name);
    }

    [Theory]
    [InlineData(1000, 2, 0, 0)]
    [InlineData(3000, 8, 50, 1)]
    [InlineData(6000, 8, 50, 2)]
    [InlineData(64000, 16, 50, 3)]
    public void The_first_start_chooses_what_fits_the_machine(int memory, int processors, int shaders, int level)
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            (Platform.Host.MemoryMegabytes, Platform.Host.ProcessorCount, Platform.Host.ShaderLevel) = (memory, processors, shaders);
            GraphicsManager.Initialize();
            Assert.Equal((level, level), (Quality.Level, Preferences.Plain.GetInt("GraphicsQuality")));

            Preferences.Plain.SetInt("GraphicsQuality", 77);
            GraphicsManager.Initialize();
            Assert.Equal(3, Quality.Level);
        });
    }

    [Fact]
    public void A_feast_lasts_until_the_story_has_gone_on_and_the_player_is_far_away()
    {
        using var game = GameHost.InBase();
        var (party, sky) = game.Do(() => (Objects.All<ToggleGameObjectsActivation>().Single(one => one.Object.Name == "Feast").Object.Find("Party")!,
            Sky.Now!));
        var day = sky.horizon;
        game.Do(() => party.ActiveSelf = true);
        game.Run(6);
        var evening = sky.horizon;
        Assert.NotEqual(day, evening);
        Assert.Equal(1, sky.lamps);

        game.Do(() => Game.LocalRider!.joyPawn.MoveTo(Stroll.OnGround(party.Position + new Vector3(0, 0, -150))));
        game.Run(6);
        Assert.Equal((true, evening), (party.ActiveSelf, sky.horizon)); // he was only sent to fetch something

        game.Do(() => OversightModel.Instance.StoryQuestController.SetCurrentQuestGroupIndex(1));
        game.Run(20);
        Assert.Equal((false, day, 0), (party.ActiveSelf, sky.horizon, sky.lamps));
    }

    [Fact]
    public void A_region_gives_points_that_its_owner_accepts()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var region = Objects.Create<SpawnArea>();
            region.size = new(4, 9, 2);
            for (int i = 0; i < 50; i++)
            {
                Assert.True(region.FindValidSpawnPoint(out var point));
                Assert.True(MathF.Abs(point.X) <= 2 && point.Y == 0 && MathF.Abs(point.Z) <= 1);
            }

            var strict = new Strict();
            region.PointSampleStrategy = strict;
            Assert.False(region.FindValidSpawnPoint(out var middle));
            Assert.Equal((50, Vector3.Zero), (strict.Asked, middle));
        });
    }

    sealed class Strict : IPointSampleStrategy
    {
        public int Asked;

        public bool SamplePoint(Vector3 point, out Vector3 pointResult)
        {
            Asked++;
            pointResult = point;
            return false;
        }
    }

    [Fact]
    public void A_typed_text_grows_letter_by_letter_and_its_marks_stay_whole()
    {
        const string text = "Run, [b]Rexa[/b]!";
        using var game = new GameHost();
        var label = game.Do(() => new SceneObject("Text").Add<Label>());
        game.Do(() => label.TypeText(text, 1));
        List<string> seen = [];
        for (int i = 0; i < 70; i++)
        {
            game.Frames(1);
            seen.Add(label.text);
        }
        Assert.Equal(text, seen[^1]);
        Assert.All(seen, shown => Assert.True(text.StartsWith(shown, StringComparison.Ordinal)
            && shown.Count(letter => letter == '[') == shown.Count(letter => letter == ']')));
        Assert.True(seen.Distinct().Count() > 9);

        game.Do(() => label.TypeText(text, 1, scrambleMode: ScrambleMode.Numerals));
        game.Run(0.5f);
        Assert.Matches("^Run, .*[0-9]+$", label.text);
    }
}
