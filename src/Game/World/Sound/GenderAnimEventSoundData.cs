namespace PexloGames;

/// <summary>As for every character, with a man's and a woman's voice.</summary>
public sealed class GenderAnimEventSoundData : AnimationEventSoundData
{
    public AudioClip[] femaleAudioClips = [];

    public Genders GenderToUse { get; set; }

    protected override AudioClip[] ClipsInUse => GenderToUse == Genders.Female ? femaleAudioClips : audioClips;
    protected override string Complaint => AssetName + " is missing audio clips";
}
