namespace PexloGames;

/// <summary>The camera beside it sees through the fog. Others see it as before.</summary>
public sealed class NoFogCamera : Component, ICameraListener
{
    bool wasOn;

    void ICameraListener.OnPreRender() => (wasOn, Fog.IsOn) = (Fog.IsOn, false);
    void ICameraListener.OnPostRender() => Fog.IsOn = wasOn;
}
