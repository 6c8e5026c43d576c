namespace PexloGames;

/// <summary>Switches off helpers for building a scene, which must not show in the game.</summary>
public sealed class DisableInPlayMode : Component
{
    protected override void OnCreated() => Object.ActiveSelf = false;
}
