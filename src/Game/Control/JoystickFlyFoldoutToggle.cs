namespace PexloGames;

/// <summary>Opens the slider by which a flying pawn climbs.</summary>
[Unfinished("nobody flies yet")]
public sealed class JoystickFlyFoldoutToggle : ToggleEffectEventEmitter
{
    public bool ShouldShow() => false;
}
