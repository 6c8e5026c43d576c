using System.Runtime.InteropServices;

namespace PexloGames;

/// <summary>The sounds for an event in an animation, played in turn or at random, but never the same one twice in a row.</summary>
public class AnimationEventSoundData : DataAsset
{
    public enum PlaySpeedCondition { BOTH, FORWARDS_ONLY, REVERSE_ONLY }

    public AudioClip[] audioClips = [];
    public float volume = 1;
    public bool random;

    /// <summary>The share by which the pitch varies.</summary>
    public float pitchVariance;

    /// <summary>Whether the sound plays if the animation runs backwards.</summary>
    public PlaySpeedCondition playSpeedCondition;

    /// <summary>The last take of each voice that shares these sounds.</summary>
    readonly Dictionary<AudioClip[], int> lastTakes = [];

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
        return random ? clips.RandomOther(ref CollectionsMarshal.GetValueRefOrAddDefault(lastTakes, clips, out _))
            : clips[currentIndex = (currentIndex + 1) % clips.Length];
    }

    /// <summary>True if the clip belongs to these sounds.</summary>
    public bool Has(AudioClip? clip) => clip is not null && (audioClips.Contains(clip) || ClipsInUse.Contains(clip));
}
