namespace PexloGames;

/// <summary>The volume of an area's background sounds.</summary>
public sealed class SceneAmbientSoundData : DataAsset
{
    public MixerGroup audioMixerGroup = null!;
    public string volumeKey = "";

    /// <summary>Decibels.</summary>
    public int mixerGroupVolume;
}
