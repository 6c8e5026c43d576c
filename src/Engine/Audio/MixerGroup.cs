namespace Engine;

/// <summary>Sounds that are made louder and softer together. A group lies inside its parent.</summary>
public sealed class MixerGroup : DataAsset
{
    public MixerGroup? parent;

    /// <summary>In decibels, as authored: 0 changes nothing, -80 is silence.</summary>
    public float volume;

    /// <summary>The name by which code may read and change the volume.</summary>
    public string volumeKey = "";

    /// <summary>Sources that name no group belong to it.</summary>
    public bool takesTheRest;

    protected internal override void OnLoaded() => Mixer.Introduce(this);
}
