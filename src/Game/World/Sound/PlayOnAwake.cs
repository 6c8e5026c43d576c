namespace PexloGames;

/// <summary>Plays the clip of its audio source as soon as it appears, unless movement sounds are off.</summary>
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
