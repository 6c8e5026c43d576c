namespace PexloGames;

/// <summary>Plays the clip of the audio source beside it once.</summary>
public sealed class PlaySfxAtStart : Component
{
    public float volume = 1;

    protected override void OnStarted() => SoundManager.Instance?.PlayOnce(Object.Get<AudioSource>(), volume);
}
