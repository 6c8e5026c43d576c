namespace PexloGames.Tests;

public class SoundTests
{
    sealed class Ears : ISpeakers
    {
        public readonly List<string> Begun = [];
        public Dictionary<string, float> Now = [];

        public void Play(IReadOnlyList<Voice> voices)
        {
            Begun.AddRange(voices.Where(voice => !voice.HasEnded && !known.Contains(voice)).Select(voice => voice.Clip.Name));
            known.UnionWith(voices);
            Now = voices.Where(voice => !voice.HasEnded).GroupBy(voice => voice.Clip.Name).ToDictionary(group => group.Key, group => group.Max(voice => voice.Volume));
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
                { "sceneReference": "A", "audioClipNames": ["home"] }, { "sceneReference": "B", "audioClipNames": ["jungle"] }, { "sceneReference": "C", "audioClipNames": ["nothing"] }] } }
            """);
        Arrive("A");
        game.Run(0.5f);
        Assert.Equal(["home"], ears.Begun);

        Arrive("B");
        Arrive("A");
        game.Run(0.5f);
        Assert.Equal(["home"], ears.Begun);

        Arrive("B");
        game.Run(0.5f);
        game.Expect("There is no sound content/made/music/nothing");
        Arrive("C");
        game.Run(0.5f);
        Assert.Equal(["home", "jungle"], ears.Begun);
        Assert.True(ears.Now["jungle"] > 0);

        void Arrive(string scene) => game.Do(() => EnvironmentSceneChanger.RaiseNewSceneLoaded(new SceneReference(scene)));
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
