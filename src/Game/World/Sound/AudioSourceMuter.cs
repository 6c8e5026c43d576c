namespace PexloGames;

/// <summary>Mutes the audio source beside it together with all sound effects. A source that was muted for another reason stays muted.</summary>
public sealed class AudioSourceMuter : Component
{
    AudioSource? audioSource;
    bool muted;

    protected override void OnCreated()
    {
        audioSource = Object.Get<AudioSource>();
        Follow();
    }

    protected override void OnEnabled() => Follow();
    protected override void Tick() => Follow();

    void Follow()
    {
        if (SoundManager.Instance is not { } manager || manager.SfxMuted == muted || audioSource.Alive() is not { } source) return;
        source.mute = muted = manager.SfxMuted;
    }
}
