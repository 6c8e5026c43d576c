namespace Engine;

/// <summary>A place from which sound comes.</summary>
[Unfinished("is silent")]
public sealed class AudioSource : Component
{
    public AudioClip? clip;

    /// <summary>0 to 1.</summary>
    public float volume = 1;

    /// <summary>2 plays twice as fast and an octave higher.</summary>
    public float pitch = 1;
    public bool mute;
    public bool loop;

    /// <summary>0 sounds the same everywhere, 1 comes from where the object stands.</summary>
    public float spatialBlend;

    /// <summary>Up to here it is as loud as it gets, and beyond the other not to be heard.</summary>
    public float minDistance = 1;
    public float maxDistance = 500;

    /// <summary>Goes on while the listener is paused.</summary>
    public bool ignoresListenerPause;
    public MixerGroup? output;

    public bool IsPlaying { get; private set; }

    /// <summary>From the beginning, also if it plays already.</summary>
    public void Play() { }

    public void Stop() { }

    /// <summary>Plays a clip over whatever sounds, once. It follows the source's volume and mute.</summary>
    public void PlayOnce(AudioClip? clip, float volumeScale = 1) { }
}
