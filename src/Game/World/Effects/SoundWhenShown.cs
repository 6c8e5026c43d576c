namespace PexloGames;

/// <summary>Sounds each time its object appears, with any of its clips.</summary>
public sealed class SoundWhenShown : Component
{
    public AudioClip[] clips = [];
    public float volume = 1;

    /// <summary>By this share each is higher or lower. Whatever is in tune with the music should not vary.</summary>
    public float pitchVariance;

    protected override void OnEnabled()
    {
        if (clips.Length > 0) SoundManager.Instance?.PlayOnceRandomPitchVolume(clips[Chance.Range(0, clips.Length)], Object.Get<AudioSource>(), volume, 0, pitchVariance);
    }
}
