/*
 * Holds each game's voices and output; a step updates group hushing, lets sources refresh their
 * voices, plays the list and drops ended ones.
 */
namespace Engine;

/// <summary>Updates the volume and direction of all sounds once per frame.</summary>
static class AudioSteps
{
    sealed class Stage
    {
        public readonly List<Voice> Voices = [];
        public ISpeakers? Speakers;
    }

    static readonly PerGame<Stage> stage = new(() => new Stage(), lasting: true);

    public static ISpeakers? Speakers
    {
        get => stage.Value.Speakers;
        set => stage.Value.Speakers = value;
    }

    public static void Begin(Voice voice) => stage.Value.Voices.Add(voice);

    internal static void Step()
    {
        var voices = stage.Value.Voices;
        var speakers = stage.Value.Speakers;
        // Comes before Follow, which reads Hushed through Mixer.Gain, so it measures the volumes
        // that voices got at their last Follow.
        Mixer.MakeRoom(voices);
        foreach (var source in Objects.All<AudioSource>()) source.Follow();
        if (speakers is not null) Log.Guard((speakers, voices), static now => now.speakers.Play(now.voices));
        voices.RemoveAll(static voice => voice.HasEnded);
    }
}
