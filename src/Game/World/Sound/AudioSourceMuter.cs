namespace PexloGames;

/// <summary>Keeps the source beside it as silent as all other effects. What somebody else muted stays muted.</summary>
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
