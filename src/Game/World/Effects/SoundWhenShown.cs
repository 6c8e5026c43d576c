namespace PexloGames;

/// <summary>Plays a random clip whenever its object appears.</summary>
public sealed class SoundWhenShown : Component
{
    public AudioClip[] clips = [];
    public float volume = 1;

    /// <summary>The share by which the pitch varies. Should be 0 for sounds that match the music.</summary>
    public float pitchVariance;

    protected override void OnEnabled()
    {
        if (clips.Length > 0)
            SoundManager.Instance?.PlayOnceRandomPitchVolume(clips[Chance.Range(0, clips.Length)], Object.Get<AudioSource>(), volume, 0, pitchVariance);
    }
}
