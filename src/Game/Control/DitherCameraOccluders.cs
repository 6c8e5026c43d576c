namespace PexloGames;

/// <summary>Lets the player see through what stands between him and the camera.</summary>
[Unfinished("everything stays solid")]
public sealed class DitherCameraOccluders : Component
{
    public void Enable() => Enabled = true;
    public void Disable() => Enabled = false;
}
