namespace PexloGames;

/// <summary>Turns the fog off for the camera beside it only.</summary>
public sealed class NoFogCamera : Component, ICameraListener
{
    bool wasOn;

    void ICameraListener.OnPreRender() => (wasOn, Fog.IsOn) = (Fog.IsOn, false);
    void ICameraListener.OnPostRender() => Fog.IsOn = wasOn;
}
