namespace PexloGames;

/// <summary>The volume of an area's background sounds.</summary>
public sealed partial class SceneAmbientSoundData : DataAsset
{
    public string volumeKey = "";

    /// <summary>Decibels.</summary>
    public int mixerGroupVolume;
}
