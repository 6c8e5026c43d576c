namespace PexloGames;

/// <summary>Sounds each time its object appears, with any of its clips.</summary>
public sealed class SoundWhenShown : Component
{
    public AudioClip[] clips = [];
    public float volume = 1;

    protected override void OnEnabled() => SoundManager.Instance?.PlayRandomOnce(clips, Object.Get<AudioSource>(), volume);
}
