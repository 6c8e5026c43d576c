namespace PexloGames;

/// <summary>How loud the background of an area is while the player is there.</summary>
public sealed class SceneAmbientSoundData : DataAsset
{
    public MixerGroup audioMixerGroup = null!;
    public string volumeKey = "";

    /// <summary>In decibels.</summary>
    public int mixerGroupVolume;
}
