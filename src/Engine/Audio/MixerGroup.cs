namespace Engine;

/// <summary>A group of sounds with a common volume. Groups can be nested.</summary>
public sealed class MixerGroup : DataAsset
{
    public MixerGroup? parent;

    /// <summary>In decibels: 0 changes nothing, -80 is silence.</summary>
    public float volume;

    /// <summary>The name by which code can change the volume.</summary>
    public string volumeKey = "";

    /// <summary>True for the group of all sources that name none.</summary>
    public bool takesTheRest;

    protected internal override void OnLoaded() => Mixer.Introduce(this);
}
