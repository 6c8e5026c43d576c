namespace PexloGames;

/// <summary>A tool that is heard and seen to hit.</summary>
public sealed class HeldTool : Component
{
    public AudioSource audioSource = null!;
    public List<AudioClip> hits = [];
    public ParticleSystem splinters = null!;

    public void Strike()
    {
        splinters.Play();
        SoundManager.Instance?.PlayOnce(hits[Chance.Range(0, hits.Count)], audioSource, 1, 1);
    }
}
