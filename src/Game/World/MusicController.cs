/*
 * Plays one clip at a time through a single source. Other code reaches it through Instance, which
 * gives the controller created last, or null once that one is no longer alive.
 */
namespace PexloGames;

/// <summary>Plays the music of the place and the moment.</summary>
[Unfinished("it cannot fade")]
public sealed class MusicController : Component
{
    static readonly PerGame<MusicController?> instance = new(() => null);

    public AudioSource source = null!;

    public static MusicController? Instance => instance.Value.Alive();

    public bool Muted { get; private set; }

    public void SetMute(bool mute) => source.mute = Muted = mute;

    public void PlayClip(AudioClip clip)
    {
        source.clip = clip;
        source.Play();
    }

    protected override void OnCreated() => instance.Value = this;
}
