namespace PexloGames;

/// <summary>Begins its source's own clip as soon as it is there, unless such sounds are muted.</summary>
public sealed class PlayOnAwake : Component
{
    public AudioSource? source;
    public bool isMusic;

    protected override void OnCreated()
    {
        source = source.Alive() ?? Object.Get<AudioSource>();
        if (SoundManager.Instance is { } manager && !(isMusic ? manager.MusicMuted : manager.SfxMuted)) manager.PlaySource(source, null, 1);
    }
}
