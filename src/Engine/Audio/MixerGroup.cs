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

    /// <summary>The groups that get softer while this one is heard, and by how many decibels.</summary>
    public MixerGroup[] hushes = [];
    public float hushedBy;

    /// <summary>How clearly it is heard now, from 0 to 1, and by how many decibels others have lowered it.</summary>
    internal float Presence { get; set; }
    internal float Hushed { get; set; }

    protected internal override void OnLoaded() => Mixer.Introduce(this);
}
