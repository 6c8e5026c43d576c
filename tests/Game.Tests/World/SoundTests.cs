namespace PexloGames.Tests;

public class SoundTests
{
    internal sealed class Ears : ISpeakers
    {
        public readonly List<string> Begun = [];
        public Dictionary<string, float> Now = [];

        public void Play(IReadOnlyList<Voice> voices)
        {
            Begun.AddRange(voices.Where(voice => !voice.HasEnded && !known.Contains(voice)).Select(voice => voice.Clip.Name));
            known.UnionWith(voices);
            Now = voices.Where(voice => !voice.HasEnded).GroupBy(voice => voice.Clip.Name)
                .ToDictionary(group => group.Key, group => group.Max(voice => voice.Volume));
        }

        readonly HashSet<Voice> known = [];
    }

    readonly Ears ears = new();

    GameHost Start(string children)
    {
        var game = new GameHost("Place", new Dictionary<string, string>
        {
            ["scenes/Place"] = $$"""{ "children": { "Sound": { "template": "world/Sounds" }, "Music": { "template": "world/Music" }, "Assets": { "GenericAssetLoader": { "errorMessageObject": "Assets", "errorMessageLabel": null } }, {{children}} } }""",
        });
        game.Do(() => AudioListener.Speakers = ears);
        return game;
    }

    [Fact]
    public void Music_changes_once_with_the_area_even_if_the_player_turns_back_at_the_gate_and_a_missing_piece_changes_nothing()
    {
        using var game = Start("""
            "Changer": { "active": false, "EnvironmentSceneChanger": {} },
            "Director": { "MainSceneMusicController": { "environmentSceneChanger": "Changer", "audioClipsBySceneRefernece": [
                { "sceneReference": "Base", "audioClipNames": ["home"] }, { "sceneReference": "Jungle", "audioClipNames": ["jungle"] }, { "sceneReference": "Snow", "audioClipNames": ["nothing"] }] } }
            """);
        Arrive("Base");
        game.Run(0.5f);
        Assert.Equal(["home"], ears.Begun);

        Arrive("Jungle");
        Arrive("Base");
        game.Run(0.5f);
        Assert.Equal(["home"], ears.Begun);

        Arrive("Jungle");
        game.Run(0.5f);
        game.Expect("There is no sound content/made/music/nothing");
        Arrive("Snow");
        game.Run(0.5f);
        Assert.Equal(["home", "jungle"], ears.Begun);
        Assert.True(ears.Now["jungle"] > 0);

        void Arrive(string scene) => game.Do(() => EnvironmentSceneChanger.RaiseNewSceneLoaded(new SceneReference(SceneNames.PathOf(scene)!)));
    }

    [Fact]
    public void Steps_sound_as_the_ground_does_at_their_own_pace_and_not_when_muted()
    {
        using var game = Start("""
            "Snow": { "layer": "floor", "tag": "Snow", "BoxCollider": { "size": [200, 1, 200], "centre": [0, -0.5, 0] } },
            "Walker": { "Animator": { "model": "people/Man", "controller": "animation/Rider" }, "AudioSource": {},
                "FootstepSounds": { "defaultFootsteps": "sound/steps/GrassSmall", "footstepSFXAndTagList": ["sound/steps/SnowSmall"] } }
            """);
        var walker = game.Do(() => Objects.Named("Walker")!);
        Walk(2);
        int steps = ears.Begun.Count(name => name.StartsWith("step_snow_small"));
        Assert.InRange(steps, 2, 8);
        Assert.Equal(steps, ears.Begun.Count);

        game.Do(() => SoundManager.Instance!.SetMuteSFX(true));
        Walk(1);
        Assert.All(ears.Now.Values, volume => Assert.Equal(0, volume));

        void Walk(float seconds)
        {
            for (int i = 0; i < seconds * 60; i++)
            {
                game.Do(() =>
                {
                    walker.Position += Vector3.UnitZ * 2.5f / 60;
                    walker.Get<Animator>()!.SetFloat("velY", 2.5f);
                });
                game.Frames(1);
            }
        }
    }

    [Fact]
    public void Every_ground_of_an_area_sounds_as_it_looks()
    {
        Vector3 onPath = new(0, 0, -112);

        using var game = GameHost.InBase(withHerds: true);
        game.Do(() =>
        {
            AudioListener.Speakers = ears;
            Game.LocalRider!.joyPawn.MoveTo(Stroll.OnGround(onPath));
        });
        game.Player.Hold(Key.W, 2);
        Assert.Equal("step_sand_small", Assert.Single(ears.Begun.Where(name => name.Contains("_small_")).Select(name => name[..^2]).Distinct()));

        HashSet<string> grounds = [];
        game.Do(() =>
        {
            Assert.Equal("Wood", GroundAt(Objects.Named("Lake bridge")!.Position));
            var stage = Objects.Named("Landing stage")!.Get<MeshRenderer>()!.Bounds.Centre;
            Assert.Contains("Wood", Enumerable.Range(0, 6).Select(step => GroundAt(stage + new Vector3(step, 0, step) * 0.1f))); // there are gaps between its planks
            Assert.Equal("Water", GroundAt(new(0, 0, 30)));
            for (int x = -250; x < 250; x += 10)
                for (int z = -250; z < 250; z += 10) grounds.Add(GroundAt(new(x, 0, z)));
        });
        Assert.Superset(new HashSet<string> { "Grass", "Sand", "Stone", "Water" }, grounds);

        static string GroundAt(Vector3 place)
        {
            Assert.True(Physics.Ray(place with { Y = 90 }, -Vector3.UnitY, out var hit, 200, LayerMask.Of("Terrain", "floor", "Targettable")));
            return PaintedGround.TagAt(hit);
        }
    }

    [Fact]
    public void A_young_one_gallops_lightly_and_in_beats()
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Do(() => Keeping.Saddle("TriceratopsA", level: 1));
        game.Run(1);
        game.Do(() => AudioListener.Speakers = ears);
        game.Player.Hold(Key.W, 4);
        Assert.InRange(ears.Begun.Count(name => name.StartsWith("step_") && name.Contains("_medium_")), 8, 24);
    }

    [Fact]
    public void No_two_steps_of_a_running_giant_are_alike_and_wind_rises_around_its_rider()
    {
        using var game = GameHost.InBase(withHerds: true);
        var steps = game.Do(() =>
        {
            var giant = Keeping.Saddle("Trex", level: 30, evolution: 3);
            AudioListener.Speakers = ears;
            return giant.Object.Get<FootstepSounds>()!.audioSource!;
        });
        game.Run(1);
        Assert.DoesNotContain("body_glide", ears.Now.Keys);

        HashSet<float> volumes = [], pitches = [];
        game.Do(() => Input.Set(Key.W, true));
        for (int i = 0; i < 240; i++)
        {
            game.Frames(1);
            volumes.Add(steps.volume);
            pitches.Add(steps.pitch);
        }
        Assert.True(ears.Now["body_glide"] > 0.1f);
        game.Do(() => Input.Set(Key.W, false));
        Assert.InRange(volumes.Count, 7, 20);
        Assert.InRange(pitches.Count, 7, 20);

        game.Run(3);
        Assert.DoesNotContain("body_glide", ears.Now.Keys);
    }

    [Fact]
    public void A_blow_is_louder_than_all_steps_and_the_last_one_makes_the_music_hold_its_breath()
    {
        using var game = GameHost.InBase(withHerds: true);
        var (mount, wild) = game.Do(() =>
        {
            var giant = Keeping.Saddle("Trex", level: 30, evolution: 3);
            var prey = Keeping.Wild("TriceratopsA", level: 30);
            AudioListener.Speakers = ears;
            return (giant.battleEntity!, DinoSpawner.SpawnAIDino(prey, null, Game.LocalRider!.Object.Position + Vector3.UnitZ * 10, Quaternion.Identity, true,
                isOwnedByPlayer: false).battleEntity!);
        });
        wild.LeastHealthShare = 0.1f;
        float step = 0, blow = 0;
        for (int i = 0; i < 600; i++)
        {
            if (i % 60 == 0) game.Player.Press(Key.Space);
            game.Frames(1);
            step = MathF.Max(step, Loudest("step_"));
            blow = MathF.Max(blow, Loudest("body_hit"));
        }
        Assert.True(step > 0 && blow > step * 1.5f, $"{blow} {step}");

        string music = ears.Now.Keys.First(static name => name is "battle" or "chase"); // one of the two, by chance
        float before = ears.Now[music];
        wild.LeastHealthShare = 0;
        game.Do(() => wild.ApplyDamage(mount, 1e6f));
        game.Run(0.3f);
        Assert.True(ears.Begun.Exists(name => name.StartsWith("body_felled")) && ears.Now[music] < before * 0.5f);

        float Loudest(string kind) => ears.Now.Where(sound => sound.Key.StartsWith(kind)).Select(sound => sound.Value).DefaultIfEmpty().Max();
    }

    [Fact]
    public void No_blow_sounds_like_the_one_before_though_each_has_an_effect_of_its_own()
    {
        using var game = Start("\"Ground\": {}");
        for (int i = 0; i < 6; i++)
        {
            game.Do(() => Objects.Copy(Assets.Template("Abilities/Effects/LastBlow")!, Vector3.Zero));
            game.Frames(2);
        }
        Assert.Equal(6, ears.Begun.Count);
        Assert.DoesNotContain(ears.Begun.Zip(ears.Begun.Skip(1)), pair => pair.First == pair.Second);
    }

    [Fact]
    public void What_calls_around_the_player_belongs_to_the_ground_there()
    {
        using var game = Start("""
            "Lake": { "layer": "Targettable", "tag": "Water", "BoxCollider": { "size": [200, 1, 200], "centre": [0, -0.5, 0] } },
            "Eyes": { "tag": "MainCamera", "Camera": {} },
            "Near": { "AudioSource": { "spatialBlend": 1 }, "VoicesAround": { "pause": 0.5, "distance": [10, 40], "voices": { "": "sounds/around_songbird_1", "Water": "sounds/around_frog_1" } } }
            """);
        game.Run(8);
        Assert.Equal(["around_frog_1"], ears.Begun.Distinct());
    }

    [Fact]
    public void Water_splashes_around_a_rider_and_wings_are_heard()
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Do(() => AudioListener.Speakers = ears);
        var rider = game.Do(() => Game.LocalRider!);
        Ride(3, new(0, 3, 22));
        game.Do(() =>
        {
            var left = Objects.First<SplashEffectSpawner>()!.Object; // as after a journey
            Objects.Copy(left);
            Objects.Destroy(left);
        });
        int splashes = 0;
        game.Do(() => Input.Set(Key.W, true));
        for (int i = 0; i < 240; i++)
        {
            game.Frames(1);
            splashes = Math.Max(splashes, game.Do(() => Scenes.All.SelectMany(scene => scene.Roots).Count(root => root.Name == "Splash")));
        }
        game.Do(() => Input.Set(Key.W, false));
        Assert.True(splashes > 0 && ears.Begun.Exists(name => name.StartsWith("step_water_large")),
            $"{splashes} {rider.Object.Position} {string.Join(", ", ears.Begun.Distinct())}");

        Ride(3, new(0, 3, 22));
        game.Do(() => Input.Set(Key.W, true));
        game.Run(1.75f);
        foreach (bool isHeard in (bool[])[true, false, true])
        {
            game.Do(() => SoundManager.Instance!.AllowMovementSounds(isHeard)); // as while a page is open
            game.Run(0.4f);
            Assert.Equal(isHeard, ears.Now.ContainsKey("gait_splash_medium"));
        }
        game.Do(() => Input.Set(Key.W, false));

        Ride(3, new(104, 3, -60));
        Assert.True(game.Do(() => Objects.First<SplashEffectSpawner>()!.InWater(rider.MountedDino!.Object.Get<AnimalMovementSounds>()!)), "Not in the brook");
        game.Do(() => rider.MountedDino!.Object.Position += Vector3.UnitX * 20);
        Assert.False(game.Do(() => Objects.First<SplashEffectSpawner>()!.InWater(rider.MountedDino!.Object.Get<AnimalMovementSounds>()!)), "Not beside it");

        ears.Begun.Clear();
        Ride(7, new(0, 5, -60));
        game.Player.Hold(Key.Shift, 4);
        Assert.InRange(ears.Begun.Count(name => name.StartsWith("body_wingflap")), 3, 20);

        void Ride(int kind, Vector3 place)
        {
            game.Do(() =>
            {
                if (rider.MountedDino is not null) rider.DismountInstant();
                rider.joyPawn.MoveTo(place);
                var record = new PlayerDino(DinoBlueprint.CreateDinoBlueprint(CharacterDataContainer.GetCharacterData(kind), 30, 3, -1, storyAIDino: false));
                rider.MountInstant(DinoSpawner.SpawnOnline(record, rider, place, Quaternion.Identity));
            });
            game.Run(1);
        }
    }

    [Fact]
    public void Who_leaves_a_fight_through_a_gate_has_not_won_it()
    {
        string[] battle = ["battle", "chase"];
        using var game = GameHost.InBase();
        game.Do(() => AudioListener.Speakers = ears);
        game.Do(() => Game.LocalRider!.CurrentBattleEntity.SetInCombat(true));
        game.Run(1);
        Assert.Single(ears.Begun.Intersect(battle));

        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal));
        Assert.True(game.Player.RunUntil(static () => Scenes.Active.Name == "Jungle" && !SceneLoader.loadingScene, 20));
        game.Frames(30);
        Assert.DoesNotContain(ears.Now, sound => battle.Contains(sound.Key) && sound.Value > 0);
        game.Run(3);
        Assert.DoesNotContain("ui_fight_over", ears.Begun);
        Assert.Contains("jungle", string.Join(" ", ears.Now.Keys));
    }

    [Fact]
    public void A_button_clicks_even_if_code_has_replaced_its_actions()
    {
        using var game = GameHost.InBase();
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.MenuShop));
        game.Run(2);
        game.Do(() => AudioListener.Speakers = ears);
        game.Player.Click("Tabs/Food");
        game.Run(0.5f);
        Assert.Contains("ui_click", ears.Begun);
    }

    [Fact]
    public void A_spell_is_called_ready_after_its_cooldown_but_not_because_of_a_defeat()
    {
        using var game = GameHost.InBase();
        game.Do(() => AudioListener.Speakers = ears);
        var mount = game.Do(() => Keeping.Saddle("TriceratopsA", level: 12).battleEntity!);
        game.Run(1);
        void Cast() => game.Do(() => mount.Spells[0].CurrentCooldown = 1);
        Cast();
        game.Run(0.5f);
        Assert.DoesNotContain("ability_ready", ears.Begun);
        game.Run(1);
        Assert.Contains("ability_ready", ears.Begun);

        ears.Begun.Clear();
        Cast();
        game.Run(0.5f);
        game.Do(() => mount.ApplyDamage(mount, 1e6f));
        game.Run(0.5f);
        Assert.DoesNotContain("ability_ready", ears.Begun);
    }

    [Fact]
    public void A_newborn_does_not_cry_with_pain()
    {
        using var game = GameHost.InBase(withHerds: true);
        game.Do(() => AudioListener.Speakers = ears);
        game.Do(() =>
        {
            var record = DinoBlueprint.CreateDinoBlueprint(CharacterDataContainer.GetCharacterData(3), 1, 1, -1, storyAIDino: false);
            var newborn = DinoSpawner.SpawnDisplayDino(record, Game.LocalRider!.Object, Vector3.Zero, Quaternion.Identity, removeColliders: true);
            newborn.Object.Get<DinoAnimationManager>()!.IsNewborn = true;
            newborn.animator.SetTrigger(AnimationManager.HIT);
        });
        game.Run(1);
        Assert.Contains("voice_triceratops_alert_young", ears.Begun);
        Assert.DoesNotContain(ears.Begun, sound => sound.Contains("_hurt_"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void With_sound_off_only_music_is_heard_and_with_music_off_only_the_rest(bool hasStartedOver)
    {
        using var game = GameHost.InBase(withHerds: true);
        if (hasStartedOver)
        {
            game.Do(PreferencesUtility.StartFromSaves);
            game.Run(1);
            game.RunUntilHome();
        }
        game.Do(() => AudioListener.Speakers = ears);
        game.Do(() =>
        {
            Objects.Create<AudioSource>().PlayOnce(AudioClip.At("sounds/gate_open")); // of no group at all
            SoundManager.Instance!.PlayClipAtPoint(AudioClip.At("sounds/egg_hatch"), Game.LocalRider!.Object.Position, 1);
        });
        game.Frames(5);
        Assert.Superset(new HashSet<string> { "home", "gate_open", "egg_hatch", "ambience_valley" }, Heard());

        game.Do(() => SoundManager.Instance!.SetMuteSFX(true));
        game.Frames(5);
        Assert.Equal(["home"], Heard());

        game.Do(() => MusicController.Instance!.SetMute(true));
        game.Frames(2);
        Assert.Empty(Heard());

        game.Do(() => SoundManager.Instance!.SetMuteSFX(false));
        game.Frames(2);
        Assert.True(Heard().Contains("ambience_valley") && !Heard().Contains("home"));

        HashSet<string> Heard() => [.. ears.Now.Where(sound => sound.Value > 0).Select(sound => sound.Key)];
    }

    [Fact]
    public void An_egg_hatches_to_a_piece_of_its_own()
    {
        using var game = GameHost.InBase();
        Assert.Equal(("home", 1f, 0f), Heard(ViewNames.Follow));
        Assert.Equal(("home", 0f, 1f), Heard(ViewNames.HatchEggView));
        Assert.Equal(("home", 1f, 0f), Heard(ViewNames.Follow));

        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(true));
        Assert.NotEqual("home", Heard(ViewNames.HatchEggView).Piece);
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(false));
        Assert.Equal(("home", 0f, 1f), Heard(ViewNames.HatchEggView));
        Assert.Equal(("home", 1f, 0f), Heard(ViewNames.Follow));

        (string? Piece, float, float) Heard(ViewNames view)
        {
            game.Do(() => MainSceneUIManager.Instance!.ChangeView(view));
            game.Run(4);
            return game.Do(() => (MusicController.Instance!.GetPlayingClipName(), MusicController.Instance.audioSource1.volume,
                MusicController.Instance.audioSource2.volume));
        }
    }

    [Fact]
    public void Calm_music_goes_on_where_a_fight_broke_in_and_rests_when_it_is_over()
    {
        using var game = Start(""" "Ears": {} """);
        var music = game.Do(() => MusicController.Instance!);
        var (home, battle) = game.Do(() => (AudioClip.At("music/home")!, AudioClip.At("music/battle")!));
        game.Do(() => music.PlayClip(home, isCalm: true));
        game.Run(3);
        game.Do(() => music.PlayClip(battle));
        game.Run(1);
        game.Do(() => music.PlayClip(home, isCalm: true));
        game.Run(1);
        Assert.InRange(music.audioSource1.PlayedTo, 3.9f, 4.1f);

        music.rest = 2;
        game.Do(() => music.audioSource1.Play(home.Length - 0.5f));
        game.Run(1);
        Assert.False(music.audioSource1.IsPlaying);
        game.Run(2);
        Assert.InRange(music.audioSource1.PlayedTo, 0.1f, 1);
    }

    [Fact]
    public void One_deed_has_one_sound_and_it_is_the_most_telling()
    {
        using var game = Start(""" "Ears": {} """);
        game.Do(() =>
        {
            SoundManager.Instance!.PlayPressedButton();
            SoundManager.Instance.PlayBackButton();
        });
        game.Frames(1);
        game.Do(() => SoundManager.Instance!.PlayPopupOpened());
        game.Frames(5);
        Assert.Equal(["ui_popup"], ears.Begun);

        game.Do(() =>
        {
            SoundManager.Instance!.PlayPressedButton();
            SoundManager.Instance.PlayOnce(AudioClip.At("sounds/ui_craft"), 1);
            SoundManager.Instance.PlayOnce(AudioClip.At("sounds/ui_craft"), 1);
        });
        game.Frames(5);
        Assert.Equal(["ui_popup", "ui_craft"], ears.Begun);
    }

    [Fact]
    public void A_standing_dinosaur_never_murmurs_by_the_clock()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            Keeping.Saddle("TriceratopsA", level: 30, evolution: 3);
            AudioListener.Speakers = ears;
        });
        List<float> at = [];
        for (int i = 0, known = 0; i < 240; i++)
        {
            game.Run(0.5f);
            int calls = ears.Begun.Count(name => name.StartsWith("voice_triceratops_") && name.Contains("_giant_"));
            if (calls > known) at.Add(i / 2f);
            known = calls;
        }
        var pauses = at.Zip(at.Skip(1), static (one, next) => next - one).ToArray();
        Assert.InRange(pauses.Length, 3, 20);
        Assert.True(pauses.Max() - pauses.Min() > 3, string.Join(" ", pauses));
    }

    [Fact]
    public void The_whole_sound_fades_and_the_world_holds_its_breath_in_a_pause()
    {
        using var game = Start(""" "Brook": { "AudioSource": { "clip": "sounds/place_river", "loop": true, "playsAtOnce": true, "output": "sound/Effects" } } """);
        game.Do(() => SoundManager.Instance!.DoGlobalFade(false, 1));
        game.Run(0.5f);
        Assert.InRange(ears.Now["place_river"], 0.001f, 0.1f);
        game.Run(0.6f);
        Assert.Equal(0, ears.Now["place_river"]);

        game.Do(() =>
        {
            SoundManager.Instance!.DoGlobalFade(true, 0.1f);
            SoundManager.Instance.PlayForwardButton();
        });
        game.Run(0.3f);
        Assert.Equal(1, ears.Now["place_river"], 0.001);
        Assert.Contains("ui_click", ears.Begun);

        game.Do(() => TimeScaleUtility.SetTimeScale(0));
        Assert.True(game.Do(() => AudioListener.IsPaused));
    }
}
