/*
 * Picks the clips by GenderToUse each time the base class asks, so a change takes effect with the
 * next sound.
 */
namespace PexloGames;

/// <summary>Sounds with separate clips for men and women.</summary>
public sealed class GenderAnimEventSoundData : AnimationEventSoundData
{
    public AudioClip[] femaleAudioClips = [];

    public Genders GenderToUse { get; set; }

    protected override AudioClip[] ClipsInUse => GenderToUse == Genders.Female ? femaleAudioClips : audioClips;
    protected override string Complaint => AssetName + " is missing audio clips";
}
