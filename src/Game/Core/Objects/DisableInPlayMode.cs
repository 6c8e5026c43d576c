namespace PexloGames;

/// <summary>For things that help to build a scene and must not show in the game.</summary>
public sealed class DisableInPlayMode : Component
{
    protected override void OnCreated() => Object.ActiveSelf = false;
}
