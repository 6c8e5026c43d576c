/*
 * Forwards interface sounds to the manager's own playing methods, and plays single sounds in the
 * world through temporary objects.
 */
namespace PexloGames;

public partial class SoundManager
{
    public void PlayPopupClosed() => PlayForDeed(popupClosed, Telling.Popup);
    public void PlayShowInfo() => PlayForDeed(showInfo, Telling.Outcome);
    public void ToggleResourcesDecreasingLoop(bool toggle) => ToggleLoop(resourcesDecreasingCounter, toggle);

    /// <summary>Plays a sound at a place in the world.</summary>
    public void PlayClipAtPoint(AudioClip? clip, Vector3 position, float volume)
    {
        if (SfxMuted || clip is null) return;

        // The source gets an object of its own, so the sound does not depend on whatever caused
        // it. The object goes after the clip's length: a clip of 2 seconds keeps it for 2 seconds.
        var place = new SceneObject("TempAudio_" + clip.Name) { LocalPosition = position };
        var source = place.Add<AudioSource>();
        (source.clip, source.volume, source.spatialBlend) = (clip, volume, 1);
        (source.minDistance, source.maxDistance) = (oneShotAudioMinDist, oneShotAudioMaxDist);
        source.Play();
        Objects.Destroy(place, clip.Length);
    }

    public void SwitchMusicMuted() => SetMuteMusic(!MusicMuted);
}
