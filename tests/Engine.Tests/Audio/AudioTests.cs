/*
 * Puts a recorder in the place of the speakers and checks which voices the audio sources send out,
 * how loud and from which side. A test sets AudioListener.Speakers inside game.Do, lets frames
 * pass and then reads Heard. Play replaces Heard as a whole, so it shows the latest mix alone, and
 * a sound that is missing there has ended or was not sent.
 */
namespace PexloGames.Tests;

public class AudioTests
{
    sealed class Ears : ISpeakers
    {
        public Dictionary<string, (float Volume, float Side, bool IsHeld)> Heard = [];

        /// <summary>
        /// Clip names are the keys, so two voices of the same clip that have not ended would make
        /// ToDictionary throw.
        /// </summary>
        public void Play(IReadOnlyList<Voice> voices) =>
            Heard = voices.Where(voice => !voice.HasEnded).ToDictionary(voice => voice.Clip.Name, voice => (voice.Volume, voice.Side, voice.IsHeld));
    }

    readonly Ears ears = new();

    [Fact]
    public void Sounds_last_as_long_as_their_files_lie_over_each_other_and_follow_their_source()
    {
        using var game = new GameHost();
        var (source, length) = game.Do(() =>
        {
            AudioListener.Speakers = ears;
            var source = Objects.Create<AudioSource>();
            source.clip = AudioClip.At("sounds/ui_click");
            source.volume = 0.5f;
            source.Play();
            source.PlayOnce(AudioClip.At("sounds/place_river"), 0.5f);
            return (source, source.clip!.Length);
        });
        Assert.InRange(length, 0.02f, 1);

        game.Frames(1);
        // The factor given to PlayOnce multiplies the volume of the source: 0.5 * 0.5 = 0.25.
        Assert.Equal((0.5f, 0.25f), (ears.Heard["ui_click"].Volume, ears.Heard["place_river"].Volume));

        source.mute = true;
        // This runs 0.1 s past the end of the click. The river sound began in the same call but is
        // longer; mute takes it to volume 0 without ending it, and it alone keeps IsPlaying true.
        game.Run(length + 0.1f);
        Assert.Equal(["place_river"], ears.Heard.Keys);
        Assert.Equal((0, true), (ears.Heard["place_river"].Volume, source.IsPlaying));

        game.Do(() => source.Object.ActiveSelf = false);
        game.Frames(1);
        Assert.Empty(ears.Heard);
    }

    [Fact]
    public void Whoever_is_hidden_is_not_heard_until_he_shows_again()
    {
        using var game = new GameHost();
        var animal = game.Do(() =>
        {
            AudioListener.Speakers = ears;
            // The layer is set on the parent while the source sits on its child, so hiding has to
            // reach down the tree.
            SceneObject animal = new("Animal") { Layer = LayerTable.Invisible }, mouth = new("Mouth");
            mouth.SetParent(animal);
            var source = mouth.Add<AudioSource>();
            source.clip = AudioClip.At("sounds/place_river");
            source.loop = true;
            source.Play();
            source.PlayOnce(AudioClip.At("sounds/ui_levelup"));
            return animal;
        });
        game.Frames(1);
        // The loop runs on at volume 0 and can be heard once the animal shows; the sound played
        // once while hidden is dropped and does not come back later.
        Assert.Equal(("place_river", 0), (string.Join(' ', ears.Heard.Keys), ears.Heard["place_river"].Volume));

        animal.Layer = LayerTable.Default;
        game.Frames(1);
        Assert.Equal(("place_river", 1), (string.Join(' ', ears.Heard.Keys), ears.Heard["place_river"].Volume));
    }

    [Fact]
    public void What_is_far_is_softer_what_is_right_sounds_from_there_and_only_music_goes_on_in_a_pause()
    {
        using var game = new GameHost("Wood", new Dictionary<string, string>
        {
            ["assets/Master"] = """{ "$type": "MixerGroup", "volumeKey": "MasterVolume", "volume": -20 }""",
            ["assets/Birds"] = """{ "$type": "MixerGroup", "parent": "Master" }""",
            ["scenes/Wood"] = """
                { "children": {
                    "Ears": { "AudioListener": {} },
                    "Brook": { "position": [13, 0, 0], "AudioSource": { "clip": "sounds/place_river", "loop": true, "playsAtOnce": true, "spatialBlend": 1, "minDistance": 3, "maxDistance": 23 } },
                    "Music": { "AudioSource": { "clip": "music/home", "playsAtOnce": true, "ignoresListenerPause": true, "output": "Birds" } } } }
                """,
        });
        game.Do(() => AudioListener.Speakers = ears);
        game.Frames(1);
        // At 13, the brook is halfway between 3 and 23, so (23 - 13) / 20 = 0.5 is left, and the
        // expected 0.25 is its square. It lies on the listener's +X side, hence 1.
        Assert.Equal((0.25f, 1), (ears.Heard["place_river"].Volume, ears.Heard["place_river"].Side));
        // Birds sets no volume of its own but passes through Master, whose -20 dB are 10^(-20/20)
        // = 0.1.
        Assert.Equal(0.1f, ears.Heard["home"].Volume, 0.001);

        game.Do(() =>
        {
            AudioListener.IsPaused = true;
            Mixer.SetVolume("MasterVolume", Mixer.Silence);
        });
        game.Frames(1);
        // The pause holds the brook but not the music, which ignores it; the volume set by
        // Master's key reaches the music through the parent of Birds.
        Assert.Equal((true, false, 0), (ears.Heard["place_river"].IsHeld, ears.Heard["home"].IsHeld, ears.Heard["home"].Volume));
    }

    [Fact]
    public void Music_steps_back_for_what_matters_but_not_for_a_click()
    {
        using var game = new GameHost("Wood", new Dictionary<string, string>
        {
            ["assets/Music"] = """{ "$type": "MixerGroup" }""",
            ["assets/News"] = """{ "$type": "MixerGroup", "hushes": ["Music"], "hushedBy": 20 }""",
            ["scenes/Wood"] = """
                { "children": {
                    "Music": { "AudioSource": { "clip": "music/home", "playsAtOnce": true, "output": "Music" } },
                    "News": { "AudioSource": { "output": "News" } } } }
                """,
        });
        var news = game.Do(() =>
        {
            AudioListener.Speakers = ears;
            return Objects.Named("News")!.Get<AudioSource>()!;
        });
        Assert.Equal(1, HeardAfter("ui_click", 0.05f));
        Assert.Equal(0.1f, HeardAfter("ui_levelup", 0.5f), 0.001);
        Assert.Equal(1, HeardAfter("ui_click", 2.5f));

        // The calls share one running game, so each starts from the music as the call before left
        // it: the last one begins at 0.1 and must be back at 1 after 2.5 s, although a click opens
        // it.
        float HeardAfter(string sound, float seconds)
        {
            game.Do(() => news.PlayOnce(AudioClip.At("sounds/" + sound)));
            game.Run(seconds);
            return ears.Heard["home"].Volume;
        }
    }
}
