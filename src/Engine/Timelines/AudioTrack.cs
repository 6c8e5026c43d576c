/*
 * Picks the playing clip that started last, restarts the source only when that choice changes, and
 * updates the volume in each frame so that fades are heard.
 */
namespace Engine;

[ContentRecord]
public sealed class SoundClip : TrackClip
{
    public AudioClip? sound;
    public float volume = 1;
}

/// <summary>Plays sounds through an audio source. Each clip starts its sound again.</summary>
public sealed class AudioTrack : Track<SoundClip>
{
    public AudioSource? target;

    SoundClip? sounding;

    protected override void OnPlayed()
    {
        if (target.Alive() is not { } source) return;

        SoundClip? now = null;
        // Of clips with the same start, the first in the list wins.
        foreach (var clip in clips)
            if (IsNow(clip) && (now is null || clip.start > now.start)) now = clip;

        if (now != sounding)
        {
            source.Stop();
            sounding = now;
            source.clip = now?.sound;
            if (now is not null) source.Play();
        }
        if (now is not null) source.volume = now.volume * WeightOf(now);
    }

    protected override void OnEnded()
    {
        // Leaves the source alone if no clip of this track is sounding.
        if (sounding is not null) target.Alive()?.Stop();
        sounding = null;
    }
}
