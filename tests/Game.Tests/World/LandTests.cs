namespace PexloGames.Tests;

public class LandTests
{
    const float close = 1e-4f;

    static GameHost Scene(string children) => new("Place", new Dictionary<string, string> { ["scenes/Place"] = $$"""{ "children": { {{children}} } }""" });

    static Vector4 Shown(GameHost game, string name) => game.Do(() => ShaderGlobals.Values.Vector(name));

    static void Near(Vector4 expected, Vector4 actual) => Assert.True(Vector4.Distance(expected, actual) < close, $"{actual} is not {expected}");

    [Fact]
    public void High_grass_bends_around_the_player_until_he_has_left_the_last_patch()
    {
        using var game = GameHost.InBase();
        var rider = game.Do(() => Game.LocalRider!);
        var grass = rider.Object.Get<GrassCollider>()!;
        var patch = game.Do(() => Objects.Named("High grass 3")!);
        var overlapping = game.Do(() => Objects.Copy(patch, patch.Position + new Vector3(12, 0, 0)));
        Assert.False(IsBent());

        GoTo(patch.Position);
        Assert.True(IsBent());
        Near(new(rider.Object.Position, 1 / (grass.radius * grass.radius)), Shown(game, "_GrassPos"));

        GoTo(patch.Position + new Vector3(6, 0, 0));
        GoTo(overlapping.Position + new Vector3(3, 0, 0));
        Assert.True(IsBent());
        game.Do(() => grass.SetRadius(3));
        game.Frames(1);
        Assert.Equal(1 / 9f, Shown(game, "_GrassPos").W, close);

        GoTo(patch.Position + new Vector3(0, 0, 30));
        Assert.False(IsBent());
        Assert.False(grass.Enabled);

        void GoTo(Vector3 place)
        {
            game.Do(() => rider.joyPawn.MoveTo(place));
            game.Run(0.2f);
        }

        bool IsBent() => game.Do(() => ShaderGlobals.HasKeyword("_INTERACTIVE_FOLIAGE_ON"));
    }

    [Theory]
    [InlineData(SceneNames.BASE_SCENE), InlineData(SceneNames.JUNGLE_SCENE), InlineData(SceneNames.SNOW_SCENE)]
    public void Nothing_that_lies_or_grows_there_hangs_in_the_air(string area)
    {
        const float loose = 0.15f, highestFoot = 0.3f; // what begins higher on level land hangs on the rest of it, as leaves do

        using var game = GameHost.InBase();
        if (area != SceneNames.BASE_SCENE) game.Travel(area);
        game.Do(() =>
        {
            var land = Terrain.Active!;
            Dictionary<Mesh, Vector3[][]> bodies = [];
            foreach (var rock in Objects.All<MeshHolder>())
                if (rock.mesh is { } mesh && mesh.Name.Contains("Cliff")) Check(mesh, rock.Object.PointToWorld, rock.Object.LocalScale.Y, rock.Object.Path);
            foreach (var thing in land.data.Trees)
            {
                string model = land.data.TreePrototypes[thing.Prototype].Model;
                var place = Matrix4x4.CreateScale(thing.Width, thing.Height, thing.Width) * Matrix4x4.CreateRotationY(thing.Heading * MathF.PI / 180);
                Check(Mesh.At(model)!, corner => land.Object.Position + thing.Position + Vector3.Transform(corner, place), thing.Height, $"{model} at {thing.Position}");
            }

            void Check(Mesh mesh, Func<Vector3, Vector3> toWorld, float scale, string name)
            {
                if (!bodies.TryGetValue(mesh, out var parts)) bodies[mesh] = parts = [.. Bodies(mesh).Where(static body => LowestOf(body) < highestFoot)];
                foreach (var body in parts)
                    Assert.True(body.Min(corner => HeightOver(toWorld(corner))) < MathF.Max(0, LowestOf(body)) * scale + loose, name);
            }

            float HeightOver(Vector3 place) => place.Y - land.Object.Position.Y - land.HeightAt(place);
        });

        static float LowestOf(Vector3[] body) => body.Min(static corner => corner.Y);

        // The corners of each
        static IEnumerable<Vector3[]> Bodies(Mesh mesh)
        {
            Dictionary<Vector3, Vector3> joined = [];
            Vector3 First(Vector3 corner) => joined.TryGetValue(corner, out var other) && other != corner ? joined[corner] = First(other) : corner;
            for (int i = 0; i < mesh.Triangles.Length; i++) joined[First(mesh.Positions[mesh.Triangles[i]])] = First(mesh.Positions[mesh.Triangles[i - i % 3]]);
            return mesh.Positions.Distinct().GroupBy(First).Select(static body => body.ToArray());
        }
    }

    [Theory]
    [InlineData(0, 1, 0, 20, 1)]
    [InlineData(5, 0.75f, 0.25f, 40, 0.75f)] // a third of the way to the other: 5 / 10 / 2
    [InlineData(7.5f, 0.5f, 0.5f, 60, 0.5f)]
    [InlineData(15, 0, 1, 100, 0)]
    public void The_air_lies_between_the_two_nearest_places(float x, float red, float blue, float start, float glow)
    {
        using var game = Scene("""
            "Camera":  { "Camera": {} },
            "Red":     { "RenderSettingsVolume": { "fogColor": "#FF0000", "fogStart": 30, "fogEnd": 300, "globalProperties": [{ "name": "_Glow", "type": "Float", "floatValue": 1 }] } },
            "Blue":    { "position": [15, 0, 0], "RenderSettingsVolume": { "fogColor": "#0000FF", "fogStart": 150, "fogEnd": 300, "globalProperties": [{ "name": "_Glow", "type": "Float", "floatValue": 0 }] } },
            "Distant": { "position": [900, 0, 0], "RenderSettingsVolume": { "fogColor": "#00FF00" } },
            "Air":     { "active": false, "RenderSettingsVolumeUpdater": {} }
            """);
        var before = game.Do(SceneFogSettings.CreateFromRenderSettings);
        game.Do(() =>
        {
            RenderSettingsVolume.FogDistanceFactor = 200;
            Objects.Named("Camera")!.Position = new(x, 0, 0);
            Scenes.Active.Roots.Single(root => root.Name == "Air").ActiveSelf = true;
        });
        game.Frames(2);
        var fog = game.Do(SceneFogSettings.CreateFromRenderSettings);
        Near(new(red, 0, blue, 1), new(fog.FogColor.Rgb, 1));
        Near(new(start, 200, 0, 0), new(fog.FogStartDistance, fog.FogEndDistance, 0, 0));
        Assert.Equal(glow, Shown(game, "_Glow").X, close);

        game.Do(() => Objects.Named("Air")!.ActiveSelf = false);
        Assert.Equal(before, game.Do(SceneFogSettings.CreateFromRenderSettings));
    }

    [Fact]
    public void At_night_far_land_has_the_colour_of_the_night_also_where_the_air_has_one_of_its_own()
    {
        using var game = GameHost.InBase();
        game.Travel(SceneNames.SNOW_SCENE);
        var night = game.Do(static () => Objects.Named("Nest of hats")!.Find("Night")!);
        game.Do(() => night.ActiveSelf = true);
        game.Run(6);
        Assert.Equal(game.Do(() => night.Get<Evening>()!.horizon), game.Do(static () => Fog.Colour));
    }

    [Fact]
    public void Low_fog_switches_exactly_one_shader_on_and_knows_whether_the_camera_is_in_it()
    {
        using var game = Scene("""
            "Camera": { "position": [0, 3, 0], "Camera": {} },
            "Fog":    { "HeightFogController": { "fogMode": "ExponentialSquared", "fogHeight": 5, "heightDensity": 0.1, "fogStartDistance": 7, "fogEndDistance": 7 } }
            """);
        game.Frames(2);
        string[] all = [.. from height in new[] { "CONSTANT", "LINEAR" } from distance in new[] { "LINEAR", "EXP", "EXP2" } select $"HEIGHT_FOG_{height}_{distance}"];
        Assert.Equal(["HEIGHT_FOG_LINEAR_EXP2"], game.Do(() => all.Where(ShaderGlobals.HasKeyword).ToArray()));
        Near(new(5, -2, 1, 0.05f), Shown(game, "_HeightFogParams"));
        Near(Vector4.Zero, Shown(game, "_SceneFogParams"));

        game.Do(() => Objects.First<HeightFogController>()!.ToggleFog(false));
        Assert.DoesNotContain(all, keyword => game.Do(() => ShaderGlobals.HasKeyword(keyword)));
    }

    [Fact]
    public void One_wave_of_the_wind_at_a_time_dies_down_and_comes_back()
    {
        using var game = Scene(""" "Wind": { "WindController": { "direction": 0.25, "size": 4, "variation": 1, "speed": 2 } } """);
        Near(new(0.25f), Shown(game, "_WindFrequencyZ"));
        Near(new(2 / MathF.Tau), Shown(game, "_WindSpeed"));
        float weakest = 1;
        for (int frame = 0; frame < 120; frame++)
        {
            game.Frames(1);
            var strength = Shown(game, "_WindStrengthZ");
            Assert.True(Enumerable.Range(0, 4).Count(wave => strength[wave] < 0.05f - close) <= 1);
            weakest = MathF.Min(weakest, Enumerable.Range(0, 4).Min(wave => strength[wave]));
        }
        Assert.Equal(0, weakest, close);
        Near(Vector4.Zero, Shown(game, "_WindStrengthX"));

        game.Do(() => Objects.Create<WindController>("Next area"));
        game.Do(() => Objects.DestroyNow(Objects.Named("Wind")));
        Assert.True(game.Do(() => ShaderGlobals.HasKeyword("_CUSTOM_WIND_ON")));
        game.Do(() => Objects.DestroyNow(Objects.Named("Next area")));
        Assert.False(game.Do(() => ShaderGlobals.HasKeyword("_CUSTOM_WIND_ON")));
    }

    [Fact]
    public void Things_glow_in_their_own_beat()
    {
        using var game = Scene("""
            "Egg":  { "MeshRenderer": {}, "EmissionIntensityPulser": {}, "ParticleSystem": {}, "EmissionParticleEffect": { "playOnEnable": false } },
            "Lamp": { "MeshRenderer": {}, "GlowIntensityPulser": { "lowIntensity": 10, "highIntensity": 20, "frequency": 1 } }
            """);
        double began = game.Do(() => Time.SinceStart - 1d / 60);
        foreach (var (seconds, glow, sparks) in new[] { (0.4, 0.4f, false), (1, 1f, true), (4.8, 0.2f, false) })
        {
            game.Player.RunUntil(() => Time.SinceStart - began > seconds - 0.001, 9);
            Assert.Equal(glow, game.Do(() => Objects.Named("Egg")!.Get<Renderer>()!.Material.Float("_EmissionAmount")), 0.03f);
            Assert.Equal(sparks, game.Do(() => !Objects.Named("Egg")!.Get<ParticleSystem>()!.IsStopped));
            float beat = 15 + 5 * (float)Math.Sin(Math.Tau * game.Do(() => Time.SinceStart));
            Assert.Equal(beat, game.Do(() => Objects.Named("Lamp")!.Get<Renderer>()!.Material.Float("_GlowStrength")), 0.01f);
        }
    }

    [Fact]
    public void Hues_share_out_their_strength()
    {
        using var game = Scene(""" "Hues": { "HueVariationController": { "strength0": 1, "strength1": 1, "strength2": 2, "size0": 2, "angle0": 0.25, "size1": 4, "size2": 5 } } """);
        Near(new(0.25f, 0.25f, 0.5f, 0), Shown(game, "_HueAmplitude"));
        Near(new(0, 0.25f, 0.2f, 0), Shown(game, "_HueDirectionX"));
        Near(new(0.5f, 0, 0, 0), Shown(game, "_HueDirectionY"));
    }

    [Theory]
    [MemberData(nameof(WaysTests.Areas), MemberType = typeof(WaysTests))]
    public void The_list_of_areas_says_who_really_lives_there(string name)
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Expect("both have the network view"); // nobody lives in two areas at once
        if (name != "Base") game.Do(() => Scenes.Load("Assets/_SCENES/Environment/" + name, LoadMode.Additive));
        game.Frames(2);
        game.Do(() =>
        {
            var area = Area.Areas.Single(one => one.AreaKey.ToString() == name);
            AreaData real = new(area), listed = AreaController.Instance!.areaProgressionData.GetAreaData(area)!;
            Assert.Equal(real.SpeciesOfDinosInArea, listed.SpeciesOfDinosInArea);
            Assert.Equal(real.DinoVarietiesInArea, listed.DinoVarietiesInArea);
            Assert.Equal(real.ResourcesFoundInArea, listed.ResourcesFoundInArea);
            Assert.True(real.TotalResourceYield > 0);
        });
    }

    [Fact]
    public void A_thing_changes_alone_before_a_plain_ground_and_then_all_is_as_before()
    {
        using var game = GameHost.InBase(texts: new Dictionary<string, string>
        {
            ["templates/ui/Blank"] = """{ "Panel": {}, "AlphaTweener": { "from": 0, "enabled": false }, "TransformationUI": {} }""",
            ["templates/world/Transformation"] = """
                {
                  "TransformationManager": { "transformationBackUIPrefab": "ui/Blank", "transformationCamera": "Eye", "finalTransformationEffectPosition": "." },
                  "children": { "Eye": { "Camera": {} } }
                }
                """,
        });
        bool hasEnded = false;
        var (eye, rider) = game.Do(() => (Camera.Main!, Game.LocalRider!.Object));
        int layer = rider.Layer;
        game.Do(() =>
        {
            var show = Objects.Copy(Assets.Template("world/Transformation")!).Get<TransformationManager>()!;
            show.SetUpTransformation(eye, rider, displayFinalEffect: false);
            show.OnTransformationEnd.Add(() => hasEnded = true);
        });
        game.Run(0.4f);
        Assert.Equal((false, LayerTable.Index("SpecialCamera")), game.Do(() => (eye.Object.IsActive, rider.Layer)));

        game.Run(0.6f);
        Assert.Equal((true, true, layer), game.Do(() => (hasEnded, eye.Object.IsActive, rider.Layer)));
        Assert.Null(game.Do(() => Objects.First<TransformationUI>()));
    }

    [Fact]
    public void A_map_of_shade_lies_over_its_land_and_goes_with_it()
    {
        using var game = Scene(""" "Ground": { "template": "areas/Ground", "area": "Base" } """);
        var map = new RenderTexture(4, 4);
        var shade = game.Do(() =>
        {
            var holder = new SceneObject("Shade") { ActiveSelf = false };
            var made = holder.Add<ShadowCamera>();
            made.terrain = Terrain.Active!;
            made.updateTexture = map;
            holder.ActiveSelf = true;
            return made;
        });
        Near(new(1 / 1024f, 1 / 1024f, 0.5f, 0.5f), Shown(game, "_TerrainSizeParams"));
        Assert.Same(map, game.Do(() => ShaderGlobals.Values.Texture("_ShadowHeight")));

        game.Do(() => Objects.DestroyNow(shade.Object));
        Assert.Null(game.Do(() => ShaderGlobals.Values.Texture("_ShadowHeight")));
    }
}
