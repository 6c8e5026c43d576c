namespace PexloGames;

/// <summary>Plays the clip of its audio source as soon as it appears, unless movement sounds are off.</summary>
public sealed partial class PlayOnAwake : Component
{
    public AudioSource? source;

    protected override void OnCreated()
    {
        source = source.Alive() ?? Object.Get<AudioSource>();
        if (SoundManager.Instance is { } manager && !IsMuted(manager)) manager.PlaySource(source, null, 1);
    }

    private partial bool IsMuted(SoundManager manager);
}
