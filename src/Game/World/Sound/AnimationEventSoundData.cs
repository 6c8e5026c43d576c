namespace PexloGames;

/// <summary>The sounds that a clip of a character can ask for: one after the other, or any.</summary>
public class AnimationEventSoundData : DataAsset
{
    public enum PlaySpeedCondition { BOTH, FORWARDS_ONLY, REVERSE_ONLY }

    public AudioClip[] audioClips = [];
    public float volume = 1;
    public bool random;

    /// <summary>No two sound quite alike: by this share each is higher or lower.</summary>
    public float pitchVariance;

    /// <summary>Whether it sounds while the clip runs backwards.</summary>
    public PlaySpeedCondition playSpeedCondition;

    int currentIndex = -1;

    protected virtual AudioClip[] ClipsInUse => audioClips;
    protected virtual string Complaint => "No audio clips assigned to " + AssetName;

    public AudioClip? GetAudioClip()
    {
        var clips = ClipsInUse;
        if (clips.Length == 0)
        {
            Debug.LogError(Complaint);
            return null;
        }
        return clips[random ? Chance.Range(0, clips.Length) : currentIndex = (currentIndex + 1) % clips.Length];
    }

    /// <summary>Whether the clip is one of these sounds.</summary>
    public bool Has(AudioClip? clip) => clip is not null && (audioClips.Contains(clip) || ClipsInUse.Contains(clip));
}
