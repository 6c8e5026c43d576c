namespace PexloGames;

/// <summary>The sounds of steps on one kind of ground.</summary>
public sealed class FootstepsSFXandTagSO : DataAsset
{
    /// <summary>The tag of the ground.</summary>
    public string tag = "";
    public AudioClip[] footstepSounds = [];
    public float volume = 1;
}
