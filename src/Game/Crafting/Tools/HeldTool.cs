namespace PexloGames;

/// <summary>The effects of a tool in the hand: sound and sparks of its strikes.</summary>
public sealed class HeldTool : Component
{
    const float volumeVariance = 0.3f, pitchVariance = 0.06f;

    public AudioSource audioSource = null!;
    public List<AudioClip> hits = [];
    public ParticleSystem splinters = null!;

    int last;

    public void Strike()
    {
        splinters.Play();
        SoundManager.Instance?.PlayOnceRandomPitchVolume(hits.RandomOther(ref last), audioSource, 1, volumeVariance, pitchVariance);
    }
}
