namespace PexloGames;

/// <summary>The sound and the speed of an animation state.</summary>
[ContentRecord]
public sealed class StateAttributes
{
    public AudioClip? audioClip;
    public float audioVolume = 1;
    public bool modifySpeedMultiplier;
    public float speedMultiplierValue = 1;
}
